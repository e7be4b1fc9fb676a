import { useSyncExternalStore } from 'react';

import { createEmitter } from '@/platform/emitter';

import { glyphs as early } from './early';
import { glyphNames } from './names';
import type { GlyphTable } from './types';

/** Holds a name exactly when there is a glyph of it. */
export const glyphMap: Readonly<Record<string, true>> = Object.fromEntries(
  glyphNames.map(name => [name, true]),
);

let others: GlyphTable | undefined;
let isAsked = false;
const changes = createEmitter<[]>();

function loadOthers() {
  if (isAsked) return;
  isAsked = true;
  import('./others').then(
    module => {
      others = module.glyphs;
      changes.emit();
    },
    () => {
      isAsked = false; // Offline at that moment: the next icon asks again.
    },
  );
}

/** Drawings of a glyph; nothing for a moment when it isn't among those that travel with the first screen. */
export function useGlyph(name: string): readonly [lined: string, filled: string] | undefined {
  const find = () => early[name] ?? others?.[name];
  const glyph = useSyncExternalStore(changes.add, find, find);
  if (!glyph && glyphMap[name]) loadOthers();
  return glyph;
}
