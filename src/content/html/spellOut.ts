import { raised } from '@/common/marks';

import { type HtmlElement, type HtmlNode, textOf } from './dom';

function lift(node: HtmlNode) {
  if (node.type === 'text') node.data = raised(node.data) ?? node.data;
  else node.children.forEach(lift);
}

/** Says in signs what browsers show by a style that native texts lack: powers and quotations. What is hidden goes. */
export function spellOut(parent: HtmlElement) {
  parent.children = parent.children.filter(node => node.type === 'text' || node.attribs.hidden === undefined);
  for (const node of parent.children) {
    if (node.type === 'text') continue;
    spellOut(node);
    if (node.name === 'q') {
      const mark = { type: 'text', data: '"', parent: node } as const;
      node.children = [{ ...mark }, ...node.children, { ...mark }];
    }
    if (node.name === 'sup' && raised(textOf(node))) {
      lift(node);
      node.name = 'bdi'; // these signs are small already
    }
  }
}
