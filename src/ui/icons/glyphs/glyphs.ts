import { useSyncExternalStore } from 'react';

import { glyphs as early } from './early';
import { glyphNames } from './names';
import type { GlyphTable } from './types';

/** Holds a name exactly when there is a glyph of it. */
export const glyphMap: Readonly<Record<string, true>> = Object.fromEntries(
  glyphNames.map(name => [name, true]),
);

let others: GlyphTable | undefined;
let isAsked = false;
const listeners = new Set<() => void>();

function loadOthers() {
  if (isAsked) return;
  isAsked = true;
  import('./others').then(
    module => {
      others = module.glyphs;
      for (const tell of listeners) tell();
    },
    () => {
      isAsked = false; // Offline at that moment: the next icon asks again.
    },
  );
}

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};
const getOthers = () => others;

/** Drawings of a glyph; nothing for a moment when it isn't among those that travel with the first screen. */
export function useGlyph(name: string): readonly [lined: string, filled: string] | undefined {
  const loaded = useSyncExternalStore(subscribe, getOthers, getOthers);
  const glyph = early[name] ?? loaded?.[name];
  if (!glyph && glyphMap[name]) loadOthers();
  return glyph;
}
