import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import memberPicture from '@/assets/img/avatar.png';
import groupPicture from '@/assets/img/group.png';
import type { Id } from '@/common/records';
import { SUCCESS_COLOR, WHITE_COLOR } from '@/config/theme/fixedColors';
import type { PictureSource } from '@/platform/pictures/types';
import { useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';

import { type GlyphRecord, Icon, isGlyph } from '../icons/Icon';
import { AppImage, type AppImageProps } from '../images/AppImage';

export type AvatarSource = PictureSource | GlyphRecord;

/**
 * The props inherited from AppImage reach pictures only; a glyph is drawn without them.
 */
interface Props extends Omit<AppImageProps, 'source' | 'style'> {
  source: AvatarSource;
  size?: number;
  /**
   * Any string is allowed, while editors still suggest the two known ones. Only "group" changes
   * the picture that stands in.
   */
  type?: 'member' | 'group' | (string & {});
  style?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
  onlineStatusId?: Id;
  onlineStatusStyle?: StyleProp<ViewStyle>;
  name?: string; // spoken
}

/** The site's stand-ins for members and groups without a picture. */
const standIns: readonly (readonly [string, GlyphRecord])[] = [
  ['mystery-man', { fontIconName: 'user', weight: '300' }],
  ['mystery-group', { fontIconName: 'user-friends', weight: '300' }],
];

/**
 * Sources without a uri, such as glyphs and bundled pictures, come back as they are. In a gravatar
 * address "s=96&#038;d=mm" becomes "s=96&d=mm", because taking out "#038;" leaves the "&". The
 * mended address goes into a copy, so the caller's object isn't changed.
 */
function prepareAvatar(source: AvatarSource): AvatarSource {
  if (typeof source !== 'object' || !('uri' in source)) return source;
  const { uri } = source;
  const standIn = standIns.find(([mark]) => uri.includes(mark));
  if (standIn) return standIn[1];
  // Addresses out of HTML have their "&" written as "&#038;".
  return uri.includes('gravatar') ? { ...source, uri: uri.replaceAll('#038;', '') } : source;
}

/**
 * Each level is optional, so a store that lacks this part gives undefined, and thus no dot,
 * instead of an error.
 */
interface Presence {
  userPresence?: { onlineUsers?: { get(id: string): { status?: string } | undefined } };
}

/** Who is online is kept by the live messages; without them nobody shows a dot. */
const isOnlineNow = (state: RootState, id: Id | undefined) =>
  id !== undefined && (state as Presence).userPresence?.onlineUsers?.get(String(id))?.status === 'online';

/** A member's or group's round picture. */
export function AppAvatar(props: Props) {
  const {
    source,
    size = 50,
    type,
    style,
    imageStyle,
    onlineStatusId,
    onlineStatusStyle,
    name,
    ...rest
  } = props;
  const { colors } = useTheme();
  const isOnline = useAppSelector(state => isOnlineNow(state, onlineStatusId));
  const prepared = prepareAvatar(source);
  // True only for an object whose uri is empty; glyphs have no uri and are never replaced here.
  const isEmpty = typeof prepared === 'object' && 'uri' in prepared && !prepared.uri;
  const standIn = type === 'group' ? groupPicture : memberPicture;
  const shown = isEmpty ? standIn : prepared;
  const circle = [styles.circle, { width: size, height: size, borderRadius: size / 2 }];
  // In the picture, rest is spread after standIn and waitingColor, so a caller can replace those
  // two, but before source and style, which are settled here.
  const drawn = isGlyph(shown) ? (
    <View style={[circle, imageStyle]}>
      <Icon
        icon={shown}
        size={size}
        tintColor={colors.descLightTextColor}
        styles={[{ backgroundColor: colors.bodyBg }, imageStyle]}
      />
    </View>
  ) : (
    <AppImage
      standIn={standIn}
      waitingColor={colors.softGround}
      {...rest}
      source={shown}
      style={[circle, styles.picture, imageStyle]}
    />
  );
  // The outer box is needed only for a dot, a style or a spoken name. It depends on the id and not
  // on isOnline, so the picture keeps its place in the tree when the member comes or goes.
  if (onlineStatusId === undefined && !style && !name) return drawn;
  return (
    <View style={[styles.box, style]} accessibilityLabel={name} role={name ? 'img' : undefined}>
      {drawn}
      {isOnline ? (
        <View testID="online" style={[styles.dot, { borderColor: colors.bodyFrontBg }, onlineStatusStyle]} />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { position: 'relative' },
  circle: { overflow: 'hidden' },
  picture: { backgroundColor: WHITE_COLOR }, // of drawings with clear parts
  dot: {
    position: 'absolute',
    end: 0.5,
    top: 1,
    width: 12,
    height: 12,
    borderRadius: 6,
    borderWidth: 2,
    backgroundColor: SUCCESS_COLOR,
  },
});
