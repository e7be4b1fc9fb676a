import { useEffect } from 'react';

import { useSent } from '@/kits/composer/frame/useSent';
import type { ListScreenProps } from '@/kits/lists/types';
import { useLeaveScreen } from '@/navigation/leaveScreen';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { photoCreationExit } from '../single/mediaActions';

export type FormNavigation = ListScreenProps['navigation'];

/** Leaves the form once the site has the photos. After a refusal everything stays as it is. */
export function useMediaCreation(navigation: FormNavigation) {
  const state = useAppSelector(({ globalPhotos }) => globalPhotos.createNewPhoto); // of videos too
  return useSent(state, useLeaveScreen(navigation));
}

/** Ends the uploads of a form that is left: no later post may take them along. */
export function useUploadExit() {
  const dispatch = useAppDispatch();
  useEffect(
    () => () => {
      dispatch(photoCreationExit());
    },
    [dispatch],
  );
}
