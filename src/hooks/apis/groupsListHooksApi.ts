/*
 * Holds the changes to lists of groups: their rows, the actions on a row, the query of the request
 * and the choices of the directory. Groups and pending invitations have separate rows with
 * different items. Only the directory's choices have a setter here.
 */
import type { GroupInviteRecord } from '@/records/groups';
import type { GroupViewModel } from '@/store/viewModels/groups';
import type { MemberViewModel } from '@/store/viewModels/members';
import type { OfferedAction } from '@/ui/itemActions/ActionConfig';

import { filter, hookApi, type Query, requestFilter, slot } from '../define';

/** Lists of groups. */
export const createGroupsListHooksApi = () =>
  hookApi(
    {
      GroupItemComponent: slot<
        'global colors index t actions currentUserId disableGroupAvatarUpload',
        { item: GroupViewModel & { onClick(): void }; isInvite?: boolean }
      >(),
      GroupPendingMemberItemComponent: slot<
        'colors global index t navigation',
        { item: MemberViewModel & { inviter: MemberViewModel | null }; groupInvite: GroupInviteRecord }
      >(),
      actionsFilter: filter<(actions: readonly OfferedAction[]) => readonly OfferedAction[]>(),
      fetchParamsFilter: requestFilter<(query: Query) => Query>(),
      // The app doesn't read the others.
      groupActivitySubFilter: filter<(choices: unknown) => unknown>(),
      filterProps: filter<(props: unknown) => unknown>(),
    },
    {
      /** Choices of the directory: orders under `type`, kinds of groups under `group_type`. */
      subFilterProps: filter<(choices: Query) => Query>(),
    },
    api => ({
      // Stores into `subFilterProps`, and a later call replaces the function. It takes and returns
      // the choices as one object, so a function that changes only `type` has to pass `group_type`
      // on itself.
      setSubFiltersFilter(change: typeof api.subFilterProps) {
        api.subFilterProps = change;
      },
    }),
  );
