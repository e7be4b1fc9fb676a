import { useAppSelector } from '@/store/hooks';

/** Whether this build shows photos and videos in forums. */
export const useForumMedia = (): boolean =>
  useAppSelector(({ config }) => config.plugins?.forum_fenwix_media !== false);
