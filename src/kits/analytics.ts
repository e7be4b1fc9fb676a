import { buildConfig } from '@/config/build/buildConfig';
import { isEnabledForPlatform } from '@/config/build/predicates';
import { analytics } from '@/platform/analytics';
import { globalStore } from '@/store/rebuild';

/** The build's alone: another site or app changes nothing. */
export const isFirebaseEnabled = isEnabledForPlatform(buildConfig.firebase);

/** What lists and single screens show, as the reports name it. */
export type ItemType =
  | 'achievement'
  | 'inapp_product'
  | 'app_page'
  | 'activity_post'
  | 'post'
  | 'page'
  | 'member'
  | 'forum'
  | 'discussion'
  | 'media_item'
  | 'private_message'
  | 'course'
  | 'group'
  | 'group_activity_post'
  | 'group_members'
  | 'group_media_item'
  | 'group_invite'
  | 'group_messages'
  | 'bookmark';

export interface ListedItem {
  item_id?: string;
}
interface ItemList {
  item_list_id: ItemType;
  item_list_name: ItemType;
}

/** The setting comes after the first screen; nobody has switched it off before. */
const isSwitchedOff = () => globalStore?.getState().privacySettings?.privacy?.awsAnalytics === false;

/** Nobody waits for analytics, and nothing in the app may fail with it. */
function tell(work: () => void) {
  if (!isFirebaseEnabled || !analytics.available || isSwitchedOff()) return;
  try {
    work();
  } catch {
    // an event less
  }
}

const log = (event: string, values: Parameters<typeof analytics.log>[1]) =>
  tell(() => analytics.log(event, values));

export const listOf = (type: ItemType): ItemList => ({ item_list_name: type, item_list_id: type });

export const _logScreenView = (name: string) => log('screen_view', { screen_name: name, screen_class: name });
export const _logViewItem = (item: ItemList & ListedItem) => log('view_item', { items: [item] });
export const _logViewItemList = (list: ItemList & { items: readonly ListedItem[] }) =>
  log('view_item_list', { ...list });
export const _logSearch = (term: string) => log('search', { search_term: term });
export const _logViewSearchResults = (term: string) => log('view_search_results', { search_term: term });
export const _logLogin = (method: string) => log('login', { method });
export const _logSignUp = (method: string) => log('sign_up', { method });
export const _setUserId = (id: string | null) => tell(() => analytics.setUser(id));
export const _setUserProperties = (values: Readonly<Record<string, string>>) =>
  tell(() => analytics.setProperties(values));
