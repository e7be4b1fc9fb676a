/*
 * Runs side effects in real stores and compares the order of the actions that come out.
 * `storeWith` puts the given epics in place of the app's own and records the type of each action
 * that reaches the reducers; `request` makes a promise that a test settles by hand. The groups
 * cover the order among epics, failures and restarts, the end of a store, and requests that are
 * overtaken, cancelled or left behind by a session.
 */
import { EMPTY, exhaustMap, filter, ignoreElements, interval, map, of, takeUntil, tap } from 'rxjs';

import type { Cancelable } from '@/api/cancelable';
import { getExternalCodeSetup } from '@/hooks/registry';

import type { AnyAction } from './actions';
import { configureStore } from './configureStore';
import { asObservable, createEpic } from './createEpic';
import type { Dependencies, Epic } from './epic';
import type * as EpicMap from './epicMap';
import { setGlobalStore } from './rebuild';

const dependencies = { getApi: () => ({}) } as unknown as Dependencies;
const ofType = (type: string) => filter((action: AnyAction) => action.type === type);

/**
 * Jest lifts the mock above the imports and lets its factory use outer variables only if their
 * names begin with `mock`. The value is read when `defaultEpics` is called, so `storeWith` has to
 * assign it before it makes the store.
 */
let mockEpics: Record<string, Epic> = {};
jest.mock('./epicMap', () => ({
  ...jest.requireActual<typeof EpicMap>('./epicMap'),
  defaultEpics: () => mockEpics,
}));

/** A store with these side effects only, and all that has happened in it. */
function storeWith(epics: Record<string, Epic>) {
  const seen: string[] = [];
  const { reduxApi } = getExternalCodeSetup();
  mockEpics = epics;
  reduxApi.newReducers = {
    // Pushes into the outer array and returns the same reference, so the `seen` handed to the test
    // keeps growing. Redux's own actions, whose types begin with `@@`, are left out.
    seen: (state = seen, { type }) => {
      if (!type.startsWith('@@')) seen.push(type);
      return state;
    },
  };
  const store = configureStore({}, getExternalCodeSetup(), dependencies);
  return { store, seen, send: (type: string, fields?: object) => store.dispatch({ type, ...fields }) };
}

/** A request that the test answers by hand. */
function request<T>() {
  let answer: { resolve(value: T): void; reject(error: unknown): void } | undefined;
  const promise = new Promise<T>((resolve, reject) => {
    answer = { resolve, reject };
  });
  const cancel = jest.fn();
  // The executor of a promise runs synchronously, so `answer` is set by the time it is spread
  // here.
  return { cancelable: { promise, cancel } as unknown as Cancelable<T>, cancel, ...answer! };
}
/**
 * A timer runs after the promise callbacks that are already queued, and those they queue in turn,
 * so answers have been dispatched when this resolves. It needs real timers.
 */
const settled = () => new Promise(resolve => setTimeout(resolve, 0));

test('what a side effect emits is handled by all before the next one sees the first action', () => {
  const log: string[] = [];
  const note = (name: string) =>
    tap((action: AnyAction) => {
      log.push(`${name} ${action.type}`);
    });
  const { send } = storeWith({
    first: actions =>
      actions.pipe(
        note('first'),
        ofType('A'),
        map(() => ({ type: 'B' })),
      ),
    second: actions => actions.pipe(note('second'), ignoreElements()),
  });
  send('A');
  // B is dispatched while `first` is still handling A. That inner dispatch reaches both epics
  // before the loop of the outer one gets to `second`, which therefore sees B before A.
  expect(log).toEqual(['first A', 'first B', 'second B', 'second A']);
});

