/*
 * Builds the rows of the pages that exist only in the app, made of blocks instead of HTML, which
 * is why text stays empty. The addresses inside the blocks come from the given site, so the list
 * is a function and not a constant. The corner's blocks are stored like the others; the presenter
 * in feature.ts holds them back.
 */
import type { BlockRecord } from '@/records/pages';

import type { Site } from '../../core/types';
import { heading, paragraph } from './blocks';
import { everyBlock } from './everyBlock';
import type { PageRow } from './feature';
import { home } from './home';
import { pages } from './names';
import { tradesBlock } from './trades';

export const appPages = (site: Site): PageRow[] => {
  const app = (id: number, slug: string, title: string, content: BlockRecord[]): PageRow => ({
    id,
    kind: 'app',
    slug,
    title,
    text: '',
    blocks: content,
  });
  return [
    app(pages.home, 'home', 'Home', home(site)),
    app(pages.blocks, 'blocks', 'Building Blocks', everyBlock(site)),
    app(pages.trades, 'trades', 'Who Does What', [tradesBlock()]),
    app(pages.corner, 'corner', 'Members’ Corner', [
      heading('Just between us'),
      paragraph('The code for the boat shed is on the back of the tide table.'),
    ]),
  ];
};
