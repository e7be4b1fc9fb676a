/*
 * Warms the picture cache and asks early for the first tab's page. findUrisToPrefetch and the
 * functions built on it only pick addresses out of records; prefetchImages does the loading.
 * prefetchImagesFromSettings wraps it in an observable for the settings, and prefetchHomeScreen
 * yields at most one action and loads nothing itself.
 */
import { catchError, defer, EMPTY, type Observable, of } from 'rxjs';

import { fromPhp } from '@/common/records';
import { getExternalCodeSetup } from '@/hooks/registry';
import { device } from '@/platform/device';
import { pictures } from '@/platform/pictures';
import type { ActivityRecord } from '@/records/activity';
import type { CourseRecord } from '@/records/learndash';
import type { MemberRecord } from '@/records/members';
import type { MenuRecord, SettingsRecord } from '@/records/settings';
import { type AnyAction, makeAction } from '@/store/actions';

type Uri = string | null | undefined;

const wait = (time: number) => new Promise<void>(resolve => setTimeout(resolve, time));

/** Brings pictures into the cache; nobody waits longer than `timeout` ms for one. */
export async function prefetchImages(
  uris: readonly Uri[],
  { timeout, withFastImage }: { timeout: number; withFastImage?: boolean } = { timeout: 2000 },
): Promise<void> {
  const known = uris.filter(uri => typeof uri === 'string');
  // The whole list goes off in one call whose end and failure are ignored; only the http addresses
  // are waited for below.
  if (withFastImage) pictures.preload(known).catch(() => undefined);
  const remote = known.filter(uri => uri.startsWith('http'));
  // All loads run side by side, so six slow pictures with a timeout of 2000 cost about 2000 ms,
  // not 12000. The timer only ends the waiting, not the load. A load that fails before its timer
  // rejects the whole call.
  await Promise.all(remote.map(uri => Promise.race([pictures.preload([uri]), wait(timeout)])));
}

export function prefetchImagesFromSettings({ branding = {} }: Partial<SettingsRecord>): Observable<unknown> {
  const uris = [
    branding.home_screen_logo_v1,
    branding.login_logo,
    branding.login_background_img,
    branding.register_background_img,
    branding.splash_screen_img,
    device.os === 'ios' ? branding.app_icon_ios : branding.app_icon_android,
  ];
  // Emits one value even on failure: the settings code maps that value to the settings and would
  // emit nothing without it.
  return defer(() => prefetchImages(uris.filter(Boolean), { timeout: 2000, withFastImage: true })).pipe(
    catchError(() => of(true)),
  );
}

/** Starts loading the page that the first tab opens, for builds that ask for it. */
export function prefetchHomeScreen(menu: Partial<MenuRecord> = {}): Observable<AnyAction> {
  const [first] = menu.tabbar ?? [];
  const isPage = first?.type === 'app_page' || first?.type === 'post_type';
  const id = first?.data?.id;
  if (!getExternalCodeSetup().appInitialisationApi.homeScreenPrefetchEnabled || !isPage || !id) return EMPTY;
  return of(makeAction('BLOCK_DATA_REQUEST', { id, isPullToRefresh: true }) as AnyAction);
}

/** Each once. Drawings aren't cached here. */
export function findUrisToPrefetch<T = Uri>(
  list: readonly T[] = [],
  extract: (item: T) => Uri = item => item as Uri,
): string[] {
  const uris = list.map(item => extract(item)).filter(uri => typeof uri === 'string');
  // The set keeps the first of equal addresses; empty ones go too. ['a.png', null, 'a.png',
  // 'b.svg'] gives ['a.png'].
  return [...new Set(uris)].filter(uri => uri && !uri.endsWith('.svg'));
}

export const menuIconsToPrefetch = ({ tabbar = [], more = [] }: Partial<MenuRecord> = {}) =>
  findUrisToPrefetch([...tabbar, ...more], ({ icon }) => icon?.uri);

// Kept for customers' code that warms the pictures of its own first screen.
type WithAvatar = Pick<MemberRecord, 'avatar_urls'>;
/**
 * || rather than ??, so an empty full address falls back to the thumb.
 */
const avatarOf = ({ avatar_urls: avatar }: WithAvatar) => avatar?.full || avatar?.thumb;
export const groupsToPrefetch = (groups: readonly WithAvatar[]) => findUrisToPrefetch(groups, avatarOf);
export const membersToPrefetch = (members: readonly WithAvatar[]) => findUrisToPrefetch(members, avatarOf);
export const coursesToPrefetch = (courses: readonly Pick<CourseRecord, 'cover_media'>[]) =>
  findUrisToPrefetch(courses, ({ cover_media: cover }) => fromPhp(cover).large || fromPhp(cover).small);
type Media = NonNullable<ActivityRecord['platform_media']>;
/**
 * An empty platform_media still wins over bp_media_ids, which counts only when the first is null
 * or undefined. Duplicates go within one activity, not across activities.
 */
export const activitiesToPrefetch = (
  activities: readonly { platform_media?: Media; bp_media_ids?: Media }[] = [],
) =>
  activities.flatMap(({ platform_media: media, bp_media_ids: older = [] }) =>
    findUrisToPrefetch(media ?? older, item => item.media_url || item.full),
  );
