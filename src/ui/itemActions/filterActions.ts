import type { ActionButtonSpec } from '../actions/actionButtonSpec';
import type { OfferedAction } from './ActionConfig';

/** The buttons that the item offers as it is now. */
export const filterActions = <T extends object>(
  configs: readonly OfferedAction<T>[],
  item: T,
): ActionButtonSpec<T>[] =>
  configs.flatMap(({ permissionField, flow }) => {
    const mayShow = !permissionField || (item as Record<string, unknown>)[permissionField];
    return mayShow ? (flow.find(({ check }) => check(item))?.buttons ?? []) : [];
  });
