/*
 * Asks the site who the current member is and moves the app's state to that member when the two
 * differ. isDue tells whether the question is worth asking, run asks it, and believe deals with an
 * answer that may already name a member. The last two end in follow, which does the dispatching.
 * They share isSilent: once set, run no longer asks for as long as this object lives.
 */
import type { ViewCheck } from '@/api/decorators/viewAs';
import { getApi } from '@/api/getApi';
import { oncePerSession } from '@/api/session';
import { isWriting } from '@/api/writes';
import { getErrorCode } from '@/common/errors';
import { isSameId, type Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import type { MemberRecord } from '@/records/members';
import type { StoreAccess } from '@/store/epic';
import { tell } from '@/ui/toasts/tell';

import {
  mayFollow,
  viewAsConfirmed,
  viewAsFollowing,
  viewAsRestoreSuccess,
  viewAsSwitchSuccess,
} from './viewAsActions';

/** As whom the site takes the member. Where that isn't the one whom the app shows, the app follows. */
export function viewCheck({ getState, dispatch }: StoreAccess): ViewCheck {
  let isSilent = false; // the site doesn't say who somebody is, or says it wrongly: only its answers to changes count
  const ask = (id: Id) => {
    const { config, auth } = getState();
    return getApi(config).getMember(id, config.app_id ?? '', config.app_version ?? '', auth.token).promise;
  };
  // The state is read before the dispatches, so viewAsLoading below still tells whether a switch
  // was already under way, in which case no toast appears. Unless isSure is set, mayFollow can
  // stop the change with an error.
  function follow(member: Partial<MemberRecord>, hasWritten = isWriting(), isSure = false) {
    const { userObject, restoreUser, viewAsLoading, viewAsError } = getState().user;
    if (isSameId(member.id, userObject?.id)) {
      if (viewAsError) dispatch(viewAsConfirmed());
      return;
    }
    if (!isSure && !mayFollow(getState())) throw new Error(t('common:failDefaultMessage'));
    dispatch(viewAsFollowing());
    dispatch(isSameId(member.id, restoreUser?.id) ? viewAsRestoreSuccess() : viewAsSwitchSuccess(member));
    const { name } = member;
    if (!viewAsLoading) tell(hasWritten ? t('viewAs:changedLate', { name }) : t('viewAs:changed', { name }));
  }
  return {
    isDue() {
      const { isViewingAsUserId, viewAsLoading, viewAsError } = getState().user;
      return !isSilent && Boolean(isViewingAsUserId || viewAsLoading || viewAsError);
    },
    run: oncePerSession(async () => {
      if (isSilent) return;
      try {
        follow(await ask('me'));
      } catch (error) {
        if (getErrorCode(error) !== 'rest_no_route') throw error;
        isSilent = true;
      }
    }),
    async believe(named) {
      const { restoreUser, userObject } = getState().user;
      const me = await ask('me').catch(() => undefined);
      // With named '7', told is { id: 7 }. If 'me' is 7 too, that record is followed. If 'me' is
      // 3, isSilent is set, and member 7 is fetched and followed without asking mayFollow. A
      // failed 'me' leaves isSilent as it was.
      const told = named ? { id: Number(named) } : (restoreUser ?? userObject ?? {});
      if (me && isSameId(me.id, told.id)) return follow(me, true);
      if (me) isSilent = true; // an old answer, which would lead the app astray again and again
      return follow(named ? await ask(named) : told, true, isSilent);
    },
  };
}
