import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import { readHookTable } from '@/testing/hookTable';

import type * as Registry from './registry';

type Api = Record<string, unknown>;
type Setter = (...args: unknown[]) => unknown;

/** What a default that is a function makes of its arguments. */
const answers: Record<string, (api: Api, field: string) => void> = {
  'first argument': (api, field) => expect((api[field] as Setter)('one', 'two')).toBe('one'),
  'second argument': (api, field) => expect((api[field] as Setter)('one', 'two')).toBe('two'),
  'its own field': (api, field) => expect((api[field] as Setter)({ [field]: 12 })).toBe(12),
  'routes and options': (api, field) =>
    expect((api[field] as Setter)('one', 'two')).toEqual({ routes: 'one', options: 'two' }),
};

function checkDefault(api: Api, field: string, fallback: string) {
  const answer = answers[fallback];
  if (answer) answer(api, field);
  else if (fallback === 'absent') expect(api[field]).toBeUndefined();
  else if (fallback === 'gives nothing') expect((api[field] as Setter)({})).toBeUndefined();
  else if (fallback.startsWith('gives '))
    expect((api[field] as Setter)({})).toEqual(JSON.parse(fallback.slice(6)));
  else expect(api[field]).toEqual(JSON.parse(fallback));
}

const answer = { of: 'a customer' };
const one = () => answer;
const two = () => 'two';

type Check = (api: Api, field: string, set: Setter) => void;
const effects: Record<string, Check> = {
  stores(api, field, set) {
    const own = api[field];
    expect(set(one)).toBeUndefined();
    if (typeof own === 'function') expect((api[field] as Setter)({})).toBe(answer);
    else expect(api[field]).toBe(one);
  },
  'stores, returned'(api, field, set) {
    const own = api[field];
    expect(set(one)).toBe(one);
    if (typeof own === 'function') expect((api[field] as Setter)({})).toBe(answer);
    else expect(api[field]).toBe(one);
  },
  'turns on'(api, field, set) {
    expect(set()).toBeUndefined();
    expect(api[field]).toBe(true);
  },
  'turns off'(api, field, set) {
    expect(set()).toBeUndefined();
    expect(api[field]).toBe(false);
  },
  'turns on, returned'(api, field, set) {
    api[field] = false;
    expect([set(), api[field]]).toEqual([true, true]);
  },
  'turns off, returned'(api, field, set) {
    expect([set(), api[field]]).toEqual([false, false]);
  },
  'stores by name'(api, field, set) {
    set('a', one);
    set('b', one);
    set('a', two);
    expect(api[field]).toEqual({ a: two, b: one });
  },
  'stores a style by name'(api, field, set) {
    set('title', { opacity: 1 });
    set('title', { opacity: 0 }, true);
    expect(api[field]).toEqual({ title: { style: { opacity: 0 }, replace: true } });
  },
  'stores its style'(api, field, set) {
    set('light-content');
    expect(api[field]).toEqual({ style: 'light-content' });
  },
  merges(api, field, set) {
    set({ a: 1, b: 1 });
    set({ b: 2 });
    expect(api[field]).toEqual({ a: 1, b: 2 });
  },
  'merges, returned'(api, field, set) {
    const before = api[field] as object;
    expect(set({ a: 1 })).toEqual({ ...before, a: 1 });
    expect(api[field]).toEqual({ ...before, a: 1 });
  },
  appends(api, field, set) {
    set(one);
    set(two);
    expect(api[field]).toEqual([one, two]);
  },
  'appends, removable'(api, field, set) {
    const remove = set(one) as () => void;
    set(two);
    set(one);
    remove();
    expect(api[field]).toEqual([two, one]);
    remove();
    remove();
    expect(api[field]).toEqual([two]);
  },
  'appends a route'(api, field, set) {
    set('groups', 'MyGroups', one, 'Main');
    expect(api[field]).toEqual([
      { id: 'groups', routeName: 'MyGroups', component: one, parentNavigator: 'Main' },
    ]);
  },
};

const regularSetter = (field: string) => `set${field.charAt(0).toUpperCase()}${field.slice(1)}`;

