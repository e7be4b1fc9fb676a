/*
 * Checks when a text left behind is dropped because it has arrived, and that reopening its page
 * doesn't damage it.
 */
import { createElement } from 'react';

import { tellArrival } from '@/store/sending/arrivals';
import type { RootState } from '@/store/state';
import { renderInApp } from '@/testing/renderInApp';

import { createKeptText } from './keptText';
import { useRichText, withRichText } from './richText';

const state = { config: {}, auth: {} } as RootState;
const kept = createKeptText<object>('test');

// Words are compared with words. An empty text counts as a photo alone: any arrival with files
// settles it, as does one without words, but "Thanks." without files leaves it waiting.
test.each([
  { left: '<p>Oil.</p>', arrived: 'Oil.', files: [], isKept: false },
  { left: '<p>Oil.</p>', arrived: 'Thanks.', files: [5], isKept: true },
  { left: '', arrived: 'Thanks.', files: [], isKept: true },
  { left: '', arrived: '', files: [], isKept: false },
  { left: '', arrived: '@ben', files: [5], isKept: false },
])('"$left" waits after "$arrived" with files $files: $isKept', ({ left, arrived, files, isKept }) => {
  const place = kept.draftAt(state, 'topic');
  // Only what was on its way is compared with arrivals.
  place.keep({ text: left, wasOnItsWay: true });
  tellArrival(arrived, files);
  expect(place.read() !== undefined).toBe(isKept);
});

test('what was left stays whole on the phone while its page opens again', () => {
  // Each call makes the kind anew under one name, as a restart would.
  const start = () => createKeptText<{ title: string }>('letters');
  const { useLeftText, useKeptText } = start();
  const { store } = renderInApp(null);
  const read = () => start().draftAt(store.getState(), 'letter').read();
  const left = { title: 'Regatta', text: '<p>Bring oars.</p>', wasOnItsWay: false };
  start().draftAt(store.getState(), 'letter').keep(left);
  const Keeper = () => {
    useKeptText('letter', { title: 'Regatta', wasOnItsWay: false });
    return null;
  };
  const Editor = ({ html }: { html?: string }) => {
    useRichText(html);
    return null;
  };
  // Keeper comes first, so its effects run before those of the editor that brings the text; the
  // kept words must survive that moment.
  const Page = withRichText(() => [
    createElement(Keeper, { key: 'keeper' }),
    createElement(Editor, { key: 'editor', html: useLeftText('letter')?.text }),
  ]);
  renderInApp(createElement(Page));
  expect(read()).toEqual(left);
});
