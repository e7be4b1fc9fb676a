import type { GlyphName } from './glyphs/names';

/** A drawing of the app's own icon font; most are lined ones, which 400 stands for. */
export const glyph = (fontIconName: GlyphName, weight = 400) => ({ fontIconName, weight });
