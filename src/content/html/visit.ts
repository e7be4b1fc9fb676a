/*
 * Prunes a parsed text in place, by giving parents new lists of children. `visit` also shows the
 * remaining nodes to the caller, while `drop` goes by tag names alone.
 */
import type { DomVisitors, HtmlElement, HtmlNode } from './dom';

export interface Visit {
  visitors?: DomVisitors;
  ignoredTags?: readonly string[];
  isIgnored?(node: HtmlNode, parent: HtmlElement): boolean | void;
}

/** Leaves out what the caller doesn't want and lets it change the rest. */
export function visit(document: HtmlElement, { visitors, ignoredTags, isIgnored }: Visit) {
  if (!visitors && !ignoredTags && !isIgnored) return;
  const read = (parent: HtmlElement) => {
    // Filtering comes before the walk, so visitors meet neither a removed node nor what it held.
    parent.children = parent.children.filter(
      node =>
        !(node.type === 'tag' && ignoredTags?.includes(node.name)) && isIgnored?.(node, parent) !== true,
    );
    for (const node of parent.children) {
      if (node.type === 'text') visitors?.onText?.(node);
      else {
        // Children come first: onElement gets an element whose content is finished, and onDocument
        // runs after everything.
        read(node);
        visitors?.onElement?.(node);
      }
    }
  };
  read(document);
  visitors?.onDocument?.(document);
}

/** Takes elements out, with all that they hold. */
export function drop(parent: HtmlElement, isUnwanted: (name: string) => boolean) {
  parent.children = parent.children.filter(node => {
    if (node.type === 'text') return true;
    if (isUnwanted(node.name)) return false;
    drop(node, isUnwanted);
    return true;
  });
}
