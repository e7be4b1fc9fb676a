import type { HtmlElement, HtmlNode, HtmlText } from './dom';

const blanks = /[ \t\n\r\f]+/g;

/**
 * Makes one line of text of what stands beside each other, in place: blanks and line ends of the markup count
 * once and not at all at its ends. Answers whether there is anything to read.
 */
export function tidyBlanks(
  nodes: readonly HtmlNode[],
  keepsBlanks: boolean,
  keepsIn: (element: HtmlElement) => boolean | undefined,
): boolean {
  let isAfterBlank = true;
  let isAfterBreak = false;
  let isEmpty = true;
  let last: HtmlText | undefined;

  const tidy = (node: HtmlNode, isKept: boolean) => {
    if (node.type === 'text') {
      if (isAfterBreak) node.data = node.data.replace(/^[ \t\r]*\n/, ''); // sites write "<br />" and a line end
      if (!isKept) {
        node.data = node.data.replace(blanks, ' ');
        if (isAfterBlank && node.data.startsWith(' ')) node.data = node.data.slice(1);
      }
      if (!node.data) return;
      isAfterBlank = !isKept && node.data.endsWith(' ');
      isAfterBreak = false;
      isEmpty &&= node.data.trim() === '' && !node.data.includes('\u00a0');
      last = isKept ? undefined : node;
    } else if (node.name === 'br') {
      if (last) last.data = last.data.replace(/ $/, '');
      last = { type: 'text', data: '\n', parent: node };
      node.children = [last];
      isAfterBlank = true;
      isAfterBreak = true;
    } else if (node.name === 'img') {
      last = undefined;
      isEmpty = false;
      isAfterBlank = false;
    } else {
      const isKeptInside = keepsIn(node) ?? isKept;
      for (const child of node.children) tidy(child, isKeptInside);
    }
  };
  for (const node of nodes) tidy(node, keepsBlanks);
  if (!last) return !isEmpty;
  const isBreak = last.data === '\n';
  // A break ends its line and begins none, but alone it stands for an empty one.
  last.data = isBreak && isEmpty ? ' ' : last.data.replace(/[ \n]$/, '');
  return isBreak || !isEmpty;
}
