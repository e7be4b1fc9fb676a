/*
 * Chooses between the picture of a group, a single avatar and two overlapping ones, by the
 * thread's group flag and the number of other recipients. Only the single avatar can carry an
 * online status and the restriction badge. `circleColor` has to match the background, as it paints
 * the rims that set the badge and the second picture apart.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { RecipientRecord } from '@/records/messages';
import { AppAvatar, type AvatarSource } from '@/ui/avatars/AppAvatar';

import { restrictionOf } from '../data/restrictions';
import type { ThreadViewModel } from '../data/threadViewModel';
import { RestrictionIcon, restrictionIconOf } from './RestrictionIcon';

interface Props {
  item: ThreadViewModel;
  circleColor: string; // of what lies behind
  size?: number;
  restrictionIconStyle?: StyleProp<ViewStyle>;
}

/**
 * With a size of 50 each picture takes 33.5, so the two overlap by 17 across the box. The second
 * one gives up its rim from that: 29.5 of picture and 2 on either side.
 */
const shareOfTwo = 0.67; // of the size, for each of two pictures
const badgeSize = 20;

/**
 * `||` passes over empty strings as well as missing addresses, so an empty `thumb` still falls
 * back to `full`.
 */
const pictureOf = ({ user_avatars: urls }: RecipientRecord): AvatarSource => ({
  uri: urls?.thumb || urls?.full || '',
});

/** The picture of a group, of the one other member, or of the first two. */
export const MessagesAvatars = memo(function MessagesAvatars(props: Props) {
  const { item, circleColor, size = 50, restrictionIconStyle } = props;
  const { isGroupThread, avatars, otherRecipientsList: others, canSendMessage } = item;
  const [first, second] = others;
  // True for an archived conversation too. That one gets no badge, since `restrictionIconOf` has
  // no icon for it, but its online status is left out.
  const isRestricted = restrictionOf(canSendMessage) !== undefined;
  if (isGroupThread) return <AppAvatar type="group" size={size} source={avatars[0] ?? { uri: '' }} />;
  // Without any other member nothing is drawn, and no space is held either.
  if (!first) return null;
  const isReported = first.current_user_permissions?.reported === true;
  const small = size * shareOfTwo;
  return (
    <View style={{ width: size, height: size }}>
      {second ? (
        <>
          <AppAvatar size={small} source={pictureOf(first)} />
          <View style={[styles.second, { backgroundColor: circleColor, borderRadius: small }]}>
            <AppAvatar size={small - 2 * ring} source={pictureOf(second)} />
          </View>
        </>
      ) : (
        <AppAvatar
          size={size}
          source={pictureOf(first)}
          onlineStatusId={isRestricted || isReported ? undefined : first.user_id}
          onlineStatusStyle={size < 50 && styles.smallDot}
        />
      )}
      {isRestricted && !second && restrictionIconOf({ item }) ? (
        <View style={[styles.badge, { backgroundColor: circleColor }, restrictionIconStyle]}>
          <RestrictionIcon item={item} />
        </View>
      ) : null}
    </View>
  );
});

/**
 * Declared below the component that uses it, which works because the component reads it only when
 * it is drawn, after the module has run.
 */
const ring = 2;
const styles = StyleSheet.create({
  second: { position: 'absolute', bottom: 0, end: 0, padding: ring, zIndex: 3 },
  smallDot: { width: 10, height: 10 },
  badge: {
    position: 'absolute',
    end: -4,
    bottom: -4,
    zIndex: 4,
    width: badgeSize,
    height: badgeSize,
    borderRadius: badgeSize / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
