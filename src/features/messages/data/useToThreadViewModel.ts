import { useCallback } from 'react';

import type { Thread } from '@/kits/messages/records';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';

import { messageToViewModel } from './threadViewModel';

/** Makes conversations ready to be drawn for the signed-in member. */
export function useToThreadViewModel() {
  const currentUserId = useAppSelector(state => state.user.userObject?.id);
  const language = useAppSelector(state => state.config.language);
  const disableGroupAvatarUpload = useAppSelector(state =>
    Boolean(getPlatformSettings(state)[Settings.DISABLE_GROUP_AVATAR_UPLOAD]),
  );
  return useCallback(
    (thread: Thread) => messageToViewModel(thread, { currentUserId, language, disableGroupAvatarUpload }),
    [currentUserId, language, disableGroupAvatarUpload],
  );
}
