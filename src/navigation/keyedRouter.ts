import type { NavigationAction, ParamListBase, Router, StackNavigationState } from '@react-navigation/native';

type StackState = StackNavigationState<ParamListBase>;
type Navigate = { name: string; params?: object; key?: string; merge?: boolean };

/**
 * For every stack: a request returns to the route of its name that is already there. A key asks for a screen
 * of its own, and returns to that one the next time.
 */
export const keyedRouter = <A extends NavigationAction>(
  original: Router<StackState, A>,
): Partial<Router<StackState, A>> => ({
  getStateForAction(state, action, options) {
    if (action.type !== 'NAVIGATE') return original.getStateForAction(state, action, options);
    const { key, ...payload } = (action as unknown as { payload: Navigate }).payload;
    const ask = (type: string, more?: object) =>
      original.getStateForAction(state, { ...action, type, payload: { ...payload, ...more } }, options);
    if (key === undefined) return ask('NAVIGATE', { pop: true });
    if (!state.routeNames.includes(payload.name)) return null;

    const at = state.routes.findIndex(route => route.key === key);
    const known = state.routes[at];
    if (known) {
      const params = payload.merge ? { ...known.params, ...payload.params } : payload.params;
      return { ...state, index: at, routes: [...state.routes.slice(0, at), { ...known, params }] };
    }
    const pushed = ask('PUSH') as StackState | null;
    const added = pushed?.routes.at(-1);
    return pushed && added ? { ...pushed, routes: [...pushed.routes.slice(0, -1), { ...added, key }] } : null;
  },
});
