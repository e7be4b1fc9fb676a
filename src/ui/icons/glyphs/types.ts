/**
 * Glyph names with their two drawings, the lined one always first.
 */
export type GlyphTable = Readonly<Record<string, readonly [lined: string, filled: string]>>;
