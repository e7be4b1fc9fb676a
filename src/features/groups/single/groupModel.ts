import { t } from '@/config/languages/i18n';
import type { ForumRecord } from '@/records/forums';
import type { GroupRecord } from '@/records/groups';
import { type GroupViewModel, groupToViewModel } from '@/store/viewModels/groups';

/** The group as its own screen and a customer's code there see it. */
export interface OpenGroup extends GroupViewModel {
  isGroupSubcribed: boolean; // to the group; `isSubscribed` is about its forum
  subscribeClick(): void; // to the forum, or no more
  navigateToForum(): void;
}

interface Options {
  currentUserId?: number;
  forum?: ForumRecord;
  subscribe(forum: ForumRecord, isSubscribed: boolean): void;
  navigateToForum(): void;
}

export function extendGroupViewModel(record: GroupRecord, options: Options): OpenGroup {
  const { currentUserId, forum, subscribe, navigateToForum } = options;
  const group = groupToViewModel(t, record, currentUserId);
  const isSubscribed = forum?.action_states?.subscribed === true;
  return {
    ...group,
    isSubscribed,
    isGroupSubcribed: group.isSubscribed,
    subscribeClick: () => forum && subscribe(forum, !isSubscribed),
    navigateToForum,
  };
}
