/*
 * Checks when a lazy epic loads its code and which actions reach it. `start` wires one epic, woken
 * by 'TEA?', to a subject and collects the types it emits; `answer` turns the question mark of a
 * type into an exclamation mark. Loading is asynchronous, so the tests wait with `soon` or
 * `loadLazyEpics` before they look at `heard`.
 */
import { filter, map, Subject } from 'rxjs';

import type { AnyAction } from './actions';
import type { Dependencies, Epic, StoreAccess } from './epic';
import { lazyEpics, loadLazyEpics } from './lazyEpics';

declare module './actions' {
  interface ActionPayloads {
    'TEA?': Record<never, never>;
  }
}

const answer: Epic = actions =>
  actions.pipe(
    filter(({ type }) => type.endsWith('?')),
    map(({ type }) => ({ type: type.replace('?', '!') })),
  );

function start(load: () => Promise<{ answer: Epic }>) {
  const actions = new Subject<AnyAction>();
  const heard: string[] = [];
  const { answer: epic } = lazyEpics(load, { answer: 'TEA?' });
  const work = epic(actions, {} as StoreAccess, {} as Dependencies).subscribe(action =>
    heard.push((action as { type: string }).type),
  );
  return { ask: (type: string) => actions.next({ type }), heard, work };
}
/**
 * The timer fires after the promise callbacks already queued, so the load and the replay that
 * follows it are over by then.
 */
const soon = () => new Promise(resolve => setTimeout(resolve));

test('the first action that concerns it loads the code, and nothing is missed meanwhile', async () => {
  const { ask, heard } = start(async () => ({ answer }));
  // 'MILK?' comes before anything has started the load and is dropped. 'SUGAR?' wakes nothing
  // either, but it comes during the load and is therefore kept.
  for (const type of ['MILK?', 'TEA?', 'SUGAR?']) ask(type);
  expect(heard).toEqual([]);
  await soon();
  expect(heard).toEqual(['TEA!', 'SUGAR!']);
  ask('CAKE?');
  expect(heard).toEqual(['TEA!', 'SUGAR!', 'CAKE!']);
});

test('loaded ahead it answers at once; one that ended never begins', async () => {
  const [kept, ended] = [start(async () => ({ answer })), start(async () => ({ answer }))];
  // Unsubscribing takes its `begin` out of the waiting set, so the load ahead passes it by.
  ended.work.unsubscribe();
  await loadLazyEpics();
  for (const { ask } of [kept, ended]) ask('TEA?');
  expect([kept.heard, ended.heard]).toEqual([['TEA!'], []]);
});

test('after a failed load the next action tries again', async () => {
  const load = jest.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue({ answer });
  const { ask, heard } = start(load);
  ask('TEA?');
  await soon();
  // The failure emptied the kept actions, so the first 'TEA?' stays unanswered and one answer is
  // heard, not two.
  ask('TEA?');
  await soon();
  expect(heard).toEqual(['TEA!']);
});
