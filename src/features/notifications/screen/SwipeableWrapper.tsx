import type { ReactNode, Ref } from 'react';

import { DEVICE_WIDTH } from '@/config/theme/dimensions';
import type { SharedValue } from '@/platform/animation';
import { type SwipeableHandle, SwipeableRow } from '@/ui/lists/SwipeableRow';

export const actionsWidth = Math.min(DEVICE_WIDTH / 2.4, 160);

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
  if (props.notList) return props.children;
  return (
    <SwipeableRow
      ref={props.swipeRef}
      actionsWidth={actionsWidth}
      renderActions={props.renderRightActions}
      onWillOpen={props.collapseExpandedItem}
      onOpen={props.actionsExpandedCallback}
      onClose={props.thisRowCollapsed}
    >
      {props.children}
    </SwipeableRow>
  );
}
