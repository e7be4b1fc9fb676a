/*
 * Builds stores through configureStore, and loads the tables of reducers and epics under different
 * build flags. Custom code reaches the store through the shared reduxApi, so a test fills its
 * fields before it calls create(). Failures in that code are provoked to see that the action still
 * gets through and the other slices still change.
 */
import type { Middleware } from 'redux';

import type * as Features from '@/config/features';
import { getExternalCodeSetup } from '@/hooks/registry';

import { configureStore, createSimpleStore } from './configureStore';
import type { Dependencies } from './epic';
import type * as EpicMap from './epicMap';
import { catchErrorReducerWrapper } from './errorContainment';
import type * as ReducerMap from './reducerMap';

const dependencies = {} as Dependencies;
const { reduxApi } = getExternalCodeSetup();
const create = (initialState: object = {}) => {
  const store = configureStore(initialState, getExternalCodeSetup(), dependencies);
  return {
    ...store,
    stateOf: (slice: string) => (store.getState() as unknown as Record<string, unknown>)[slice],
  };
};

test('slices that customers add; unknown ones vanish', () => {
  const seen: unknown[] = [];
  reduxApi.storeCreateListeners = [store => seen.push(store), store => seen.push(store)];
  reduxApi.newReducers = { tides: (state = 'low') => state };
  const { stateOf } = create({ tides: 'high', harbour: 1 });
  // 'high' was given with the store and beats the reducer's default 'low'; harbour has no reducer,
  // so its value is dropped.
  expect([stateOf('tides'), stateOf('harbour')]).toEqual(['high', undefined]);
  expect(createSimpleStore({}).getState()).not.toHaveProperty('tides');
  expect(seen).toHaveLength(2);
  expect(seen[0]).toBe(seen[1]);
  reduxApi.storeCreateListeners = [];
});

test('an exception costs its action, and the first of all is reported', () => {
  jest.useFakeTimers();
  const store = create();
  store.subscribe(() => {
    throw new RangeError('boom');
  });
  expect(store.dispatch({ type: 'FINE' })).toBeUndefined();
  const reduce = catchErrorReducerWrapper<string>(() => {
    throw new Error('never heard of');
  });
  expect(reduce('high', { type: 'FINE' })).toBe('high');
  // The report is thrown from a timer, apart from the dispatch, so it shows only when the timers
  // are run. Two exceptions went before, but just the first, from the subscriber, is reported; the
  // count of 0 below shows that no second timer waits.
  expect(() => jest.runOnlyPendingTimers()).toThrow(new Error('RangeError: boom'));
  expect(jest.getTimerCount()).toBe(0);
  jest.useRealTimers();
});

test('what customers add to the store costs nothing else when it fails, and is told of once', () => {
  const logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const count = (state: unknown = 0) => Number(state) + 1;
  reduxApi.newReducers = {
    tides(state = 0, { type }) {
      if (type === 'BROKEN') throw new RangeError('boom');
      return count(state);
    },
    waves: count,
  };
  reduxApi.reducerWrappers = {
    user: reduce => (state, action) => (action.type === 'BROKEN' ? undefined : reduce(state, action)),
  };
  const failing =
    (isLate: boolean): Middleware =>
    () =>
    next =>
    action => {
      if (isLate) next(action);
      throw new Error('never heard of');
    };
  reduxApi.newMiddlewares = [failing(false), failing(true), () => undefined as never];
  const { stateOf, dispatch } = create();
  const [tides, waves, user] = ['tides', 'waves', 'user'].map(stateOf);
  for (const _again of [1, 2]) expect(dispatch({ type: 'BROKEN' })).toEqual({ type: 'BROKEN' });
  // waves counts each of the two dispatches once, hence + 2. The late middleware has already
  // called next when it throws, so passing the action on again would count it twice.
  expect([stateOf('tides'), stateOf('waves')]).toEqual([tides, Number(waves) + 2]);
  expect(stateOf('user')).toBe(user);
  // One message for each culprit over both dispatches: the tides reducer, the user wrapper, the
  // two throwing middlewares and the one that returns undefined.
  expect(logged).toHaveBeenCalledTimes(5);
  reduxApi.newMiddlewares = [];
  reduxApi.reducerWrappers = {};
  logged.mockRestore();
});

