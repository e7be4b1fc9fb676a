import type { Id } from '@/common/records';

import type { aliases, RouteTable } from './routeTable';

type Split<T extends string, Mark extends string> = T extends `${infer First}${Mark}${infer Rest}`
  ? First | Split<Rest, Mark>
  : T;
type Names<T extends string> = Exclude<Split<Split<Split<T, '\n'>, ' '>, '='>, ''>;
type WithoutStar<T extends string> = T extends `*${infer Name}` ? Name : T;

/**
 * Parameters by route. The file of each screen adds its own (`declare module '@/navigation/routes'`), and so may a
 * customer's. Where course systems share a name, each puts its own before it, as in "tutor/LessonSingleScreen".
 */
export interface RouteParams {
  noAuth: { pageId?: Id }; // a page of the app that stands before the tabs
  Auth: { screen?: string; params?: object; initial?: boolean };
  UserAgreementScreen: { url: string }; // in the sheet where guests sign in
}

/** What menus, tabs and links tell any screen that they open. */
export interface OpenedFrom {
  item?: object; // of the menu
  filter?: object | string; // what a list begins with
  user?: object; // whose it is
  screenTitle?: string;
  screenSubtitle?: string;
  isMainNavigator?: boolean;
}

type CourseSystem = 'learnDash' | 'tutor' | 'memberPress';
type WithoutSystem<T> = T extends `${CourseSystem}/${infer Name}` ? Name : T;

/** Screens that the site names: items of its menu (with their position) and tabs of profiles and groups. */
type SiteRoute = `${string}TabRoute${number}` | `${string}MoreMenu${number}`;

/** Every name that can be navigated to. */
export type RouteName =
  | WithoutStar<Names<RouteTable[keyof RouteTable]>>
  | keyof typeof aliases
  | WithoutSystem<keyof RouteParams>
  | 'Main'
  | SiteRoute;

type Declared<N extends RouteName> = {
  [K in keyof RouteParams]: WithoutSystem<K> extends N
    ? N extends WithoutSystem<K>
      ? RouteParams[K]
      : never
    : never;
}[keyof RouteParams];

export type ParamsOf<N extends RouteName> = N extends SiteRoute
  ? object
  : [Declared<N>] extends [never]
    ? OpenedFrom
    : Declared<N> & OpenedFrom;

/** What follows the name where a route is opened by name, parameters and key. */
export type RouteArgs<N extends RouteName> =
  Record<never, never> extends ParamsOf<N>
    ? [params?: ParamsOf<N>, key?: string]
    : [params: ParamsOf<N>, key?: string];

/** A screen's parameters, from the properties that it is drawn with. */
export type ParamsIn<P extends { route?: { params?: object } }> = NonNullable<
  NonNullable<P['route']>['params']
>;

/** Routes that can be opened without parameters. */
export type PlainRoute = Exclude<RouteName, RouteOfOne>;

/** Routes that can't. */
export type RouteOfOne = {
  [N in WithoutSystem<keyof RouteParams>]: Record<never, never> extends ParamsOf<N> ? never : N;
}[WithoutSystem<keyof RouteParams>];
