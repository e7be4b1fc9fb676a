import { useCallback } from 'react';

import { isSameId, type Id } from '@/common/records';
import { getAnyUserRequested, getUserRequested } from '@/kits/people/users/userActions';
import { getUsersMap } from '@/kits/people/users/usersCache';
import type { MemberRecord } from '@/records/members';
import type { ProfileMember } from '@/records/members';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { useEachVisit } from '@/ui/sharedHooks/useEachVisit';

type Member = Partial<MemberRecord>;

interface Props {
  route: { params?: object };
  userId?: Id;
}

/** Whose profile a screen shows: the member it was opened with, as the app knows them by now; else one's own. */
export function selectUser(state: RootState, { route, userId }: Props, param: string): Member | undefined {
  const users = getUsersMap(state);
  const given = (route.params as Record<string, Member | undefined> | undefined)?.[param];
  const chosen = userId ? users.get(String(userId)) : (given ?? state.user.userObject ?? undefined);
  const cached = users.get(String(chosen?.id));
  return cached && cached.id === chosen?.id ? cached : chosen;
}

/** Whose profile it is, as the site knows them at this visit. */
export function useProfileUser(props: Props) {
  const chosen = useAppSelector(state => selectUser(state, props, 'user'));
  const self = useAppSelector(state => state.user.userObject);
  const isOwnAccount = chosen?.id !== undefined && isSameId(chosen.id, self?.id);
  const id = chosen?.id;
  const dispatch = useAppDispatch();
  // The other one ends connections, too, and answers requests.
  const ask = useCallback(() => {
    if (id) dispatch(isOwnAccount ? getUserRequested(id) : getAnyUserRequested(id));
  }, [dispatch, id, isOwnAccount]);
  useEachVisit(ask);
  return { user: (isOwnAccount ? self : chosen) as ProfileMember | undefined, isOwnAccount };
}
