import type { MemberRecord } from '@/records/members';
import type { MemberViewModel, OpenProfile } from '@/store/viewModels/members';
import type { OfferedAction } from '@/ui/itemActions/ActionConfig';

import { filter, hookApi, type Query, requestFilter, slot } from '../define';

type ViewModelFilter = (
  viewModel: MemberViewModel,
  member: Partial<MemberRecord>,
  openProfile: OpenProfile | null | undefined,
  isCurrentUser: boolean | undefined,
  isInProfile: boolean | undefined,
) => MemberViewModel;

/** Lists of members. */
export const createMembersListHooksApi = () =>
  hookApi(
    {
      memberViewModelFilter: filter<ViewModelFilter>(),
      actionsFilter: filter<(actions: readonly OfferedAction[]) => readonly OfferedAction[]>(),
      /** What is optional comes with some of the lists only. */
      MemberItemComponent: slot<
        'colors global index t actions navigation',
        {
          item: MemberViewModel;
          groupId?: number;
          groupMember?: boolean;
          settings?: object;
          lastItem?: boolean;
          locale?: string;
          rawData?: MemberRecord;
          showLoader?: boolean; // a request for membership is being answered
        }
      >(),
      fetchParamsFilter: requestFilter<(query: Query) => Query>(),
      /** Choices of the directory: orders under `type`, kinds of members under `member_type`. */
      subFiltersFilter: filter<(choices: Query) => Query>(),
    },
    { shouldHideFilterComponent: false }, // the app doesn't read it
    api => ({
      hideFilterComponent() {
        api.shouldHideFilterComponent = true;
      },
    }),
  );
