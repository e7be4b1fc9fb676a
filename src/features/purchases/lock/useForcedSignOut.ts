import { useCallback } from 'react';

import { logoutSuccess } from '@/kits/session/sessionActions';
import { signOutOfApp } from '@/navigation/signOut';
import { useAppDispatch } from '@/store/hooks';

const patience = 100; // ms that the site has to say goodbye

/** Nobody is kept before a locked app by a site that doesn't answer. */
export function useForcedSignOut() {
  const dispatch = useAppDispatch();
  return useCallback(() => {
    dispatch(signOutOfApp());
    setTimeout(() => dispatch(logoutSuccess()), patience);
  }, [dispatch]);
}
