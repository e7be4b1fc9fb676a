import type { AnyAction } from '@/store/actions';

const changes: Readonly<Record<string, boolean>> = {
  PHOTO_NEW_LOADING: true,
  PHOTO_NEW_SUCCESS: false,
  PHOTO_NEW_FAIL: false,
};

/** While photos or videos are being posted. For customers' code: the app's own forms follow their own requests. */
export const changingList = (state = false, { type }: AnyAction): boolean => changes[type] ?? state;
