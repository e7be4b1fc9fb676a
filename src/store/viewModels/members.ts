/*
 * Builds the objects from which a member is drawn in lists, profiles and requests. A member's
 * record goes through one conversion that puts neutral values into its gaps, and then through a
 * filter from the registry, whose result the caller gets. Requests take a shorter way without that
 * filter and share only the choice of the name. A press calls the opener that the caller passed
 * in, if there is one.
 */
import { type Id, isSameId } from '@/common/records';
import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { GroupMemberRecord, MemberRecord, MemberTypeLabel } from '@/records/members';
import type { ProfileMember } from '@/records/members';

import { byRecord } from './byRecord';

/** Opens a member's profile; `isFresh` has it loaded anew. */
export type OpenProfile = (
  tab: string | undefined,
  member: ProfileMember,
  params?: object,
  isFresh?: boolean,
) => unknown;

/** Name and colours of the first of a member's types. */
export function getMemberTypeData(types: MemberRecord['member_types']) {
  // Null and PHP's empty array both end as an empty list here, which leads to the plain label
  // below. With several types the first key of the object decides.
  const [first] = Object.values<MemberTypeLabel>(types && typeof types === 'object' ? types : {});
  if (!first) return { type: t('common:member'), labelBgColor: null, labelColor: null };
  // The background may come under either of two names; the hyphenated one stays in `colors`. An
  // empty background_color falls through to it as well.
  const { color_type, background_color, color, ...colors } = first.label_colors ?? {};
  // The mark for default colours outweighs the colours themselves: with '#000' and '#fff' in the
  // record, both still come out as null.
  const isPlain = color_type === 'default';
  return {
    type: first.labels?.singular_name ?? t('common:member'),
    labelBgColor: isPlain ? null : background_color || colors['background-color'],
    labelColor: isPlain ? null : color,
  };
}

/**
 * Just the fields that the choice of a name reads, so that a request can pass a smaller object
 * than a whole record.
 */
type Named = Pick<MemberRecord, 'profile_name' | 'name' | 'fullname' | 'mention_name'>;

/** Who hides their name, or has none, is still known by the one for mentions. */
const nameOf = ({ profile_name, name, fullname, mention_name: handle }: Named) =>
  titleTrim(profile_name || name || fullname) || (handle ? `@${handle}` : '');

/**
 * The three flags affect only `someonelse` and the press; all other fields depend on the record
 * alone.
 */
function createMember(
  member: Partial<GroupMemberRecord>,
  openProfile?: OpenProfile | null,
  isCurrentUser = false,
  isInProfile = false,
  isInGroup = false,
) {
  // The sizes have names such as `thumb` or, for a WordPress user, pixels such as 96. Named ones
  // are tried first, then the older `avatar`, and 96 last.
  const { avatar_urls: sizes, avatar } = member;
  // Where `||` stands before false, an empty string from the site must become false too: `??`
  // would let '' through, since it replaces only null and undefined.
  return {
    id: member.id ?? 0,
    someonelse: !isCurrentUser,
    fullname: nameOf(member),
    avatarUrl: sizes?.thumb || sizes?.full || avatar?.thumb || avatar?.full || sizes?.[96] || '',
    avatarFull: sizes?.full || avatar?.full || '',
    isFollowing: member.is_following ?? false,
    friendStatus: member.friendship_status ?? '',
    createFriendship: member.create_friendship ?? '',
    canFollow: member.can_follow ?? '',
    canSendMessage: member.can_send_message || false,
    nicename:
      member.mention_name ||
      member.member_rest?.mention_name ||
      member.user_nicename ||
      member.nicename ||
      '',
    isWpAdmin: member.is_wp_admin ?? false,
    friendshipId: member.friendship_id ?? 0,
    lastActivity: member.last_activity ?? '',
    // The press uses the record, not the finished object, so a filter that changes the object's
    // fields does not change whom this function opens.
    onClick() {
      // The id is asked of the record, because the object's own id is already 0 when the record
      // has none. One's own name does nothing only within one's own profile.
      if (!openProfile || member.id === undefined || (isInProfile && isCurrentUser)) return;
      // The group's list knows the member's role in the group, not the whole profile.
      if (isInGroup) openProfile(undefined, { id: member.id }, {}, true);
      else openProfile(undefined, member as ProfileMember);
    },
    coverSrc: member.cover_url ?? '',
    points: member.points?.point ?? 0,
    userPoints: member.user_points ?? [],
    ...getMemberTypeData(member.member_types),
    registeredDate: member.registered_date ?? '',
    groupJoiningDate: member.date_modified ?? '',
    followers: member.followers ?? 0,
    following: member.following ?? 0,
    can_report: member.can_report || false,
    can_user_report: member.can_user_report || false,
    reported: member.reported || false,
    isReportedUser: member.user_reported || false,
    avatar_urls: sizes ?? '',
  };
}

/**
 * Taken from the conversion before the filter, so whatever the filter returns has to keep this
 * shape.
 */
export type MemberViewModel = ReturnType<typeof createMember>;

/** A member of a list, a profile or a post, ready to be drawn. */
export const memberToViewModel = byRecord(
  (
    member: Partial<GroupMemberRecord>,
    openProfile?: OpenProfile | null,
    isCurrentUser?: boolean,
    isInProfile?: boolean,
    isInGroup?: boolean,
  ): MemberViewModel =>
    getExternalCodeSetup().membersListHooksApi.memberViewModelFilter(
      createMember(member, openProfile, isCurrentUser, isInProfile, isInGroup),
      member,
      openProfile,
      isCurrentUser,
      isInProfile,
    ),
);

/**
 * The least that a request must have. The type parameter below keeps the caller's fuller type for
 * `rest`.
 */
interface RequestRecord {
  id: number;
  _embedded?: { user?: MemberRecord[] };
}

/** Somebody who asks for something. Whoever has deleted the account since has no name and opens nothing. */
export function requestToViewModel<R extends RequestRecord>(
  request: R,
  openProfile?: OpenProfile | null,
  currentUserId?: Id | null,
  isGuarded = false,
) {
  const member = request._embedded?.user?.[0];
  // Ids may differ in type: member 5 and current user '5' are the same person, which gives false.
  const isSomeoneElse = Boolean(currentUserId) && !isSameId(member?.id, currentUserId);
  return {
    id: request.id,
    someonelse: isSomeoneElse,
    fullname: member ? nameOf({ name: member.name, mention_name: member.mention_name }) : '',
    avatarUrl: member?.avatar_urls?.thumb || member?.avatar_urls?.full || '',
    isFollowing: member?.is_following ?? false,
    friendStatus: member?.friendship_status ?? '',
    nicename: member?.mention_name ?? '',
    onClick() {
      // `someonelse` alone cannot tell one's own request, as it is also false when no current user
      // is known. Both are asked, so the guard holds back only a known user's own request.
      const isOwn = Boolean(currentUserId) && !isSomeoneElse;
      if (member && !(isGuarded && isOwn)) openProfile?.(undefined, member);
    },
    rest: request,
  };
}
