import type { ActionButtonSpec } from '../actions/actionButtonSpec';

/** One of the states that an action can be in, with what it then offers. */
export interface ActionState<T> {
  check(item: T): unknown;
  buttons: readonly ActionButtonSpec<T>[];
}

/** An action on an item, such as "like" and "unlike": the first state that passes is offered. */
export interface OfferedAction<T = unknown> {
  permissionField?: string; // of the item; customers' code has fields of its own there
  flow: readonly ActionState<T>[];
}

/** The same by the app itself: under a misspelt field nobody would ever see it. */
export type ActionConfig<T> = OfferedAction<T> & { permissionField?: keyof T & string };
