import type { Cancelable } from '@/api/cancelable';
import { ofThisSession, onSessionEnd } from '@/api/session';
import { isRefusal } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { areSame, beginningOf } from '@/kits/composer/editor/sameText';
import { getNavigationService } from '@/navigation/service';
import { dialogs } from '@/platform/dialogs';
import type { ActivityRecord } from '@/records/activity';
import { isSamePlace, type Made, madeBy } from '@/store/sending/matching';
import { noteSeen } from '@/store/sending/seen';
import type { RootState } from '@/store/state';

import type { ById } from '../cache/changes';

interface Try {
  state: RootState;
  place: unknown;
  text: string;
  known: ById; // posts that were there before
  look(): Cancelable<readonly Made<ActivityRecord>[]>;
}

interface UnclearTry extends Try {
  begun: number; // ms since 1970
}

let unclear: readonly UnclearTry[] = [];

const isSameTry = (one: Try, other: Try) =>
  isSamePlace(one.place, other.place) && areSame(one.text, other.text);

async function tellOfFirst(lost: UnclearTry, sent: ActivityRecord) {
  const made = await ofThisSession(lost.look().promise);
  const isNew = ({ id }: ActivityRecord) => id !== sent.id && !lost.known.has(String(id));
  const first = madeBy(lost, lost.begun, made).find(
    ({ record, text = '' }) => isNew(record) && areSame(text, lost.text),
  )?.record;
  if (!first) return;
  const seen = made.map(({ text = '', ...each }) => ({ ...each, text }));
  noteSeen({ state: lost.state, kind: 'post' }, seen); // the same once more is another one from now on
  const beginning = beginningOf(first.content?.rendered || first.post_title || '');
  dialogs.alert(t('sending:firstArrivedTitle'), t('sending:firstArrivedMessage', { text: beginning }), [
    { text: t('common:ok'), style: 'cancel' },
    {
      text: t('common:open'),
      onPress: () =>
        getNavigationService().navigate({ name: 'ActivitySingleScreen', params: { id: first.id } }),
    },
  ]);
}

/**
 * Tells the member when an earlier post, whose answer got lost, has arrived after all: they have tried again, perhaps with
 * other words or in another group, and want one of the two. It is looked for once the second has arrived. They delete it
 * themselves, as both may share their photos.
 */
export function withFirstTry(own: Try, request: Cancelable<ActivityRecord>) {
  const begun = Date.now();
  return request.then(
    sent => {
      const tries = unclear.filter(each => !isSameTry(each, own)); // else it is the one that was found
      unclear = [];
      for (const each of tries)
        void tellOfFirst(each, sent).catch(() => {
          unclear = [...unclear, each]; // the next post looks again
        });
      return sent;
    },
    (error: unknown) => {
      if (!isRefusal(error) && !unclear.some(each => isSameTry(each, own))) {
        unclear = [...unclear, { ...own, begun }];
        onSessionEnd(() => {
          unclear = [];
        });
      }
      throw error;
    },
  );
}
