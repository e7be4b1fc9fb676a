import type { NavigationAction, ParamListBase, Router, StackNavigationState } from '@react-navigation/native';

import { isEqual } from '@/common/records';

import type { RouteName } from './routes';

type StackState = StackNavigationState<ParamListBase>;
type Navigate = { name: string; params?: object; key?: string; merge?: boolean };

const isId = (value: unknown) => typeof value === 'number' || typeof value === 'string';
/** Neither says what is shown: the menu's item that led there, and the place in a discussion. */
const asides: readonly string[] = ['item', 'replyId'];

/** What the parameters name by id or address, there (`id`, `lessonId`, `url`) or in a record (`group`). */
const idsOf = (params: object | undefined) =>
  new Map(
    Object.entries(params ?? {}).flatMap(([name, value]: [string, unknown]) => {
      if (asides.includes(name)) return [];
      const id = /^(id|url)$|Id$/.test(name) ? value : (value as { id?: unknown } | null | undefined)?.id;
      return isId(id) ? [[name, String(id)] as const] : [];
    }),
  );

/** What is begun here for one group, folder or discussion must not go to everybody, nor the other way round. */
const forms: ReadonlySet<string> = new Set<RouteName>([
  'ActivitiesCreatePostScreen',
  'AddTopicScreen',
  'NewReplyScreen',
  'PollsFormScreen',
  'CreateNewPhotosScreen',
  'CreateNewVideosScreen',
  'CreateNewAlbum',
  'AlbumAddPhotosScreen',
  'CreateDocument',
  'CreateFolder',
  'GroupCreateTopic',
]);

/** Whether both are about the same lesson, group or post; lists are about none. */
function areAlike(name: string, one: object | undefined, other: object | undefined): boolean {
  const known = idsOf(one);
  const wanted = idsOf(other);
  if (forms.has(name) && known.size !== wanted.size) return false;
  return [...wanted].every(([field, id]) => (known.get(field) ?? (forms.has(name) ? undefined : id)) === id);
}

/** The parameters with records as their ids: those are loaded anew meanwhile. */
const wishOf = (params: object | undefined) =>
  Object.entries(params ?? {}).map(([name, value]: [string, { id?: unknown } | null | undefined]) => [
    name,
    value?.id ?? value,
  ]);

const secondTap = 1500; // ms after the first; who comes later means another screen, such as a form's next step
let lastPush = 0;

/**
 * The router of every stack. A request goes back to the open screen of its name, unless that one shows another thing: a second
 * lesson gets a second screen, as the first may hold answers. A request with a key has a screen of its own, and finds it
 * again by the key. Where each request brings a new key, a second tap is known by asking for the very same at once.
 */
export const keyedRouter = <A extends NavigationAction>(
  original: Router<StackState, A>,
): Partial<Router<StackState, A>> => ({
  getStateForAction(state, action, options) {
    if (action.type !== 'NAVIGATE') return original.getStateForAction(state, action, options);
    const { key: wanted, ...payload } = (action as unknown as { payload: Navigate }).payload;
    const ask = (type: string, more?: object) =>
      original.getStateForAction(state, { ...action, type, payload: { ...payload, ...more } }, options);
    const { name, params } = payload;
    const open = state.routes.filter(route => route.name === name);
    const last = open.at(-1);
    if (wanted === undefined && (!last || areAlike(name, last.params, params)))
      return ask('NAVIGATE', { pop: true });
    if (!state.routeNames.includes(name)) return null;

    // Tabs of one group share a key.
    const isTaken = state.routes.some(route => route.key === wanted && route.name !== name);
    const key = isTaken ? `${name}-${wanted}` : wanted;
    const isTappedTwice = (route: typeof last) =>
      Date.now() - lastPush < secondTap &&
      route === state.routes[state.index] &&
      isEqual(wishOf(route?.params), wishOf(params));
    const known = open.find(route =>
      key === undefined ? areAlike(name, route.params, params) : route.key === key || isTappedTwice(route),
    );
    if (known) {
      const at = state.routes.indexOf(known);
      const given = payload.merge ? { ...known.params, ...params } : params;
      return { ...state, index: at, routes: [...state.routes.slice(0, at), { ...known, params: given }] };
    }
    const pushed = ask('PUSH') as StackState | null;
    const added = pushed?.routes.at(-1);
    if (!pushed || !added || key === undefined) return pushed;
    lastPush = Date.now();
    return { ...pushed, routes: [...pushed.routes.slice(0, -1), { ...added, key }] };
  },
});
