import type { AccessRecord, DeepLinkEmbeds, DeepLinkRecord } from '@/records/common';
import type { ProfileMember } from '@/records/members';

import { routeTo } from '../navigateAction';
import type { RouteArgs, RouteName } from '../routes';
import type { RouteRequest } from '../types';

/** Where a resolved link leads. */
export type Destination =
  /** Screens opened one after the other, so that a course lies under its lesson. */
  | { kind: 'routes'; routes: readonly RouteRequest[]; isPushed?: boolean }
  | { kind: 'profile'; tab?: string; member: ProfileMember; params: object }
  | { kind: 'outside'; url: string }
  /** Closed to this reader, who is asked to sign in. */
  | { kind: 'closed' }
  /** A course page that belongs to no course: the reader is told that it can't be shown. */
  | { kind: 'homeless' }
  | { kind: 'nowhere' };

/** What the answer depends on besides the link. */
export interface Circumstances {
  hasGamipress: boolean;
  mayOpenClosed: boolean; // its screen then shows the cover
  isOnPageScreen: boolean;
  forceRefresh?: boolean;
  screenTitle?: string;
}

/** Nothing when the link can't be opened as a screen: the caller opens its address another way. */
export type Finder = (link: DeepLinkRecord, circumstances: Circumstances) => Destination | undefined;

export const open = <N extends RouteName>(name: N, ...args: RouteArgs<N>): Destination => ({
  kind: 'routes',
  routes: [routeTo(name, ...args)],
});

/** A place in a course may be without a lesson or a topic. */
export const openChain = (...routes: (RouteRequest | 0 | undefined)[]): Destination => ({
  kind: 'routes',
  routes: routes.filter(route => typeof route === 'object'),
});

/** First embedded record of a relation. */
export const embedded = <K extends keyof DeepLinkEmbeds>(link: DeepLinkRecord, relation: K) =>
  link._embedded?.[relation]?.[0] as NonNullable<DeepLinkEmbeds[K]>[number] | undefined;

/** In the place of a record that was removed, or that this reader may not see, the site puts the error. */
export function isGone({ _embedded }: DeepLinkRecord): boolean {
  const [records] = Object.values(_embedded ?? {}) as { code?: string; id?: unknown }[][];
  const target = records?.[0];
  return Boolean(target?.code) && target?.id === undefined;
}

export const isClosed = (
  target: { fx_access?: AccessRecord } | undefined,
  { mayOpenClosed }: Circumstances,
) => target?.fx_access?.can_access === false && !mayOpenClosed;

/** The text between `mark` and its next occurrence. */
export const textAfter = (address: string, mark: string): string | undefined => address.split(mark)[1];

export const opensComments = (link: DeepLinkRecord) => link.url.includes('#comment-');
