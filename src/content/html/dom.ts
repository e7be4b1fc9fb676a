/** A parsed text. The names are those of a browser's own tree. */
export interface HtmlText {
  type: 'text';
  data: string;
  parent: HtmlElement | null;
}

export interface HtmlElement {
  type: 'tag';
  name: string; // in lower case; '' for the whole text
  attribs: Record<string, string>;
  children: HtmlNode[];
  parent: HtmlElement | null;
}

export type HtmlNode = HtmlText | HtmlElement;

/** Callbacks that may change what was parsed before it is drawn; an element comes after all that it holds. */
export interface DomVisitors {
  onElement?(element: HtmlElement): void;
  onText?(text: HtmlText): void;
  onDocument?(document: HtmlElement): void;
}

export const textOf = (node: HtmlNode): string =>
  node.type === 'text' ? node.data : node.children.map(textOf).join('');

/** Where a link leads. Some sites take the address off the mention of a member. */
export function linkOf(element: HtmlElement): string | undefined {
  const { href } = element.attribs;
  const name = href ? undefined : /^@([\w.-]+)$/.exec(textOf(element).trim())?.[1];
  return name ? `/members/${name}/` : href;
}

/** A number at the start of an attribute: "640px" and "640" are 640, "100%" is 100. */
export const numberOf = (attribute: string | undefined): number => parseInt(attribute ?? '', 10) || 0;
