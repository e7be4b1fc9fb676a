/*
 * Draws the small parts of a profile's header: type label, name, handle, join date, points, follow
 * counts and social links. What they show comes in through props, and nothing is stored or
 * requested here. Parts that depend on optional data return null without it, so a parent can place
 * them without asking first. The social links take the longest way: getSocialNetworks picks them
 * out of the profile groups, and a press goes to handleSocialLinkPress, which chooses between app
 * and web.
 */
import { type ComponentProps, useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { labelled } from '@/common/colors';
import { cleanSvg, displayUserName } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import type { ProfileGroupRecord } from '@/records/profile';
import { useTheme } from '@/store/useTheme';
import type { MemberViewModel } from '@/store/viewModels/members';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { SvgDrawing } from '@/ui/icons/SvgDrawing';

import { ProfilePoints } from '../gamipress/profileBadges';
import { getSocialNetworks, handleSocialLinkPress } from './socialLinks';

interface OfMember {
  user: MemberViewModel;
}

/** Lies over the lower edge of the picture. */
export function XProfileUserType({ user }: OfMember & { styles: object }) {
  const { global, colors } = useTheme();
  // Each colour falls back on its own, and || treats an empty string like a missing one: with
  // labelBgColor '' and labelColor '#000', labelled gets primaryColor and '#000'.
  const { backgroundColor, color } = labelled(
    user.labelBgColor || colors.primaryColor,
    user.labelColor || colors.whiteColor,
  );
  return (
    <View style={[styles.type, { backgroundColor }]}>
      <Text numberOfLines={1} style={[global.tabBarText, styles.typeText, { color }]}>
        {user.type}
      </Text>
    </View>
  );
}

/**
 * The prop is renamed to given, as it would otherwise hide the style sheet at the end of the
 * module.
 */
export const XProfileUserFullName = ({ user, styles: given }: OfMember & { styles: { text: object } }) => (
  <Text role="heading" style={given.text}>
    {user.fullname}
  </Text>
);

interface HandleProps {
  name: string;
  hideHandle: boolean;
  styles: { text: object };
}
export const UserHandleComponent = ({ name, hideHandle, styles: given }: HandleProps) =>
  name && !hideHandle ? <Text style={given.text}>{displayUserName(name)}</Text> : null;

interface RegisteredProps {
  user: MemberViewModel;
  global: GlobalStyles;
  formatDateFunc(date: string): string;
}
export const UserRegisteredComponent = ({ user, global, formatDateFunc }: RegisteredProps) =>
  user.registeredDate ? (
    <Text style={global.xProfileJoined}>
      {`${t('members:joined')} ${formatDateFunc(user.registeredDate)}`}
    </Text>
  ) : null;

type PointsProps = ComponentProps<typeof ProfilePoints> & { isUserProfile?: boolean };
/**
 * isUserProfile is taken out before the spread, so ProfilePoints gets just its own props. Left
 * unset, it counts as false.
 */
export const XProfileGamipressProfilePoints = ({ isUserProfile, ...props }: PointsProps) =>
  isUserProfile ? <ProfilePoints {...props} /> : null;

export function XProfileUserFollowingComponent({ user, global }: OfMember & { global: GlobalStyles }) {
  // The label doubles as the React key, so the two texts must differ in each language. Number() is
  // there for the plural form, while the count itself is shown as it came.
  const counts = [
    [user.followers, t('members:follower', { count: Number(user.followers) })],
    [user.following, t('members:following')],
  ] as const;
  return (
    <View style={styles.follows}>
      {counts.map(([count, label]) => (
        <View key={label} accessible accessibilityLabel={`${count} ${label}`} style={styles.follow}>
          <Text style={global.xProfileCount}>{count}</Text>
          <Text style={global.xProfileCountTitle}>{label}</Text>
        </View>
      ))}
    </View>
  );
}

export function SocialLinks({ groups }: { groups: readonly ProfileGroupRecord[] }) {
  const { colors } = useTheme();
  // Searched anew only when the groups array is another one. The hook has to stay above the early
  // return, or the number of hooks would change between renders.
  const networks = useMemo(() => getSocialNetworks(groups), [groups]);
  if (networks.length === 0) return null;
  // The fill goes on the root element, as a string pattern replaces just the first '<svg'; shapes
  // that name no fill inherit it. The promise of the press can be dropped, because the handler
  // reports failures itself.
  return (
    <View style={styles.networks}>
      {networks.map(({ platform, link, icon }) => (
        <AppTouchableOpacity
          key={platform}
          role="link"
          accessibilityLabel={platform}
          onPress={() => void handleSocialLinkPress(platform, link)}
          style={styles.network}
        >
          <SvgDrawing
            text={cleanSvg(icon).replace('<svg', '<svg fill="currentColor"')}
            width={33}
            height={33}
            color={colors.textIconColor}
          />
        </AppTouchableOpacity>
      ))}
    </View>
  );
}

/**
 * The drawing is 33 wide, but the touchable around it measures at least 44 each way, which gives
 * the finger more room.
 */
const styles = StyleSheet.create({
  type: {
    position: 'absolute',
    bottom: -10,
    zIndex: 4,
    borderRadius: 20,
    paddingVertical: 4,
    paddingHorizontal: 10,
  },
  typeText: { fontWeight: 'bold', textTransform: 'uppercase' },
  follows: { flexDirection: 'row', gap: 40, marginTop: 20 },
  follow: { alignItems: 'center' },
  networks: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', marginTop: 20 },
  network: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
