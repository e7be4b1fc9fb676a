import { useTextScale } from '@/config/theme/windowSize';

const breaks = 1.25; // fewer words fit a line, so more room is left at its end

/** Lines for a text that has so many in normal letters: larger ones get room for as many words. */
export function useLines(lines: number): number {
  const fontScale = useTextScale();
  return fontScale > 1 ? Math.ceil(lines * fontScale * breaks) : lines;
}
