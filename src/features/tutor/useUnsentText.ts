import type { Id } from '@/common/records';
import { createKeptText } from '@/kits/composer/editor/keptText';
import type { FilePart } from '@/platform/http/types';

interface AnswerParts {
  begunOn?: string;
  files?: readonly FilePart[]; // chosen
}

const { useLeftText, useKeptText, forgetSent } = createKeptText<AnswerParts>('tutor', {
  lasting: ({ files }) => ({ files }),
});

/** For answers, which know the site's own that they were begun on, and have files. */
export { useKeptText as useKeptAnswer, useLeftText as useLeftAnswer };

/** For what arrives after the member has left its place. */
export const forgetSentText = forgetSent;

export const answerPlace = (assignmentId: Id) => `assignment ${assignmentId}`;

/** What the member left unsent in this place, for its editor to begin with. */
export function useUnsentText(place: string, isSending: boolean) {
  const left = useLeftText(place);
  useKeptText(place, { wasOnItsWay: isSending });
  return left;
}
