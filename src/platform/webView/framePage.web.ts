import { escapeAttribute, scriptLiteral } from './script';

/** What the page in the frame tells the view. */
export type FrameMessage =
  | { kind: 'message'; data: string }
  | { kind: 'go'; url: string; how: 'click' | 'formsubmit' | 'other'; body?: string }
  | { kind: 'window'; url: string }
  | { kind: 'scroll'; x: number; y: number; width: number; height: number }
  | { kind: 'title'; title: string };

/**
 * Runs inside the frame before the page's own scripts. It gives the page the same way to talk to the app as on
 * phones, asks before anything leaves the page, and runs what the app injects. Written as a function only to
 * be read as text: it sees nothing of this module.
 */
function bridge(mark: string) {
  const tell = (message: object) => window.parent.postMessage({ mark, ...message }, '*');
  const absolute = (address: string) => new URL(address, document.baseURI).href;
  Object.assign(window, {
    ReactNativeWebView: { postMessage: (data: unknown) => tell({ kind: 'message', data: String(data) }) },
    open: (address?: string) => {
      if (address) tell({ kind: 'window', url: absolute(address) });
      return null;
    },
  });
  document.addEventListener('click', event => {
    const link = (event.target as Element | null)?.closest?.('a[href]') as HTMLAnchorElement | null;
    if (!link || event.defaultPrevented) return;
    const href = link.getAttribute('href') ?? '';
    if (href.startsWith('#')) return;
    event.preventDefault();
    const isWindow = link.target && link.target !== '_self' && link.target !== '_top';
    tell(isWindow ? { kind: 'window', url: link.href } : { kind: 'go', url: link.href, how: 'click' });
  });
  document.addEventListener('submit', event => {
    const form = event.target as HTMLFormElement;
    if (event.defaultPrevented) return;
    event.preventDefault();
    const fields = new URLSearchParams();
    new FormData(form).forEach((value, name) => fields.append(name, String(value)));
    const url = absolute(form.getAttribute('action') ?? '');
    const isPost = form.method.toLowerCase() === 'post';
    tell({
      kind: 'go',
      how: 'formsubmit',
      url: isPost ? url : `${url.split('?')[0]}?${fields}`,
      body: isPost ? String(fields) : undefined,
    });
  });
  let isWaiting = false;
  document.addEventListener(
    'scroll',
    () => {
      if (isWaiting) return;
      isWaiting = true;
      requestAnimationFrame(() => {
        isWaiting = false;
        const { scrollWidth: width, scrollHeight: height } = document.documentElement;
        tell({ kind: 'scroll', x: window.scrollX, y: window.scrollY, width, height });
      });
    },
    true,
  );
  window.addEventListener('DOMContentLoaded', () => tell({ kind: 'title', title: document.title }));
  window.addEventListener('message', event => {
    const { mark: theirs, run } = (event.data ?? {}) as { mark?: string; run?: string };
    if (event.source !== window.parent || theirs !== mark || !run) return;
    const script = document.createElement('script');
    script.text = run;
    document.head.append(script);
    script.remove();
  });
}

/** A page completed with its address and the bridge, ready to stand in a frame without an origin. */
export function framePage(
  html: string,
  baseUrl: string | undefined,
  mark: string,
  before: string | undefined,
) {
  const base = baseUrl ? `<base href="${escapeAttribute(baseUrl)}">` : '';
  const scripts = `<script>(${bridge.toString()})(${scriptLiteral(mark)})</script>${
    before ? `<script>${before.replace(/<\/script/gi, '<\\/script')}</script>` : ''
  }`;
  const head = /<head[^>]*>/i.exec(html);
  if (head) {
    const end = head.index + head[0].length;
    return html.slice(0, end) + base + scripts + html.slice(end);
  }
  return `<!doctype html><html><head>${base}${scripts}</head><body>${html}</body></html>`;
}