describe('a side effect that fails', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test('is reported and starts anew; the others never notice', () => {
    const { send, seen } = storeWith({
      broken: actions =>
        actions.pipe(
          ofType('A'),
          map(({ isBad }) => {
            if (isBad) throw new Error('boom');
            return { type: 'B' };
          }),
        ),
      sound: actions =>
        actions.pipe(
          ofType('A'),
          map(() => ({ type: 'C' })),
        ),
    });
    send('A', { isBad: true });
    send('A');
    // The bad A yields only C, from `sound`. The next A yields B as well, which shows that
    // `broken` was subscribed anew.
    expect(seen).toEqual(['A', 'C', 'A', 'B', 'C']);
    // The error is thrown from a timer, not from `send`, so it surfaces only when the fake timers
    // run.
    expect(() => jest.runOnlyPendingTimers()).toThrow('boom');
  });

  test('without having been given anything is not tried for ever', () => {
    const start = jest.fn();
    storeWith({
      forgetful: () => {
        start();
        return undefined as unknown as ReturnType<Epic>;
      },
    });
    expect(() => jest.runOnlyPendingTimers()).toThrow('The epic "forgetful" returned no stream of actions.');
    // The first failure is followed by one restart. That fails too, with no action handled in
    // between, so there is no third attempt.
    expect(start).toHaveBeenCalledTimes(2);
  });

  test('and is a customer’s is told of once; the app’s own takes over from its wrapper', () => {
    const logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
    const { reduxApi } = getExternalCodeSetup();
    const answering =
      (type: string): Epic =>
      actions =>
        actions.pipe(
          ofType('A'),
          map(({ isBad }) => {
            if (isBad) throw new Error('boom');
            return { type };
          }),
        );
    // The setup is one shared object: what is set here is what `storeWith` reads again when it
    // makes the store.
    reduxApi.newEpics = { theirs: answering('THEIRS'), mute: () => undefined as never };
    reduxApi.epicWrappers = { own: () => answering('WRAPPED'), other: () => () => undefined as never };
    const { store, send, seen } = storeWith({
      own: actions =>
        actions.pipe(
          ofType('A'),
          map(() => ({ type: 'OWN' })),
        ),
      other: actions =>
        actions.pipe(
          ofType('A'),
          map(() => ({ type: 'OTHER' })),
        ),
    });
    store.dispatch(() => undefined); // no action: `type` can be read of all that they are given
    send('A');
    send('A', { isBad: true });
    send('A', { isBad: true });
    send('A');
    // By action: the first A is answered by the wrapper, by `other` itself, whose wrapper gave no
    // stream, and by `theirs`. The second makes the wrapper of `own` and `theirs` throw, leaving
    // OTHER. From the third on `own` answers itself, and `theirs` is back for the fourth, which
    // isn't bad.
    expect(seen.join(' ')).toBe('A WRAPPED OTHER THEIRS A OTHER A OWN OTHER A OWN OTHER THEIRS');
    // One each for `theirs`, `mute` and the two wrappers, although `theirs` throws twice. No timer
    // is pending either, as these errors aren't reported a second time as uncaught ones.
    expect(logged).toHaveBeenCalledTimes(4);
    expect(jest.getTimerCount()).toBe(0);
    // Later tests get the same setup, so the additions have to be taken out again.
    Object.assign(reduxApi, { newEpics: {}, epicWrappers: {} });
    logged.mockRestore();
  });

  test('ends with its store', () => {
    const { store, seen, send } = storeWith({
      clock: () => interval(1000).pipe(map(() => ({ type: 'TICK' }))),
    });
    setGlobalStore(store);
    jest.advanceTimersByTime(1000);
    setGlobalStore(null);
    jest.advanceTimersByTime(5000);
    send('LATE');
    // One tick falls into the first second. After the store is dropped neither the five further
    // seconds nor LATE leave a trace, since a closed store no longer passes actions to its
    // reducers.
    expect(seen).toEqual(['TICK']);
  });
});

