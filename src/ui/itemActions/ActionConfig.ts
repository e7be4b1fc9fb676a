import type { ActionButtonSpec } from '../actions/actionButtonSpec';

/** One of the states that an action can be in, with what it then offers. */
export interface ActionState<T> {
  check(item: T): unknown;
  buttons: readonly ActionButtonSpec<T>[];
}

/** An action on an item, such as "like" and "unlike": the first state that passes is offered. */
export interface ActionConfig<T = unknown> {
  permissionField?: string; // of the item
  flow: readonly ActionState<T>[];
}
