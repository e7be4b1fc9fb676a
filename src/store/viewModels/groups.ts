/*
 * Turns group and invitation records into view models and puts together the translated lines about
 * a group's kind and size. groupToViewModel passes its record to createGroup through byRecord, and
 * createGroup fills missing fields with defaults, so views needn't check for them. Invitations
 * take the site's config first and the record second, which lets one configured converter serve a
 * whole list. Fields that are unknown there become empty strings, which the invitation line relies
 * on.
 */
import { formatDate } from '@/common/dates';
import { messageToShow } from '@/common/errors';
import { fromPhp, getOrDefault, type Id } from '@/common/records';
import {
  decodeHtmlEntities,
  indefiniteArticle,
  shortContent,
  type TextKey,
  titleTrim,
  type Translate,
} from '@/common/text';
import { dialogs } from '@/platform/dialogs';
import { links } from '@/platform/links';
import type { GroupInviteRecord, GroupRecord } from '@/records/groups';

import { byRecord } from './byRecord';

interface GroupType {
  types?: readonly string[];
  member_type_join?: readonly { name?: string; selected?: boolean }[];
}

/** Whether the member's profile type is among those that may join the group without asking. */
export function memberProfileTypeIncludesInGroupProfileType({
  types = [],
  member_type_join = [],
}: GroupType) {
  // Only the group's first type counts. 'coach-type' and 'coach-profile-type' both become 'coach'
  // and match. Without types this is undefined, which equals no name, not even the '' of an
  // unnamed entry.
  const own = types[0]?.replace('-type', '');
  return member_type_join
    .filter(({ selected }) => selected === true)
    .some(({ name = '' }) => name.replace('-profile-type', '') === own);
}

/**
 * The article picks the text: 'Organizer' takes 'group:youarean' and gives "You are an Organizer".
 * An empty role never gets here.
 */
const youAre = (t: Translate, role: string) => `${t(`group:youare${indefiniteArticle(role)}`)} ${role}`;

async function openInBrowser(url: string | undefined, t: Translate) {
  try {
    // The await is needed for the catch below: a promise returned without it would reject outside
    // the try, and the member would see no message.
    await links.open(url ?? '');
  } catch (error) {
    dialogs.alert(t('linking:cantOpen'), messageToShow(error, t));
  }
}

/**
 * The check that there is a current user matters: with neither a user nor a `creator_id`,
 * undefined would equal undefined and make an admin the author. A creator who is no longer an
 * admin isn't the author either.
 */
function createGroup(group: Partial<GroupRecord>, t: Translate, currentUserId?: Id | null) {
  const isAdmin = group.is_admin ?? false;
  // On purpose no comparison as text: 12 and "12" are two ids here.
  const isAuthor = isAdmin && Boolean(currentUserId) && group.creator_id === currentUserId;
  const role = group.role ?? '';
  const { avatar_urls: sizes, description } = group;
  return {
    parentId: group.parent_id ?? 0,
    id: group.id ?? '',
    avatar: sizes?.full || sizes?.thumb || '',
    avatarIsDefault: sizes?.is_default ?? false,
    coverImage: group.cover_url ?? '',
    coverIsDefault: group.cover_is_default ?? false,
    isMember: group.is_member ?? false,
    isAdmin,
    isAuthor,
    isMod: group.is_mod ?? false,
    // Sites call the role as they like.
    isSoloOrganizer: isAuthor && (group.admins?.length === 1 || group.plural_role === 'Organizer'),
    notAdmin: !isAdmin,
    inviteId: group.invite_id ?? false,
    can_report: group.can_report ?? false,
    reported: group.reported ?? false,
    report_button_text: group.report_button_text ?? '',
    report_type: group.report_type ?? '',
    requestId: group.request_id ?? 0,
    title: titleTrim(group.name),
    content: description?.raw ?? '',
    contentRendered: description?.rendered ?? '',
    shortContent: shortContent(description?.raw, 120),
    hasForum: group.enable_forum ?? false,
    membersCount: group.members_count ?? 0,
    status: group.status ?? 'public',
    admins: group._embedded?.user ?? [],
    role,
    roleLabel: role && youAre(t, role),
    type: group.group_type_label || group.types?.[0] || t('group:singular'),
    subgroupIds: group.subgroups_id ?? [],
    navigateToWeb: () => openInBrowser(group.link, t),
    getGroup: getOrDefault(group),
    canPost: group.can_post ?? false,
    canJoin: group.can_join ?? false,
    canCreateMedia: group.create_media ?? false,
    canCreateDocument: group.create_document ?? false,
    isSubscribed: group.is_subscribed ?? false,
    subscribedId: group.subscribed_id ?? '',
    lastActivity: group.last_activity ?? '',
    organizers: group.admins ?? [],
    isProfileIncluded: memberProfileTypeIncludesInGroupProfileType(fromPhp(group.group_type)),
  };
}

export type GroupViewModel = ReturnType<typeof createGroup>;

/**
 * byRecord wants the record as the first argument, while callers of groupToViewModel give `t`
 * first; that function swaps the two.
 */
const convertGroup = byRecord(createGroup);

export const groupToViewModel = (
  t: Translate,
  group: Partial<GroupRecord> | null | undefined,
  currentUserId?: Id | null,
): GroupViewModel => convertGroup(group, t, currentUserId);

/** Date and time stay as the site gives them, in UTC. */
export const groupInviteToViewModel =
  ({ config }: { config: { language: string } }) =>
  (invite: Partial<GroupInviteRecord>) => {
    // 'll' gives the date and 'LT' the time, for instance "Mar 5, 2024" and "7:04 AM". Without
    // `date_modified` both are ''.
    const date = (pattern: string) =>
      invite.date_modified ? formatDate(config.language, false, pattern)(invite.date_modified) : '';
    return {
      inviteMessage: decodeHtmlEntities(invite.message?.raw),
      inviteDate: date('ll'),
      inviteTime: date('LT'),
      inviterName: titleTrim(invite._embedded?.inviter?.[0]?.name),
    };
  };

/**
 * Unwrapped twice, since the first call returns the converter and the second the model.
 */
export type GroupInviteViewModel = ReturnType<ReturnType<typeof groupInviteToViewModel>>;

/**
 * A status that isn't listed, such as 'secret', is shown as hidden by groupStatusTranslation.
 */
const privacyTitles: Record<string, TextKey> = {
  public: 'groups:pubicGroup', // spelled so in the sites' own tables
  private: 'groups:privateGroup',
};

/** "Private group / Team": what kind of group it is, in one line. */
export function groupStatusTranslation(
  t: Translate,
  group: Pick<GroupViewModel, 'type'> & { status: string },
  showType = true,
  showPrivacy = true,
): string {
  const privacy = showPrivacy && t(privacyTitles[group.status] ?? 'groups:hiddenGroup');
  // Left out when it is the general word for a group, which createGroup puts in where the record
  // names no type.
  const type = showType && group.type !== t('group:singular') && group.type;
  // Parts switched off are false and drop out together with their separator: 'Public / Team',
  // 'Team' or ''.
  return [privacy, type].filter(Boolean).join(' / ');
}

export function groupMembersCountTranslation(t: Translate, group: { membersCount: number | string }): string {
  // The count may be text: '12' becomes 12, and what is no number becomes 0, so the plural is
  // always chosen by a number.
  return t('group:membersCount', { count: Number(group.membersCount) || 0 });
}
