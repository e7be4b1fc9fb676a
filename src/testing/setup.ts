import { TextDecoder, TextEncoder } from 'node:util';

import { later } from '@/config/languages/translations/en/later';
import { addLaterEnglish } from '@/config/languages/translations/tables';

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

/** Facts of the phone are read at load: unit tests see the app on a phone, not on a tablet. */
Object.assign(window, { innerWidth: 390, innerHeight: 844 });

const { prototype } = Element;
prototype.setPointerCapture ??= () => undefined;
prototype.releasePointerCapture ??= () => undefined;
prototype.hasPointerCapture ??= () => false;

// Screens are drawn here without the app's start, which brings these.
addLaterEnglish(later);
