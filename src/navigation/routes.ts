import type { aliases, RouteTable } from './routeTable';

type Split<T extends string, Mark extends string> = T extends `${infer First}${Mark}${infer Rest}`
  ? First | Split<Rest, Mark>
  : T;
type Names<T extends string> = Exclude<Split<Split<Split<T, '\n'>, ' '>, '='>, ''>;
type WithoutStar<T extends string> = T extends `*${infer Name}` ? Name : T;

/**
 * Parameters by route. A feature adds those of its screens (`declare module '@/navigation/routes'`); until then a
 * route takes any.
 */
export interface RouteParams {
  noAuth: { pageId?: number }; // a page of the app that stands before the tabs
}

/** Every name that can be navigated to. Those of the site's menu end in the item's position. */
export type RouteName =
  | WithoutStar<Names<RouteTable[keyof RouteTable]>>
  | keyof typeof aliases
  | keyof RouteParams
  | 'Auth'
  | 'Main'
  | 'UserAgreementScreen' // in the sheet where guests sign in
  | `${string}TabRoute${number}`
  | `${string}MoreMenu${number}`;

export type ParamsOf<N extends RouteName> = N extends keyof RouteParams ? RouteParams[N] : object;
