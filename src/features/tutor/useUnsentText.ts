import type { Id } from '@/common/records';
import { createKeptText } from '@/kits/composer/editor/keptText';

const { useLeftText, useKeptText, forgetSent } = createKeptText<object>('tutor');

/** For what arrives after the member has left its place. */
export const forgetSentText = forgetSent;

export const answerPlace = (assignmentId: Id) => `assignment ${assignmentId}`;

interface Request {
  isSending: boolean;
  hasArrived?: boolean; // what was on its way when the place was left; without it `forgetSentText` tells
  isDone?(): boolean; // the site has the text already
}

/** What the member left unsent in this place, for its editor to begin with. */
export function useUnsentText(place: string, { isSending, hasArrived, isDone }: Request): string | undefined {
  const left = useLeftText(place, hasArrived);
  useKeptText(place, { wasOnItsWay: isSending }, isDone);
  return left?.text;
}