/** A registry of its own, made with this code of the customer's. */
function start(applyCustomCode: (app: Registry.ExternalCodeSetup) => void = () => {}) {
  const alert = jest.fn();
  let module: typeof Registry | undefined;
  jest.isolateModules(() => {
    jest.doMock('custom/applyCustomCode', () => ({ applyCustomCode }));
    jest.doMock('@/platform/dialogs', () => ({ dialogs: { alert } }));
    module = jest.requireActual<typeof Registry>('./registry');
  });
  return { ...(module as typeof Registry), alert };
}

describe('hooks', () => {
  const table = readHookTable();
  const registry = start().getExternalCodeSetup();
  const withoutEffect = ['addHomeScreenWidget', 'setShowIosBottomTabsLabels'];

  test('the table names every part of the registry', () => {
    expect([...table.map(([api]) => api), 'tranlsationApi', 'appVersion'].sort()).toEqual(
      Object.keys(registry).sort(),
    );
    expect(registry.tranlsationApi).toBe(registry.translationApi);
  });

  test.each(table)('%s: defaults and setters', (name, rows) => {
    const api = registry[name as keyof Registry.ExternalCodeSetup] as unknown as Api;
    const known = new Set(withoutEffect);
    for (const { fallback, setter, fields } of rows)
      for (const field of fields) {
        checkDefault(api, field, fallback);
        known.add(field).add(setter || regularSetter(field));
      }
    expect(Object.keys(api).filter(key => !known.has(key))).toEqual([]);
    for (const { setter, effect, fields } of rows)
      for (const field of fields)
        if (setter !== 'no')
          (effects[effect] as Check)(api, field, api[setter || regularSetter(field)] as Setter);
  });
});

/** Kept for customers' code of earlier versions: set, they change nothing. */
const unread = {
  activitiesScreenApi: 'ActivityLikeComponent ActivityListHeaderComponent',
  addTopicScreenHooksApi: 'isMediaHidden',
  appInitialisationApi: 'enableReportSandbox splashScreenToastText',
  authApi: 'defaultSubsiteFilter',
  blockScreenHooksApi: 'headerRightRenderer headerStyle renderHeaderTitle',
  configApi: 'appName',
  courseSingleApi: 'CourseDescriptionReadMoreComponent showLessonsCount showQuizzesCount',
  forumsHooksApi: 'defaultFilter forumToViewModelFilter',
  groupsListHooksApi: 'filterProps groupActivitySubFilter',
  lessonSingleScreenApi: 'topicNavigationFilter',
  membersListHooksApi: 'shouldHideFilterComponent',
  modalApi: 'modalStyle',
  navigationApi:
    'composeHooks defaultStackNavigatorConfig filterMultisiteDrawerSettings iosBottomTabsIconRenderer',
  newReplyScreenHooksApi: 'isMediaHidden',
  notificationsScreenApi: 'NotificationItemMoreButton NotificationsMoreButtonWrapperComponent',
  pageScreenHooksApi: 'usePageModeTemplateHeader useWebKit',
  profileScreenHooksApi: 'activityFiltersSubFilter baseCover headerBgSource',
  progressWidgetApi: 'afterListRenderer',
  quizAnswersApi: 'matrixItemOnDragEndCallback',
  screenHooksApi: 'assetFilter musicController',
  settingsScreenApi: 'SettingsTopComponent',
  socialGroupSingleApi:
    'GroupHeaderAvatar HeaderRightComponent TabArrowComponent TabIcon TabTitleComponent privateGroupTabIgnoreFilter',
  trackPlayerApi:
    'componentDidMount componentWillUnmount musicControllerMiniRenderer musicControllerRenderer',
  translationApi: 'customTranslations translationsFilter',
};

/** Hooks that some files read under another name. */
const otherNames = new Map([
  ['cssApi', 'getCustomerLook'],
  ['quizReviewApi', 'ChoiceHooks'],
]);

/** The app's files, but for those that only declare hooks. */
function readSources(): string[] {
  const src = join(__dirname, '..');
  return readdirSync(src, { recursive: true, encoding: 'utf8' })
    .filter(
      file =>
        /\.tsx?$/.test(file) && !/\.test\.|^(hooks.(apis|shared|registry)|testing|app.workshop)\b/.test(file),
    )
    .map(file => readFileSync(join(src, file), 'utf8'));
}