describe('the tables of slices and side effects', () => {
  /** As they are in an app of these flags, which settle with the first store. */
  function tables({ platform = false, learnDash = false, tutor = false, memberPress = false }) {
    // The order matters: modules are forgotten, the build record is replaced and the flags are set
    // before the tables are loaded. The imports of these modules at the top bring in types alone,
    // which loads nothing.
    jest.resetModules();
    jest.doMock('build-record', () => ({ app_type: 'live', is_platform_enabled: platform }));
    const { FeatureManager } = jest.requireActual<typeof Features>('@/config/features');
    void FeatureManager.setIsLearnDashEnabled(learnDash);
    void FeatureManager.setIsTutorLMSEnabled(tutor);
    void FeatureManager.setIsMemberPressEnabled(memberPress);
    return {
      ...jest.requireActual<typeof ReducerMap>('./reducerMap'),
      ...jest.requireActual<typeof EpicMap>('./epicMap'),
    };
  }

  const someSlices = ['auth', 'forums', 'courses', 'tutorLMS'];
  const someEpics = ['changeSite', 'bulkResources', 'coursesDetails', 'loadTutorSettings', 'loadMpSettings'];
  // forums is there without the platform flag, while the bulkResources epic needs it. The expected
  // names follow the order of someSlices and someEpics, which are what gets filtered.
  test.each([
    [{}, ['auth', 'forums'], ['changeSite']],
    [{ platform: true }, ['auth', 'forums'], ['changeSite', 'bulkResources']],
    [{ learnDash: true }, ['auth', 'forums', 'courses'], ['changeSite', 'coursesDetails']],
    [{ platform: true, learnDash: true, tutor: true, memberPress: true }, someSlices, someEpics],
  ])('hold what a build with %j needs', (flags, slices, epics) => {
    const { defaultReducers, defaultEpics } = tables(flags);
    expect(someSlices.filter(name => name in defaultReducers())).toEqual(slices);
    expect(someEpics.filter(name => name in defaultEpics())).toEqual(epics);
  });

  test('take no entry that comes too late, twice or under a wrong name', () => {
    const { defaultReducers, registerReducers, registerEpics, silentEpic } = tables({});
    const members = (state = {}) => state;
    registerReducers({ members });
    expect(() => registerReducers({ members })).toThrow('Two features register a reducer of "members".');
    expect(() => registerEpics({ loadMember: silentEpic })).toThrow(
      'No epic "loadMember" in store/epicKeys.ts.',
    );
    // Asking for the reducers closes the table: after this even groups, a slice that sliceKeys.ts
    // knows, is refused.
    expect(defaultReducers().members?.({ all: 1 }, { type: 'NOTHING' })).toEqual({ all: 1 });
    expect(() => registerReducers({ groups: members })).toThrow(
      '"groups" was registered after the store was made',
    );
  });

  test.each(['LOGOUT_SUCCESS', 'VIEW_AS_SWITCH_SUCCESS', 'VIEW_AS_RESTORE_SUCCESS'])(
    'with %s begin anew, but for what the next person goes on with',
    type => {
      const { defaultReducers, registerReducers } = tables({});
      const keep = (state = 'new') => state;
      registerReducers({ members: keep, settings: keep });
      const { members, settings } = defaultReducers();
      // members belongs to one person, so its reducer starts again from its default. settings is
      // marked isShared in sliceKeys.ts and keeps its value.
      expect([members, settings].map(reduce => reduce?.('from before', { type }))).toEqual([
        'new',
        'from before',
      ]);
    },
  );
});
