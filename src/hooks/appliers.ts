import type { EpicRecord } from '@/store/epicMap';
import type { ReducerRecord } from '@/store/reducerMap';

import type { Colors } from './apis/cssApi';
import type { RouteEntry, RouteMap } from './apis/navigationApi';
import { orOwn, tellHookFault } from './faults';
import { replacedScreen } from './HookComponent';
import type { ExternalCodeSetup } from './registry';
import { guardEpic, guardReducer } from './storeGuards';

/**
 * Wrapped entries stay in place, new ones come last; a new one of a known name wins over its wrapper. What throws here,
 * or when it is first tried, is left out.
 */
function applyTo<T>(
  table: Readonly<Record<string, T>>,
  wrappers: Readonly<Record<string, (entry: T) => T>>,
  added: Readonly<Record<string, T>>,
  guard: (theirs: T, own: T | undefined, isAdded: boolean) => T,
): Record<string, T> {
  const result = { ...table };
  const set = (name: string, hook: object, make: () => T, isAdded: boolean) => {
    try {
      const entry = make();
      result[name] = entry === table[name] ? entry : guard(entry, table[name], isAdded);
    } catch (error) {
      tellHookFault(hook, error);
    }
  };
  for (const [name, wrap] of Object.entries(wrappers)) {
    const entry = table[name];
    if (entry !== undefined) set(name, wrap, () => wrap(entry), false);
  }
  for (const [name, entry] of Object.entries(added)) set(name, entry as object, () => entry, true);
  return result;
}

export const configureEpics = (epics: EpicRecord, { reduxApi }: ExternalCodeSetup): EpicRecord =>
  applyTo(epics, reduxApi.epicWrappers, reduxApi.newEpics, guardEpic);

export const configureReducers = (reducers: ReducerRecord, { reduxApi }: ExternalCodeSetup): ReducerRecord =>
  applyTo(reducers, reduxApi.reducerWrappers, reduxApi.newReducers, guardReducer);

const inPlace = (own: RouteEntry | undefined, screen: RouteEntry['screen']) =>
  own ? replacedScreen(own.screen, screen) : screen;

/** Adds and replaces screens of one navigator ("All", "Main" or "Auth"). */
export const configureRouteMap =
  ({ navigationApi }: ExternalCodeSetup, navigator: string) =>
  (routes: RouteMap): RouteMap => {
    const result: Record<string, RouteEntry> = { ...routes };
    for (const { id, routeName, component, parentNavigator } of navigationApi.newNavigationRoutes)
      if (parentNavigator === navigator)
        result[id] = { ...result[routeName], routeName, screen: inPlace(result[id], component) };
    for (const [key, screen] of Object.entries(navigationApi.screenReplacements))
      if (result[key]) result[key] = { ...result[key], screen: inPlace(result[key], screen) };
    return result;
  };

type StyleMaker = (colors: Colors) => object | undefined;

/** Lays the customer's named styles over the app's. Without `replace` both apply, the new one last. */
export const configureGlobalStyle =
  ({ cssApi }: ExternalCodeSetup) =>
  <S extends Readonly<Record<string, unknown>>>(styles: S, colors: Colors): S => {
    const result: Record<string, unknown> = { ...styles };
    for (const [name, { style, replace }] of Object.entries(cssApi.newGlobalStyles)) {
      const value = typeof style === 'function' ? orOwn<StyleMaker>(style, () => undefined)(colors) : style;
      if (value === undefined) continue;
      result[name] = Object.hasOwn(result, name) && !replace ? [result[name], value] : value;
    }
    return result as S;
  };
