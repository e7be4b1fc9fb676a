import { TextDecoder, TextEncoder } from 'node:util';

/** What jsdom lacks and the toolkit's browser form asks for at load. */
class SilentResizeObserver {
  observe() {}
  unobserve() {}
  disconnect() {}
}

window.ResizeObserver ??= SilentResizeObserver;
window.matchMedia ??= (query: string) =>
  ({
    matches: false,
    media: query,
    onchange: null,
    addEventListener() {},
    removeEventListener() {},
    addListener() {},
    removeListener() {},
    dispatchEvent: () => false,
  }) as MediaQueryList;

Object.assign(globalThis, { TextDecoder, TextEncoder });
