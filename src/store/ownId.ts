import type { Id } from '@/common/records';

import type { RootState } from './state';

type Members = Pick<RootState, 'auth'> & Partial<Pick<RootState, 'user'>>;

/** As whom the member acts: a moderator who looks through another member's eyes does everything in that one's name. */
export const getOwnId = ({ auth, user }: Members): number | undefined =>
  user?.isViewingAsUserId ?? auth.user?.user_id;

/** The moderator who acts in the viewed member's name: what waits for the site then isn't that member's own doing. */
export const getModeratorId = ({ auth, user }: Members): number | undefined =>
  user?.isViewingAsUserId ? auth.user?.user_id : undefined;

/** Who acts, to tell one's things from another's: what a moderator does in a member's name is neither's own. */
export function actingMember(state: Members): Id | undefined {
  const moderator = getModeratorId(state);
  return moderator === undefined ? getOwnId(state) : `${moderator} as ${getOwnId(state)}`;
}
