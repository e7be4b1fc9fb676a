/*
 * Builds the reducer for all feeds of posts: one list for each filter, beside the tabs' details
 * and the states of single requests such as pinning or replying. The combined reducer is wrapped
 * for resets, and a transform prepares the lists for storage.
 */
import type { ActivityRecord } from '@/records/activity';
import type { AnyAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import { createListTransform } from '@/store/persistence/transforms';
import { withResetStateWithSettings } from '@/store/reducerHelpers';
import type { SimpleLoadingState } from '@/store/simpleLoadingReducer';

import { filters } from '../vocabulary';
import { feedDetails, type FeedDetails } from './feedDetails';
import { feedLists } from './feedLists';
import {
  changingList,
  commentStatus,
  createPost,
  deleteState,
  type DeleteState,
  editPost,
  favorite,
  type FavoriteState,
  type LatestState,
  notificationStatus,
  pin,
  type PinState,
  reply,
} from './requestStates';

interface FeedState {
  details: FeedDetails;
  changingList: boolean;
  pin: PinState;
  favorite: FavoriteState;
  notificationStatus: SimpleLoadingState<string>;
  commentStatus: SimpleLoadingState<string>;
  deleteState: DeleteState;
  createPost: SimpleLoadingState<ActivityRecord>;
  editPost: LatestState<ActivityRecord>;
  reply: LatestState<undefined>;
}

/** Beside these fields, one `FeedList` under the name of each filter. */
export type ActivitiesState = FeedState & Readonly<Record<string, unknown>>;

/**
 * Adds the field to the store-wide state type, so selectors elsewhere see it typed.
 */
declare module '@/store/state' {
  interface RootState {
    activities: ActivitiesState;
  }
}

/**
 * The lists come first, so a filter named like one of the fields below would lose its list to that
 * field.
 */
const reduce = combineSlices<FeedState>({
  ...feedLists,
  details: feedDetails,
  changingList,
  pin,
  favorite,
  notificationStatus,
  commentStatus,
  deleteState,
  createPost,
  editPost,
  reply,
});

/**
 * The cast is needed because FeedState doesn't name the lists, which exist under their filters'
 * names.
 */
export const activities = withResetStateWithSettings(reduce) as (
  state: ActivitiesState | undefined,
  action: AnyAction,
) => ActivitiesState;

export const persistorTransform = createListTransform(filters, true);
