import type { RootState } from './state';

type Members = Pick<RootState, 'auth'> & Partial<Pick<RootState, 'user'>>;

/** As whom the member acts: a moderator who looks through another member's eyes does everything in that one's name. */
export const getOwnId = ({ auth, user }: Members): number | undefined =>
  user?.isViewingAsUserId ?? auth.user?.user_id;
