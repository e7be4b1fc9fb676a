/*
 * Chooses what to draw for a group's avatar and cover: its own address, a glyph or bundled picture
 * for the site's kind of default, or the site's custom address. The choosing functions are pure
 * and take the settings as an argument; a hook reads those settings from the store for components.
 * Groups may come as view models or as raw records, whose field names differ.
 */
import coverPicture from '@/assets/img/cover.png';
import type { PictureSource } from '@/platform/pictures/types';
import type { GroupRecord } from '@/records/groups';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import type { GroupViewModel } from '@/store/viewModels/groups';
import type { GlyphRecord } from '@/ui/icons/Icon';

/** How the site treats groups without pictures of their own. It then sends the kind in place of an address. */
interface AvatarSettings {
  defaultAvatarType?: string; // "fenwix", "legacy" or "custom"
  defaultCustomAvatarImage?: string;
}
interface CoverSettings {
  defaultCoverType?: string; // "fenwix", "custom" or "none"
  defaultCustomCoverImage?: string;
}

/**
 * Everything is optional, so both shapes fit; where both are filled, the view model's fields win
 * over the record's.
 */
type Pictured = Partial<
  Pick<GroupViewModel, 'avatar' | 'avatarIsDefault' | 'coverImage' | 'coverIsDefault'>
> &
  Partial<Pick<GroupRecord, 'avatar_urls' | 'cover_url' | 'cover_is_default'>>;

const groupGlyph: GlyphRecord = { fontIconName: 'user-friends', weight: 300 };
const legacyGroupGlyph: GlyphRecord = { fontIconName: 'users', weight: 300 };

/**
 * An address containing "mystery-group" anywhere gives way to the glyph, whatever the site's
 * settings say.
 */
export const imageSource = (source: { uri: string }): { uri: string } | GlyphRecord =>
  source.uri.includes('mystery-group') ? groupGlyph : source;

const avatarOf = ({ avatar, avatar_urls: urls }: Pictured) => avatar || urls?.full || '';

/** Whether there is any picture to show. */
export const groupHasAvatar = (group: Pictured, settings: AvatarSettings): boolean => {
  const { defaultAvatarType: kind, defaultCustomAvatarImage: custom } = settings;
  // "custom" counts only with an address to go with it; the other two kinds are drawn from glyphs
  // in the app.
  const hasStandIn = kind === 'fenwix' || kind === 'legacy' || (kind === 'custom' && Boolean(custom));
  const isDefault = group.avatarIsDefault || group.avatar_urls?.is_default;
  return (Boolean(isDefault) && hasStandIn) || avatarOf(group) !== '';
};

export function getGroupAvatarImage(
  group: Pictured,
  { defaultAvatarType: kind, defaultCustomAvatarImage: custom }: AvatarSettings,
): { uri: string } | GlyphRecord {
  const avatar = avatarOf(group);
  if (group.avatarIsDefault && avatar === kind) {
    if (kind === 'fenwix') return groupGlyph;
    if (kind === 'legacy') return legacyGroupGlyph;
  }
  return imageSource({ uri: avatar || custom || '' });
}

/** An address, the app's own picture, "" for none. */
export function getGroupCoverImage(
  group: Pictured,
  { defaultCoverType: kind, defaultCustomCoverImage: custom }: CoverSettings,
): string | PictureSource | undefined {
  const cover = group.coverImage || group.cover_url || '';
  const isDefault = group.coverIsDefault || group.cover_is_default;
  // A real address wins even when flagged as default, because it differs from the kind. A group
  // with no cover and no flag falls through to the custom address, or to "" without one.
  if (!isDefault || cover !== (kind ?? '')) return cover || custom || '';
  if (kind === 'none') return '';
  return kind === 'fenwix' ? coverPicture : undefined;
}

/** The site's settings for both, as the functions above take them. */
export function useGroupPictureSettings(): AvatarSettings & CoverSettings {
  // The result is a new object on each call, so as a hook dependency it would count as changed on
  // every render.
  const settings = useAppSelector(getPlatformSettings) as Record<string, string | undefined>;
  return {
    defaultAvatarType: settings['bp-default-group-avatar-type'],
    defaultCustomAvatarImage: settings['bp-default-custom-group-avatar'],
    defaultCoverType: settings['bp-default-group-cover-type'],
    defaultCustomCoverImage: settings['bp-default-custom-group-cover'],
  };
}

/**
 * The setting says that uploads are disabled, hence the negation; a missing setting counts as
 * enabled.
 */
export const useHasGroupPictures = (): boolean =>
  !useAppSelector(state => getPlatformSettings(state)[Settings.DISABLE_GROUP_AVATAR_UPLOAD]);
