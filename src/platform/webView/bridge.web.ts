/** What a page tells the view that shows it. */
export type FrameMessage =
  | { kind: 'ready'; title: string }
  | { kind: 'message'; data: string }
  | { kind: 'go'; url: string; how: 'click' }
  | { kind: 'go'; url: string; how: 'formsubmit'; fields?: FormFields; hasFiles?: boolean }
  | { kind: 'window'; url: string }
  | { kind: 'escape' }
  | { kind: 'scroll'; x: number; y: number; width: number; height: number };

export type FormFields = [name: string, value: string | File][];

/**
 * Runs in the page before its own scripts: gives it the same way to talk to the app as on phones, asks before
 * anything leaves the page, and runs what the app injects. It goes into the page as text and sees nothing of
 * this module; spread signs and the like would need helpers that the page doesn't have.
 */
export function bridge(mark: string) {
  const tell = (message: FrameMessage) => window.parent.postMessage(Object.assign({ mark }, message), '*');
  const define = (target: object, name: string, value: object) =>
    Object.defineProperty(target, name, Object.assign({ configurable: true }, value));

  define(window, 'ReactNativeWebView', {
    value: { postMessage: (data: unknown) => tell({ kind: 'message', data: String(data) }) },
  });
  define(window, 'open', {
    value: (address: string | undefined) => {
      if (address) tell({ kind: 'window', url: new URL(address, document.baseURI).href });
      return null;
    },
  });

  // A page without an origin may not use these, and pages break when asking throws. They last as long as it.
  const memory = () => {
    const values = new Map<string, string>();
    return {
      getItem: (key: string) => (values.has(key) ? values.get(key) : null),
      setItem: (key: string, value: unknown) => void values.set(key, String(value)),
      removeItem: (key: string) => void values.delete(key),
      clear: () => values.clear(),
      key: (at: number) => Array.from(values.keys())[at] || null,
    };
  };
  define(window, 'localStorage', { value: memory() });
  define(window, 'sessionStorage', { value: memory() });
  const cookies = new Map<string, string>();
  define(document, 'cookie', {
    get: () => Array.from(cookies.values()).join('; '),
    set: (cookie: string) => {
      const pair = cookie.split(';')[0] || '';
      cookies.set(pair.split('=')[0] || '', pair);
    },
  });

  // The page's own handlers come first: whoever hears of a press on the window hears it last.
  window.addEventListener('click', event => {
    const pressed = event.target instanceof Element ? event.target.closest('a[href]') : null;
    if (!(pressed instanceof HTMLAnchorElement) || event.defaultPrevented) return;
    event.preventDefault();
    const place = pressed.hash && pressed.href.split('#')[0] === document.baseURI.split('#')[0];
    if (place || pressed.getAttribute('href') === '#') {
      const target = document.getElementById(decodeURIComponent(pressed.hash.slice(1)));
      if (target) target.scrollIntoView();
      else if (pressed.hash.length < 2) window.scrollTo(0, 0);
      return;
    }
    const isWindow = pressed.target && !/^_(self|top|parent)$/.test(pressed.target);
    tell(isWindow ? { kind: 'window', url: pressed.href } : { kind: 'go', url: pressed.href, how: 'click' });
  });

  window.addEventListener('keydown', event => {
    if (event.key === 'Escape' && !event.isComposing && !event.defaultPrevented) tell({ kind: 'escape' });
  });

  const send = (form: HTMLFormElement, button?: HTMLElement | null) => {
    const fields: FormFields = [];
    new FormData(form, button).forEach((value, name) => fields.push([name, value]));
    const address = new URL(form.getAttribute('action') || document.baseURI, document.baseURI);
    if (form.method === 'post') {
      const hasFiles = form.enctype === 'multipart/form-data';
      tell({ kind: 'go', how: 'formsubmit', url: address.href, fields, hasFiles });
      return;
    }
    address.search = String(new URLSearchParams(fields.map(pair => [pair[0], String(pair[1])])));
    tell({ kind: 'go', how: 'formsubmit', url: address.href });
  };
  window.addEventListener('submit', event => {
    if (event.defaultPrevented) return;
    event.preventDefault();
    send(event.target as HTMLFormElement, event.submitter);
  });
  HTMLFormElement.prototype.submit = function submit(this: HTMLFormElement) {
    send(this);
  };

  let isWaiting = false;
  window.addEventListener(
    'scroll',
    () => {
      if (isWaiting) return;
      isWaiting = true;
      requestAnimationFrame(() => {
        isWaiting = false;
        const page = document.documentElement;
        const size = { width: page.scrollWidth, height: page.scrollHeight };
        tell(Object.assign({ kind: 'scroll' as const, x: window.scrollX, y: window.scrollY }, size));
      });
    },
    { passive: true },
  );

  document.addEventListener('DOMContentLoaded', () => tell({ kind: 'ready', title: document.title }));
  window.addEventListener('message', event => {
    if (event.source !== window.parent || !event.data || event.data.mark !== mark) return;
    event.stopImmediatePropagation();
    const script = document.createElement('script');
    script.text = event.data.run;
    document.documentElement.append(script);
    script.remove();
  });
}