describe('a request', () => {
  type Answer = { title: string };

  // `endsWith` is the type of action that closes the epic's output; `newestOf` gives the key under
  // which a newer request replaces an older one.
  function setUp(endsWith?: string, newestOf?: (action: AnyAction) => unknown) {
    const requests: ReturnType<typeof request<Answer>>[] = [];
    const load = createEpic<AnyAction, Answer>({
      trigger: ({ type }: AnyAction) => type === 'LOAD',
      loadingActionBuilder: () => ({ type: 'LOADING' }),
      requestPromiseBuilder() {
        const next = request<Answer>();
        requests.push(next);
        return next.cancelable;
      },
      successActionBuilder: ({ id }, { title }) => ({ type: `${id}: ${title.trim()}` }),
      errorActionBuilder: (error, _state, { id }) => ({ type: `${id}: ${(error as Error).name}` }),
      newestOf,
      // EMPTY completes without a value, and `takeUntil` reacts to values only, so without
      // `endsWith` the output stays open.
      afterModifications: (output, actions) =>
        output.pipe(takeUntil(endsWith ? actions.pipe(ofType(endsWith)) : EMPTY)),
    });
    return { ...storeWith({ load }), requests };
  }

  test('side by side with others: each gives its own outcome as it comes', async () => {
    const { send, seen, requests } = setUp();
    for (const id of [1, 2, 3]) send('LOAD', { id });
    requests[2]?.resolve({ title: 'Harbour' });
    requests[0]?.reject(new RangeError());
    // The title is undefined, so `trim` throws a TypeError inside the success builder, and the
    // error builder turns that into the outcome.
    requests[1]?.resolve({} as Answer); // A success that can't be read is a failure.
    await settled();
    expect(seen.filter(type => !type.startsWith('LOAD'))).toEqual([
      '3: Harbour',
      '1: RangeError',
      '2: TypeError',
    ]);
    expect(seen.slice(0, 2)).toEqual(['LOAD', 'LOADING']);
  });

  test('gives way to a newer one for the same thing, not for another', async () => {
    const { send, seen, requests } = setUp(undefined, ({ list }) => list);
    send('LOAD', { id: 1, list: 'all' });
    send('LOAD', { id: 2, list: 'mine' });
    send('LOAD', { id: 3, list: 'all' });
    for (const { resolve } of requests) resolve({ title: 'Harbour' });
    await settled();
    expect(seen.filter(type => !type.startsWith('LOAD'))).toEqual(['2: Harbour', '3: Harbour']);
    // The third request shares the key `all` with the first, which is cancelled once, and its late
    // answer is dropped. The one for `mine` is left alone.
    expect(requests.map(({ cancel }) => cancel.mock.calls.length)).toEqual([1, 0, 0]);
  });

  test.each([
    ['that ends with the sign-out is cancelled', 'LOGOUT_SUCCESS', 1],
    ['that doesn’t runs on, for nobody', undefined, 0],
  ])('%s', async (_what, endsWith, cancelled) => {
    const { send, seen, requests } = setUp(endsWith);
    send('LOAD', { id: 1 });
    send('LOGOUT_SUCCESS');
    await settled();
    requests[0]?.resolve({ title: 'Harbour' });
    await settled();
    expect(requests[0]?.cancel).toHaveBeenCalledTimes(cancelled);
    // Either way the answer that arrives after the sign-out is not dispatched; the two cases
    // differ only in whether the request itself was cancelled.
    expect(seen).toEqual(['LOAD', 'LOADING', 'LOGOUT_SUCCESS']);
  });

  test('of a former session doesn’t hold up those of the next', async () => {
    const { send, seen } = storeWith({
      oneAtATime: actions =>
        actions.pipe(
          ofType('LOAD'),
          exhaustMap(({ id }) =>
            id === 1 ? asObservable(request<AnyAction>().cancelable) : of({ type: 'LOADED' }),
          ),
        ),
    });
    send('LOAD', { id: 1 });
    send('VIEW_AS_SWITCH_SUCCESS');
    await settled();
    send('LOAD', { id: 2 });
    expect(seen.at(-1)).toBe('LOADED');
  });
});
