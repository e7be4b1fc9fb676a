/*
 * Puts a row's content into a SwipeableRow, or passes it through untouched when notList is set.
 * The callbacks are handed on under the names that SwipeableRow knows.
 */
import type { ReactNode, Ref } from 'react';

import { useWindow } from '@/config/theme/windowSize';
import type { SharedValue } from '@/platform/animation';
import { actionsWidth, type SwipeableHandle, SwipeableRow } from '@/ui/lists/SwipeableRow';

interface Props {
  swipeRef: Ref<SwipeableHandle>;
  notList: boolean;
  collapseExpandedItem(): void;
  actionsExpandedCallback(): void;
  thisRowCollapsed(): void;
  renderRightActions(progress: Readonly<SharedValue<number>>): ReactNode;
  children?: ReactNode;
}

/** In a list a row can be swiped open. A customer's own wrapper may answer presses as well. */
export function SwipeableWrapper(props: Props) {
  // Read before the early return, because hooks must run in the same order whatever notList says.
  const width = useWindow(actionsWidth);
  // On this path swipeRef gets no handle.
  if (props.notList) return props.children;
  return (
    <SwipeableRow
      ref={props.swipeRef}
      actionsWidth={width}
      renderActions={props.renderRightActions}
      onWillOpen={props.collapseExpandedItem}
      onOpen={props.actionsExpandedCallback}
      onClose={props.thisRowCollapsed}
    >
      {props.children}
    </SwipeableRow>
  );
}
