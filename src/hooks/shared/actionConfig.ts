import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';

/** One thing that members can do with an item, in all its states: "like" and "unlike" are one. */
export interface ActionConfig<T = unknown> {
  permissionField?: string; // of the item; without it there are no buttons
  flow: readonly { check(item: T): unknown; buttons: readonly ActionButtonSpec<T>[] }[]; // the first that applies
}
