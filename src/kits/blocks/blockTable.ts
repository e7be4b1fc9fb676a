/*
 * Chooses the React component that draws a block. A type is looked up first in a fixed table and
 * then among the registered blocks; embeds skip the table, because their source address decides
 * between the video component and the embedding one. Components imported at the top are there at
 * once, while the others are wrapped so that their module is imported on demand. When nothing is
 * found the result is undefined, and the caller has to cope with that.
 */
import type { ComponentType } from 'react';

import { getVideoInfo } from '@/common/videos';
import { lazyPart } from '@/navigation/lazyScreen';
import type { BlockRecord } from '@/records/pages';

import { ButtonBlock } from './ButtonBlock';
import { ButtonsBlock } from './ButtonsBlock';
import { CoverBlock } from './CoverBlock';
import { dataOf } from './data/dataOf';
import { GroupBlock } from './GroupBlock';
import { HeaderBlock } from './HeaderBlock';
import { ImageBlock } from './ImageBlock';
import { ListBlock } from './ListBlock';
import { ParagraphBlock } from './ParagraphBlock';
import { getRegisteredBlock } from './registeredBlocks';
import type { BlockProps } from './types';
import { GroupsBlockComponent } from './widgets/GroupsBlockComponent';
import { MembersBlockComponent } from './widgets/MembersBlockComponent';
import { PostsBlockComponent } from './widgets/PostsBlockComponent';
import { QuickLinkBlock } from './widgets/QuickLinkBlock';

type BlockComponent = ComponentType<BlockProps>;

/**
 * The generic function with the blocks' props filled in, so that each lazy entry below is checked
 * against them without naming the type again.
 */
const late = lazyPart<BlockProps>;

/**
 * These four are made once, at module level, so that React sees the same component type at each
 * drawing. Two types of block share `keptLines` and two share `spacing`; `video` serves its own
 * type and the embeds.
 */
const keptLines = late(async () => (await import('./PreformattedBlock')).PreformattedBlock);
const spacing = late(async () => (await import('./SpacerSeparatorBlock')).SpacerSeparatorBlock);
const embed = late(async () => (await import('./EmbedBlock')).EmbedBlock);
const video = late(async () => (await import('./VideoBlock')).VideoBlock);

/** What draws a block of a type. The code of those that few pages have loads with the first of its kind. */
const components: Readonly<Record<string, BlockComponent>> = {
  'core/heading': HeaderBlock,
  'core/paragraph': ParagraphBlock,
  'core/image': ImageBlock,
  'core/list': ListBlock,
  'core/quote': late(async () => (await import('./QuoteBlock')).QuoteBlock),
  'core/group': GroupBlock,
  'core/button': ButtonBlock,
  'core/buttons': ButtonsBlock,
  'core/cover': CoverBlock,
  'core/table': late(async () => (await import('./TableBlock')).TableBlock),
  'core/gallery': late(async () => (await import('./GalleryBlock')).GalleryBlock),
  'core/media-text': late(async () => (await import('./MediaTextBlock')).MediaTextBlock),
  'core/html': late(async () => (await import('./HtmlBlock')).HtmlBlock),
  'core/video': video,
  'core/audio': late(async () => (await import('./AudioBlock')).AudioBlock),
  'core/code': late(async () => (await import('./CodeBlock')).CodeBlock),
  'core/pullquote': late(async () => (await import('./PullQuoteBlock')).PullQuoteBlock),
  'core/preformatted': keptLines,
  'core/verse': keptLines,
  'core/file': late(async () => (await import('./FileBlock')).FileBlock),
  'core/spacer': spacing,
  'core/separator': spacing,
  'fxapp/qlinks': QuickLinkBlock,
  'fxapp/members': MembersBlockComponent,
  'fxapp/groups': GroupsBlockComponent,
  'fxapp/posts': PostsBlockComponent,
  'fxapp/activity': late(
    async () => (await import('./widgets/ActivitiesBlockComponent')).ActivitiesBlockComponent,
  ),
  'fxapp/topics': late(async () => (await import('./widgets/TopicsBlockComponent')).TopicsBlockComponent),
  'fxapp/profile': late(async () => (await import('./widgets/ProfileBlock')).ProfileBlock),
  'fxapp/h5p': late(async () => (await import('./h5p/H5PBlock')).H5PBlock),
  'fxapp/forums': late(async () => (await import('./widgets/ForumsBlockComponent')).ForumsBlockComponent),
};

const playlist = 'https://www.youtube.com/playlist?list=';

/** Videos from elsewhere play in the app; other things are embedded, lists of videos too. */
export function isVideoEmbed(src = ''): boolean {
  // Has to come first: the address has a YouTube host, and the provider check below could take the
  // list for a single video.
  if (src.startsWith(playlist)) return false;
  return /vimeo|youtube/i.test(getVideoInfo(src).provider ?? '') || /.mp4/i.test(src);
}

export function componentOf({ type, data }: BlockRecord): BlockComponent | undefined {
  // An entry of the table wins over a registered block of the same type.
  if (type !== 'core/embed') return components[type] ?? getRegisteredBlock(type);
  // Decided anew at each call, so a block whose address changes may change its component too.
  return isVideoEmbed(dataOf({ data }).src) ? video : embed;
}
