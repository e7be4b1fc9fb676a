/*
 * Lets the screen of a forum be changed piece by piece or by its whole header. The action buttons
 * have a filter of their own and are also named among what the header and the details get. Sizes
 * and background start as null, and the short content is shown until it is hidden by call.
 */
import type { PictureSource } from '@/platform/pictures/types';
import type { ForumViewModel, SubForumViewModel } from '@/store/viewModels/forums';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';

import { field, filter, hookApi, slot } from '../define';

/**
 * Slots with this type get the forum's view model, not its record.
 */
interface OfForum {
  forum: ForumViewModel;
}
/**
 * Shared by the header's renderer and the details, so a name added here is promised to both.
 */
type Details =
  | 'colors global actionButtons HEADER_HEIGHT t navigateToGroup contentStyle hideShortContent'
  | 'formatDateFunc disableActionButtons';

/** The screen of a forum. */
export const createForumSingleHooksApi = () =>
  hookApi(
    {
      forumSingleHeaderHeight: field<number | null>(null),
      customHeaderBackground: field<PictureSource | null>(null),
      filteredForumActionButtons:
        filter<(buttons: readonly ActionButtonSpec[]) => readonly ActionButtonSpec[]>(),
      HeaderRightComponent: slot<'t colors global actionButtons headerColor', OfForum>(),
      /** In place of everything up to the end of the header. */
      ForumHeaderRenderer: slot<Details, OfForum>(),
      BeforeDetailsComponent: slot<'', OfForum>(),
      ForumDetailsComponent: slot<Details | 'textStyle forumShortContent ForumBottomSheetWrapper', OfForum>(),
      AfterDetailsComponent: slot<'', OfForum>(),
      AssociatedGroupComponent: slot<'subtitle t colors global navigate uri name'>(),
      AfterProfileHeader: slot<'', OfForum>(),
      SubForumItemComponent: slot<'global colors styles', { subForum: SubForumViewModel }>(),
    },
    { forumSingleHideShortContent: false },
    api => ({
      // Works one way: no setter here brings the short content back.
      hideForumSingleShortContent() {
        api.forumSingleHideShortContent = true;
      },
    }),
  );
