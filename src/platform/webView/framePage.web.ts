import { bridge } from './bridge.web';
import { escapeAttribute, scriptLiteral } from './script';

interface Parts {
  html: string;
  baseUrl?: string;
  mark: string; // by which page and view know each other's messages
  before?: string; // a script that runs ahead of the page's own
}

const script = (text: string) => `<script>${text.replace(/<\/(script)/gi, '<\\/$1')}</script>`;

/** A page completed with its address and the bridge, ready to stand in a frame without an origin. */
export function framePage({ html, baseUrl, mark, before }: Parts): string {
  const base = baseUrl ? `<base href="${escapeAttribute(baseUrl)}">` : '';
  const added =
    base + script(`(${bridge.toString()})(${scriptLiteral(mark)})`) + (before ? script(before) : '');
  const head = /<head(\s[^>]*)?>/i.exec(html);
  if (!head) return `<!doctype html><html><head>${added}</head><body>${html}</body></html>`;
  const end = head.index + head[0].length;
  return html.slice(0, end) + added + html.slice(end);
}
