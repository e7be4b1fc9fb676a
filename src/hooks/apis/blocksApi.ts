import type { ReactNode } from 'react';

import type { PictureSource } from '@/platform/pictures/types';

import { field, hookApi, step } from '../define';

type BlockProps = Readonly<Record<string, unknown>>;

/** Files of a block that a course takes along offline, as dotted paths into the block. */
interface AssetRule {
  blockType: string;
  downloadableAssets: readonly string[];
}

/** Content made of blocks. */
export const createBlocksApi = () =>
  hookApi(
    {
      profileBlockBgImage: field<PictureSource | null>(null),
      addedBlockAssetsToDownload: step<() => readonly AssetRule[]>(),
    },
    {
      /** By type of block, also of types that the app doesn't know. */
      customBlockRenders: field<Record<string, (props: BlockProps) => ReactNode>>({}),
      blockProps: field<Record<string, (props: BlockProps) => BlockProps>>({}),
    },
    api => ({
      addCustomBlockRender(type: string, render: (props: BlockProps) => ReactNode) {
        api.customBlockRenders[type] = render;
      },
      /** Changes what the app's own block is given. */
      setBlockProps(type: string, change: (props: BlockProps) => BlockProps) {
        api.blockProps[type] = change;
      },
    }),
  );
