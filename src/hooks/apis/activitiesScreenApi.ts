import type { ReactElement } from 'react';

import type { Pictured } from '@/kits/posts/components/media/ActivityContentFXMedia';
import type { ActivityWithComments } from '@/kits/posts/records';
import type { ActivityViewContext, ActivityViewModel } from '@/kits/posts/viewModel';
import type { MediaRecord } from '@/records/media';

import { filter, hookApi, type Query, requestFilter, slot, step } from '../define';

/** A button below a comment. */
export interface CommentButton {
  id: string; // "like", "reply" or "showmore"
  permissionField: unknown; // shown when it holds
  jsx: ReactElement;
}
type ButtonsFilter = (
  buttons: readonly CommentButton[],
  comment: ActivityViewModel,
  shownIds: readonly string[], // none: all
) => readonly CommentButton[];

/** Sizes the first picture in the app's place. */
type PictureSizer = (
  activity: Pictured,
  uri: string,
  maxHeight: number,
  width: number,
  items: readonly MediaRecord[],
  setSize: (size: { width: number; height: number; resizeMode: string }) => void,
) => void;

type Html =
  | 'itemContent readMoreStyle item global colors t showReadMoreFullContent tagsStyles classesStyles'
  | 'activityContentStyle baseFontStyle computedWidth attemptDeepLink onShouldStartLoadWithRequest referer';

/** Activity feeds, their items and comments. */
export const createActivitiesScreenApi = () =>
  hookApi({
    fetchParamsFilter: requestFilter<(query: Query) => Query>(),
    /** Feeds that exist, the first as the default; read once. */
    filter: filter<(feeds: readonly string[]) => readonly string[]>(),
    activityToViewModelFilter:
      filter<
        (
          viewModel: ActivityViewModel,
          activity: Partial<ActivityWithComments>,
          options: ActivityViewContext,
        ) => ActivityViewModel
      >(),
    /** Last properties of the list. */
    activitiesListProps: (): object | undefined => undefined,

    HeaderActionComponent: slot<'canCreateActivity onPress colors'>(),
    /** `item` is the site's record of the post, in a group its view model. */
    BeforeActivitySingleComponent: slot<'item index currentUser'>(),
    AfterActivitySingleComponent: slot<'item index currentUser'>(),

    ActivityHeaderComponent: slot<
      | 't user item colors global tagsStyles baseFontStyle activitiesFilter isGroupScreen setItemHeight'
      | 'attemptDeepLink hidePrivacy onChangePrivacy showAvatar lightStyle renderActivityOptions'
      | 'onGroupTopicSelect'
    >(),
    ActivityHTML: slot<Html | 'imagesInitialDimensions'>(),
    AfterActivityContentComponent: slot<Html | 'currentUser'>(),
    ActivityContentMedia: slot<'item containerStyle t navigation colors global maxWidth'>(),
    ActivityImageComponent: slot<'thumbnail source styles resizeMode'>(),
    activityImageDimensions: step<PictureSizer>(),
    ActivityCommentButton:
      slot<'t global tintColor pressHandler containerStyle lightMode size colors buttonStyle item DefaultComponent'>(),

    activitiesCommentFieldDisabled: filter<(isDisabled: boolean, activity: ActivityViewModel) => boolean>(),
    ActivityCommentHeaderComponent: slot<'t styles handleAuthorClick item'>(),
    ActivityCommentAvatar: slot<'userId handleAuthorClick size source'>(),
    ActivityCommentListButtons: slot<
      | 'isCommentReactionEnabled reactionEmotions reactionItem currentReaction isReactionsEnabled'
      | 'initialReaction reactionButton openForm'
    >(),
    /** Ids of the buttons below the comments of an activity. */
    activityCommentButtonsFilter: filter<(ids: readonly string[]) => readonly string[]>(),
    activityButtonsFilter: filter<ButtonsFilter>(),

    // The app doesn't draw these.
    ActivityListHeaderComponent: slot(),
    ActivityLikeComponent: slot(),
  });
