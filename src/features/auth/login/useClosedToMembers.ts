import { useEffect, useRef } from 'react';

import { useAppDispatch, useAppStore } from '@/store/hooks';

import { logout } from '../signOut';

/** A site may have closed the app to a member who is still signed in: says so, and signs out. */
export function useClosedToMembers(say: () => void) {
  const { getState } = useAppStore();
  const dispatch = useAppDispatch();
  const tell = useRef(say);
  useEffect(() => {
    const { auth, settings } = getState();
    const { can_access: mayEnter = true, restrict_action: action } =
      settings.settings.access_controls?.app ?? {};
    if (!auth.isLoggedIn || mayEnter === true || action !== 'login_screen') return;
    tell.current();
    dispatch(logout());
  }, [dispatch, getState]);
}
