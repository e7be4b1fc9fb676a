import { createKeptText } from '@/kits/composer/editor/keptText';

const { useLeftText, useKeptText } = createKeptText<object>('tutor');

interface Request {
  isSending: boolean;
  hasFailed: boolean;
  isDone?(): boolean; // the site has the text already
}

/** What the member left unsent in this place, for its editor to begin with. */
export function useUnsentText(place: string, { isSending, hasFailed, isDone }: Request): string | undefined {
  const left = useLeftText(place, !isSending && !hasFailed);
  useKeptText(place, { wasOnItsWay: isSending }, isDone);
  return left?.text;
}