/** Shared components read the hooks whose name they are handed. */
const handed = /(getHookApiByName\(|\[)(props\.)?(hookApi|caller)\b/;

test('the app reads every hook that it offers', () => {
  const sources = readSources();
  const found = readHookTable().map(([api, rows]) => {
    const isHanded = sources.some(source => source.includes(`'${api}'`) || source.includes(`"${api}"`));
    const readers = sources.filter(
      source =>
        source.includes(api) ||
        source.includes(otherNames.get(api) ?? api) ||
        (isHanded && handed.test(source)),
    );
    const words = new Set(readers.join('\n').match(/\w+/g));
    const missing = rows.flatMap(({ fields }) => fields).filter(field => !words.has(field));
    return [api, missing.sort().join(' ')];
  });
  expect(Object.fromEntries(found.filter(([, missing]) => missing))).toEqual(unread);
});

const fail = () => {
  throw new Error('No such tab');
};

describe("a customer's code", () => {
  test('runs once, and finds the registry that it is setting up', () => {
    let inner: Registry.ExternalCodeSetup | undefined;
    const run = jest.fn((app: Registry.ExternalCodeSetup) => {
      app.configApi.setAppName('Ours');
      inner = hooks.getExternalCodeSetup();
    });
    const hooks = start(run);
    const registry = hooks.getExternalCodeSetup();
    expect(hooks.getExternalCodeSetup()).toBe(registry);
    expect(inner).toBe(registry);
    expect(run).toHaveBeenCalledTimes(1);
  });

  test('that fails is reported once; what it had set stays', () => {
    const hooks = start(app => {
      app.configApi.setAppName('Ours');
      throw new Error('No such screen');
    });
    expect(hooks.getExternalCodeSetup().configApi.appName).toBe('Ours');
    hooks.getExternalCodeSetup();
    expect(hooks.alert).toHaveBeenCalledTimes(1);
    expect(hooks.alert).toHaveBeenCalledWith('Error Occurred', 'No such screen', [
      expect.objectContaining({ text: 'Reload Bundle' }),
      expect.objectContaining({ text: 'End Session' }),
    ]);
  });

  test.each<[string, () => never]>([
    ['throws', fail],
    ['gives nothing', () => undefined as never],
    ['gives something else', () => 12 as never],
  ])('that %s gives way to the app’s own answer, told of once; nothing is sent unchanged', (_how, code) => {
    const logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
    const { navigationApi, forumsHooksApi, groupsListHooksApi } = start().getExternalCodeSetup();
    navigationApi.setFilterInitialAfterAuthRoute(code);
    groupsListHooksApi.setSubFiltersFilter(code); // one with a setter of another name
    const choices = { type: ['newest'] };
    for (const _drawing of [1, 2]) {
      expect(navigationApi.filterInitialAfterAuthRoute({}, 'Main')).toBe('Main');
      expect(groupsListHooksApi.subFilterProps(choices)).toBe(choices);
    }
    expect(logged).toHaveBeenCalledTimes(1);
    forumsHooksApi.setFetchParamsFilter(() => code());
    expect(() => forumsHooksApi.fetchParamsFilter({ page: 1 }, {} as never)).toThrow(
      expect.objectContaining({ cause: expect.any(Error) }),
    );
    logged.mockRestore();
  });

  test('may leave out a yes, and a part to draw', () => {
    const { filterScreenApiHooks, profileScreenHooksApi } = start().getExternalCodeSetup();
    filterScreenApiHooks.setFilterAllButtonHidden(() => undefined as never);
    profileScreenHooksApi.setViewProfileFieldSets(() => undefined);
    expect(filterScreenApiHooks.shouldHideFilterAllButton('groups')).toBeUndefined();
    expect(profileScreenHooksApi.viewProfileFieldSets([])).toBeUndefined();
  });

  test('is found by name; an unknown or missing name gives nothing', () => {
    const { getExternalCodeSetup, getHookApiByName } = start();
    expect(getHookApiByName('blogApi')).toBe(getExternalCodeSetup().blogApi);
    for (const name of ['', null, undefined, 'noSuchApi', 'toString'])
      expect(getHookApiByName(name as 'blogApi')).toBeUndefined();
  });
});
