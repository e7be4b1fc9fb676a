/*
 * Creates the actions around the push settings. Two of them ask for work, a load or a save, and
 * are dispatched by the screen; the epics answer with the others, which the reducer turns into
 * state.
 */
import type { PushSettingsRecord } from '@/records/notifications';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './pushSettingsActions';

/**
 * The payload types are derived from this module's own exports, so a new creator is typed without
 * a second list. The import of itself is for types only and leaves no cycle at run time.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/** Every switch by its key, those that aren't shown too. */
export type PushChoices = Readonly<Record<string, boolean>>;

/** Sites want them all: what the member has left `untouched` goes along as it is by now. */
export const updateNotificationSubscriptions = (data: PushChoices, untouched?: readonly string[]) =>
  make('NOTIFICATION_SUBSCRIPTIONS_UPDATE', { data, untouched });
export const requestNotificationSubscriptions = () => make('NOTIFICATION_SUBSCRIPTIONS_REQUESTED', {});
export const notificationSubscriptionsInProgress = () => make('NOTIFICATION_SUBSCRIPTIONS_IN_PROGRESS', {});
export const notificationSubscriptionsLoaded = (data: readonly PushSettingsRecord[]) =>
  make('NOTIFICATION_SUBSCRIPTIONS_LOADED', { data });
export const notificationSubscriptionsFailed = (error: string) =>
  make('NOTIFICATION_SUBSCRIPTIONS_FAILED', { error });
/**
 * `data` is the set being saved; the reducer only notes that a save has begun.
 */
export const notificationSubscriptionsUpdateLoading = (data: PushChoices) =>
  make('NOTIFICATION_SUBSCRIPTIONS_UPDATE_LOADING', { data });
export const notificationSubscriptionsUpdateSuccess = (data: readonly PushSettingsRecord[]) =>
  make('NOTIFICATION_SUBSCRIPTIONS_UPDATE_SUCCESS', { data });
export const notificationSubscriptionsUpdateFailure = (error: string) =>
  make('NOTIFICATION_SUBSCRIPTIONS_UPDATE_FAILURE', { error });
