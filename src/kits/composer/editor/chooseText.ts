import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { baseOf } from '@/store/ownCorrections';
import type { RootState } from '@/store/state';

import { putTogether } from './html';
import type { Unsent } from './keptText';
import { areSame, beginningOf } from './sameText';

/** What several people may change, as its form begins with it. */
export interface Wording {
  text: string;
  title?: string;
}

type Left = Unsent & {
  title?: string; // if the member has changed it
  titledOn?: string; // the site's, at that time
};

export interface Draft {
  read(): Left | undefined;
  keep(draft: Left): void;
  forget(): void;
}

/** `begunOn` has been replaced since, and not by what is written here. */
export const isOvertaken = (mine?: string, begunOn?: string, newest?: string): boolean =>
  mine !== undefined &&
  begunOn !== undefined &&
  newest !== undefined &&
  !areSame(begunOn, newest) &&
  !areSame(mine, newest);

const ask = <T>(title: TextKey, newest: string, answers: readonly (readonly [TextKey, T])[]) =>
  new Promise<T>(resolve => {
    dialogs.alert(
      t(title),
      t('activities:newerMessage', { text: beginningOf(newest) }),
      answers.map(([label, answer]) => ({ text: t(label), onPress: () => resolve(answer) })),
    );
  });

/** The draft on the newest text; nothing when the member gives it up. */
export async function withText(mine: Left, newest: string): Promise<Left | undefined> {
  if (!isOvertaken(mine.text, mine.begunOn, newest)) return mine;
  if (mine.text === mine.begunOn) return { ...mine, text: newest, begunOn: newest }; // only the rest is changed
  const text = await ask('activities:newerTitle', newest, [
    ['activities:newerTake', undefined],
    ['activities:newerKeepMine', mine.text],
    ['activities:newerKeepBoth', putTogether(newest, mine.text)],
  ]);
  return text === undefined ? undefined : { ...mine, text, begunOn: newest };
}

async function withTitle(mine: Left, newest = ''): Promise<Left> {
  if (!isOvertaken(mine.title, mine.titledOn, newest)) return mine;
  const title = await ask('activities:newerHeading', newest, [
    ['activities:newerTake', undefined],
    ['activities:newerKeepMine', mine.title],
  ]);
  return { ...mine, title, titledOn: newest };
}

/**
 * A correction that was begun here and never sent may be older than what the member's other device, or a moderator, has
 * saved since. Sent as it is, it would take that back: so the member chooses before the form opens. `newest`: what the site
 * has.
 */
export async function chooseText(draft: Draft, newest: Wording, state: RootState): Promise<void> {
  const left = draft.read();
  if (!left) return;
  const begunOn = baseOf(state, left.begunOn, newest.text);
  const titledOn = baseOf(state, left.titledOn, newest.title);
  const isOwn = begunOn !== left.begunOn || titledOn !== left.titledOn; // the site has what was sent from here
  const mine = await withText(isOwn ? { ...left, begunOn, titledOn } : left, newest.text);
  const chosen = mine && (await withTitle(mine, newest.title));
  if (!chosen) draft.forget();
  else if (chosen !== left) draft.keep(chosen);
}
