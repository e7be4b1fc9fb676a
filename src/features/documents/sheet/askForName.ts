/*
 * Asks for a name in a prompt, over and over, until the answer is valid, unchanged or cancelled.
 */
import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';

import { isValidFilename, withoutEnding } from '../names';

const tellOfRefusal = () =>
  new Promise<void>(resolve => {
    // Only the button settles the promise, so the alert must not be dismissable in another way:
    // the loop would wait forever.
    dialogs.alert(
      t('documents:invalidFilename'),
      t('documents:invalidFilenameMessage'),
      [{ text: t('common:ok'), onPress: resolve }],
      { cancelable: false },
    );
  });

/** A new name without its ending; nothing when the member leaves it as it is. Refused ones can be mended. */
export async function askForName(title: string, extension?: string): Promise<string | undefined> {
  let name = title;
  for (;;) {
    const ending = extension ? `.${extension}` : undefined;
    const question = { title: t('documents:renameText'), initial: name, ending };
    const typed = await dialogs.prompt({ ...question, ok: t('common:ok'), cancel: t('common:cancel') });
    if (typed === null || typed === title) return undefined;
    const answer = withoutEnding(typed, extension);
    // Compared again without the ending: for "plan" with "pdf", typing "plan.pdf" changes nothing
    // once the ending is off.
    if (answer === title) return undefined;
    if (answer && isValidFilename(answer)) return answer;
    // The next prompt starts from the refused text. An empty answer is asked for again without an
    // alert.
    name = answer;
    if (answer) await tellOfRefusal();
  }
}
