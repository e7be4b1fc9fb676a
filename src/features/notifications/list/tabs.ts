import type { KeyIn } from '@/common/text';
import { getExternalCodeSetup } from '@/hooks/registry';

type Tabs = readonly KeyIn<'notifications'>[];

const own: Tabs = ['unread', 'read'];
let tabs: Tabs | undefined;

/** Tabs of the notifications. A customer's code may add some, with their texts; it is asked once. */
export const notificationFilters = (): Tabs =>
  (tabs ??= getExternalCodeSetup().notificationsScreenApi.notificationsFiltersFilter(own) as Tabs);
