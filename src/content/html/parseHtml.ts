import { decodeHtmlEntities } from '@/common/text';

import type { HtmlElement, HtmlNode } from './dom';
import type { Sanitiser } from './sanitiser';

const words = (text: string): ReadonlySet<string> => new Set(text.split(' '));

const emptyTags = words('area base br col embed hr img input link meta param source track wbr');
/** What stands in these is no text for a reader. */
const hiddenTags = words('script noscript style title textarea iframe template');

/** People leave out end tags: the first ends an open one of the second, unless one of the third stands between. */
const impliedEnds = [
  ['p', 'p', 'td th li blockquote div'],
  ['li', 'li', 'ul ol'],
  ['dt dd', 'dt dd', 'dl'],
  ['td th', 'td th', 'tr table'],
  ['tr', 'tr', 'table'],
  ['thead tbody tfoot', 'thead tbody tfoot', 'table'],
].map(
  each =>
    each.map(words) as [
      starts: ReadonlySet<string>,
      ended: ReadonlySet<string>,
      borders: ReadonlySet<string>,
    ],
);

/** Deeper than any page that a person wrote; damaged ones can go on for ever. */
const deepest = 60;

const tagStart = /[a-z!?/]/i; // behind the sign; "a < b" and "<3" are text
const tagName = /<\/?([a-z][^\s/>]*)/iy;
const attribute = /[\s/]*([^\s/>=]+)(?:\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s>]*)))?/y;

function readAttributes(html: string, from: number) {
  const attribs: Record<string, string> = {};
  let end = from;
  attribute.lastIndex = from;
  for (let found = attribute.exec(html); found; found = attribute.exec(html)) {
    const [, name = '', double, single, bare] = found;
    attribs[name.toLowerCase()] ??= decodeHtmlEntities(double ?? single ?? bare);
    end = attribute.lastIndex;
  }
  return { attribs, end };
}

/** The place behind a text, or the end when it never comes. */
const behind = (html: string, text: string, from: number) => {
  const at = html.indexOf(text, from);
  return at < 0 ? html.length : at + text.length;
};

/**
 * Reads what members and site owners wrote, as forgivingly as a browser: it never fails, and what can be
 * read stays.
 */
export function parseHtml(html: string, { keepsTag, keepsAttribute }: Sanitiser): HtmlElement {
  const root: HtmlElement = { type: 'tag', name: '', attribs: {}, children: [], parent: null };
  let innermost = root;
  let depth = 0;

  const add = (node: HtmlNode) => innermost.children.push(node);
  const addText = (text: string) => {
    if (text) add({ type: 'text', data: decodeHtmlEntities(text), parent: innermost });
  };

  const close = (isMeant: (name: string) => boolean, isBorder?: (name: string) => boolean) => {
    let levels = 1;
    for (let each = innermost; each.parent && !isBorder?.(each.name); each = each.parent, levels += 1)
      if (isMeant(each.name)) {
        innermost = each.parent;
        depth -= levels;
        return;
      }
  };

  const open = (name: string, attribs: Record<string, string>) => {
    for (const [starts, ended, borders] of impliedEnds)
      if (starts.has(name))
        close(
          each => ended.has(each),
          each => borders.has(each),
        );
    if (!keepsTag(name) || depth === deepest) return;
    for (const key of Object.keys(attribs)) if (!keepsAttribute(key, name)) delete attribs[key];
    const element: HtmlElement = { type: 'tag', name, attribs, children: [], parent: innermost };
    add(element);
    if (emptyTags.has(name) || hiddenTags.has(name)) return;
    innermost = element;
    depth += 1;
  };

  /** Reads what begins there and gives the place behind it. */
  const readTag = (at: number): number => {
    tagName.lastIndex = at;
    const name = tagName.exec(html)?.[1]?.toLowerCase();
    if (!name) return behind(html, html.startsWith('<!--', at) ? '-->' : '>', at);
    if (html[at + 1] === '/') {
      close(each => each === name);
      return behind(html, '>', at);
    }
    const { attribs, end } = readAttributes(html, tagName.lastIndex);
    const next = behind(html, '>', end);
    if (html[next - 1] !== '>') return next; // the text was cut in the middle of a tag
    open(name, attribs);
    if (name === 'pre' && html[next] === '\n') return next + 1; // only ends the line of the tag
    if (!hiddenTags.has(name)) return next;
    const endTag = new RegExp(`</${name}`, 'gi');
    endTag.lastIndex = next;
    return endTag.exec(html)?.index ?? html.length;
  };

  let textFrom = 0;
  for (let at = html.indexOf('<'); at >= 0;) {
    if (!tagStart.test(html.charAt(at + 1))) {
      at = html.indexOf('<', at + 1);
      continue;
    }
    addText(html.slice(textFrom, at));
    textFrom = readTag(at);
    at = html.indexOf('<', textFrom);
  }
  addText(html.slice(textFrom));
  return root;
}
