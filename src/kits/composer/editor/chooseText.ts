import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';

import type { Unsent } from './keptText';
import { areSame, beginningOf } from './sameText';

export interface Draft {
  read(): Unsent | undefined;
  keep(draft: Unsent): void;
  forget(): void;
}

/**
 * A correction that was begun here and never sent may be older than what the member's other device, or a moderator, has
 * saved since. Sent as it is, it would take that back: so the member chooses before the form opens. `newest`: what the site
 * has, as the editor gets it.
 */
export function chooseText(draft: Draft, newest: string): Promise<void> {
  const mine = draft.read();
  const { begunOn } = mine ?? {};
  if (!mine || begunOn === undefined || areSame(begunOn, newest) || areSame(mine.text, newest))
    return Promise.resolve();
  return new Promise(resolve => {
    const goOnWith = (text: string) => () => {
      draft.keep({ ...mine, text, begunOn: newest });
      resolve();
    };
    const takeNewest = () => {
      draft.forget();
      resolve();
    };
    dialogs.alert(t('activities:newerTitle'), t('activities:newerMessage', { text: beginningOf(newest) }), [
      { text: t('activities:newerTake'), onPress: takeNewest },
      { text: t('activities:newerKeepMine'), onPress: goOnWith(mine.text) },
      { text: t('activities:newerKeepBoth'), onPress: goOnWith(newest + mine.text) },
    ]);
  });
}
