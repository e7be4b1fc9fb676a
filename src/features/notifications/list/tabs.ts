import { getExternalCodeSetup } from '@/hooks/registry';

let tabs: readonly string[] | undefined;

/** Tabs of the notifications. A customer's code may add some; it is asked once. */
export const notificationFilters = (): readonly string[] =>
  (tabs ??= getExternalCodeSetup().notificationsScreenApi.notificationsFiltersFilter(['unread', 'read']));
