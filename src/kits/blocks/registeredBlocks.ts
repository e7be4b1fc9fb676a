import type { ComponentType } from 'react';

import type { BlockProps } from './types';

type Blocks = Readonly<Record<string, ComponentType<BlockProps>>>;

const registered: Record<string, ComponentType<BlockProps>> = {};

/** Blocks that draw one feature's own rows come with that feature. */
export const registerBlocks = (blocks: Blocks) => {
  Object.assign(registered, blocks);
};

export const getRegisteredBlock = (type: string) => registered[type];
