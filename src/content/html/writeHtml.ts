/*
 * Turns a tree of nodes back into a string, calling itself for the children of each element.
 */
import { htmlEntities } from '@/common/text';

import type { HtmlNode } from './dom';

const emptyTags = ['br', 'hr', 'img'];

/** The opposite of reading: well-formed HTML. */
export function writeHtml(nodes: readonly HtmlNode[]): string {
  return nodes
    .map(node => {
      // Encoded again, so that a "<" in the text isn't read as a tag.
      if (node.type === 'text') return htmlEntities.encode(node.data);
      const attributes = Object.entries(node.attribs)
        .map(([name, value]) => ` ${name}="${htmlEntities.encode(value)}"`)
        .join('');
      const start = `<${node.name}${attributes}>`;
      return emptyTags.includes(node.name) ? start : `${start}${writeHtml(node.children)}</${node.name}>`;
    })
    .join('');
}
