import { type ComponentType, memo } from 'react';

import type { DrawnBlock } from './types';

/**
 * For blocks whose drawing is dear: they draw anew only for another record or other room. Handlers that they were
 * given must therefore serve as long as the block stands; those of the list do.
 */
export const perBlock = <P extends { block: DrawnBlock; viewWidth: number }>(Component: ComponentType<P>) =>
  memo(Component, (before, now) => before.block === now.block && before.viewWidth === now.viewWidth);
