import type { ComponentType } from 'react';

import type { BlockProps } from './types';

type Blocks = Readonly<Record<string, ComponentType<BlockProps>>>;

const registered: Record<string, ComponentType<BlockProps>> = {};

/** Blocks of what this kit knows nothing of, such as courses, are handed over as the app starts. */
export const registerBlocks = (blocks: Blocks) => {
  Object.assign(registered, blocks);
};

export const getRegisteredBlock = (type: string) => registered[type];
