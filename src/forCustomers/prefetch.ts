/*
 * Builds the lists of picture addresses that a caller can fetch ahead of drawing groups, members,
 * courses or activities. Each helper tells `findUrisToPrefetch` where its kind of record keeps a
 * picture, and that function does the cleaning. Nothing is downloaded here.
 */
import type { ActivityRecord } from '@/api/records/activity';
import type { GroupRecord } from '@/api/records/groups';
import type { CourseRecord } from '@/api/records/learndash';
import type { MemberRecord } from '@/api/records/members';
import { fromPhp } from '@/common/records';

type Uri = string | null | undefined;

/** Addresses of pictures worth having before their list is drawn, each once. Drawings aren't cached. */
export function findUrisToPrefetch<T = Uri>(
  list: readonly T[] = [],
  uriOf: (entry: T) => Uri = entry => entry as Uri,
): string[] {
  // Records without a picture yield null or undefined, which must go before `endsWith` is called
  // on them.
  const uris = list.map(uriOf).filter(uri => typeof uri === 'string');
  // The list ['a.png', null, '', 'a.png', 'b.svg'] comes out as ['a.png'].
  return [...new Set(uris)].filter(uri => uri && !uri.endsWith('.svg'));
}

interface Picture {
  media_url?: string;
  full?: string;
}
type WithAvatar = Pick<GroupRecord | MemberRecord, 'avatar_urls'>;
/**
 * `||` rather than `??`, so that an empty `full` also falls back to `thumb`.
 */
const avatarOf = ({ avatar_urls: urls }: WithAvatar): Uri => urls?.full || urls?.thumb;

export const groupsToPrefetch = (groups: readonly GroupRecord[]) => findUrisToPrefetch(groups, avatarOf);
export const membersToPrefetch = (members: readonly MemberRecord[]) => findUrisToPrefetch(members, avatarOf);

export const coursesToPrefetch = (courses: readonly CourseRecord[]) =>
  findUrisToPrefetch(courses, ({ cover_media: cover }) => fromPhp(cover).large || fromPhp(cover).small);

/**
 * `bp_media_ids` counts only when `platform_media` is null or undefined; an empty list there gives
 * no pictures. Repeats are dropped within one activity, not across them.
 */
export const activitiesToPrefetch = (activities: readonly ActivityRecord[] = []) =>
  activities.flatMap(({ platform_media: pictures, bp_media_ids: media }) =>
    findUrisToPrefetch<Picture>(pictures ?? media ?? [], ({ media_url: url, full }) => url || full),
  );
