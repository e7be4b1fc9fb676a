import type { HtmlElement, HtmlNode } from '@/content/html/dom';

/** Players hold a link for browsers that can't play: nobody needs it beside the player. */
export const isSpareLink = (node: HtmlNode, parent: HtmlElement): boolean =>
  node.type === 'tag' && node.name === 'a' && (parent.name === 'video' || parent.name === 'audio');
