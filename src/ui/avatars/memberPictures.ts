/*
 * Chooses what to draw as a member's avatar or cover, and as a forum's picture. A picture that
 * isn't marked as a default is used as it is; otherwise the site's settings decide between an
 * address, a bundled image and a glyph. The choosing functions are pure: the hook reads the
 * settings from the store and the caller passes its result in.
 */
import blankAvatar from '@/assets/img/avatar.png';
import coverPicture from '@/assets/img/cover.png';
import type { PictureSource } from '@/platform/pictures/types';
import type { MemberRecord } from '@/records/members';
import { useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';

import type { AvatarSource } from './AppAvatar';

/** How the site treats members without pictures of their own. */
interface AvatarSettings {
  avatarType?: string; // "Fenwix" or "WordPress"
  enableGravatar?: unknown;
  defaultAvatarType?: string;
  defaultCustomAvatarImage?: string;
}

interface CoverSettings {
  defaultCoverType?: string;
  defaultCustomCoverImage?: string;
}

type Pictured = Pick<MemberRecord, 'avatar_urls' | 'cover_url' | 'cover_is_default'>;

export function getProfileImageSource(
  member: Pictured | null | undefined,
  settings: AvatarSettings,
): AvatarSource {
  const urls = (member?.avatar_urls ?? {}) as Record<string, unknown>;
  // Stands in when there is no full size: the last string in the record, which skips flags such as
  // is_default. { thumb: 'a', is_default: true } gives 'a'.
  const last = Object.values(urls).findLast(value => typeof value === 'string');
  const uri = (urls.full || last || '') as string;
  const {
    avatarType,
    enableGravatar,
    defaultAvatarType: standIn,
    defaultCustomAvatarImage: custom,
  } = settings;
  // Just a literal true marks a default. A missing member or flag ends here, with an empty uri if
  // there is no address.
  if (urls.is_default !== true) return { uri };
  if (avatarType === 'Fenwix') {
    if (enableGravatar && uri.includes('gravatar')) return { uri };
    if (standIn === 'fenwix') return uri ? { uri } : { fontIconName: 'user', weight: 300 };
    if (standIn === 'legacy') return uri ? { uri } : { fontIconName: 'user-avatar', weight: 300 };
    // Without a custom image this falls through to the last return, which keeps the member's
    // address.
    if (standIn === 'custom' && custom) return { uri: custom };
  }
  return avatarType === 'WordPress' && !uri ? blankAvatar : { uri };
}

export function getProfileCoverImageSource(
  member: Pictured | null | undefined,
  { defaultCoverType: kind, defaultCustomCoverImage: custom }: CoverSettings,
): PictureSource | undefined {
  // A missing member counts as having a cover of their own and gets an empty uri, not the default
  // cover.
  if (!member?.cover_is_default) return { uri: member?.cover_url ?? '' };
  if (kind === 'none') return { uri: '' };
  if (kind === 'fenwix') return coverPicture;
  // For an unknown or unset kind there is no source at all, unlike the empty uri of "none";
  // callers have to handle both.
  return kind === 'custom' ? { uri: custom ?? '' } : undefined;
}

/** The site's settings for both, as the functions above take them. */
export function usePictureSettings(): AvatarSettings & CoverSettings {
  const settings = useAppSelector(getPlatformSettings) as Record<string, string | undefined>;
  return {
    avatarType: settings['bp-profile-avatar-type'],
    enableGravatar: settings['bp-enable-profile-gravatar'],
    defaultAvatarType: settings['bp-default-profile-avatar-type'],
    defaultCustomAvatarImage: settings['bp-default-custom-profile-avatar'],
    defaultCoverType: settings['bp-default-profile-cover-type'],
    defaultCustomCoverImage: settings['bp-default-custom-profile-cover'],
  };
}

const forumGlyph = { fontIconName: 'comments', weight: '300' };

/** A forum without a picture isn't a person. */
export const getForumAvatarSource = (
  forum: { coverImageThumbnail?: string } | null | undefined,
): { uri: string } | typeof forumGlyph =>
  forum?.coverImageThumbnail ? { uri: forum.coverImageThumbnail } : forumGlyph;
