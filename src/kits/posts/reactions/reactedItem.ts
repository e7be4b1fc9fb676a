import type { ActivityViewModel } from '../viewModel';

/** What the summary and the sheet read of a post or comment. */
export type ReactedItem = Pick<
  ActivityViewModel,
  'id' | 'favoriteCount' | 'reactedNames' | 'reactedCounts'
> & {
  component: 'activity' | 'activity_comment';
};
