import type { Thunk } from '@/store/epic';

let signOut: (() => Thunk) | undefined;

/** The sign-in feature says how a session ends. */
export const setSignOut = (thunk: () => Thunk) => {
  signOut = thunk;
};

/** Ends the member's session on the site and here. */
export const signOutOfApp = (): Thunk => dispatch => signOut && dispatch(signOut());
