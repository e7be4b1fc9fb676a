import { startOf } from '@/common/text';

const mostLetters = 80;

/** As much of a description as fits below a picture: two lines at most. */
export function shortDescription(text: string): string {
  const [first = '', second] = text.split('\n');
  const lines = second === undefined ? mostLetters : Math.max(1, first.length) + Math.max(2, second.length);
  const most = Math.min(mostLetters, lines);
  return text.length > most ? `${startOf(text, most)}... ` : text;
}
