/*
 * Builds the card at the top of a profile: picture, name, handle and joining date, badges, follow
 * counts and social links. Many pieces go through HookComponent, which is handed the customer's
 * component from the registry next to the app's own and the props for them. The flag isUserProfile
 * decides how much is shown; without it the picture, the name, the points and the social links
 * remain. Theme, language and hooks are read here once and passed down.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { formatDate } from '@/common/dates';
import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ProfileGroupRecord } from '@/records/profile';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { GamipressBadgeData } from '@/store/viewModels/gamipress';
import type { MemberViewModel } from '@/store/viewModels/members';

import { ProfileAchievements, ProfileRanks } from '../gamipress/profileBadges';
import { ProfileAvatarUpload } from '../pictures/ProfileAvatarUpload';
import {
  SocialLinks,
  UserHandleComponent,
  UserRegisteredComponent,
  XProfileGamipressProfilePoints,
  XProfileUserFollowingComponent,
  XProfileUserFullName,
  XProfileUserType,
} from './headerPieces';
import { TextDot } from './TextDot';

/**
 * The badge data is not part of the member's view model, so whoever renders the header has to add
 * it first.
 */
export type ProfileView = MemberViewModel & { gamipressBadges: GamipressBadgeData };

/**
 * xProfile holds the field groups and serves only the social links at the foot of the card. The
 * optional flags count as off when they are left out.
 */
interface Props {
  user: ProfileView;
  xProfile: readonly ProfileGroupRecord[];
  isUserProfile?: boolean;
  isFollowEnabled?: boolean;
  isDisplayProfileTypeEnabled?: boolean;
  isOwnAccount?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * One number sets both the picture's size and the height of the box around it. As the height is
 * fixed, a type label in the box does not push the name down: the name's row starts 94 + 22 = 116
 * below the card's padding.
 */
const avatarSize = 94;
/**
 * The picker is asked to crop with a circular overlay.
 */
const roundCrop = { cropping: true, cropperCircleOverlay: true };

/** The member at a glance, above what they tell about themselves. */
export function XProfileHeader(props: Props) {
  const { user, xProfile, isUserProfile, isOwnAccount } = props;
  const { global, colors } = useTheme();
  const language = useAppSelector(state => state.config.language);
  const hooks = getExternalCodeSetup().profileScreenHooksApi;
  // Further down this is joined with a missing nicename, so a member without one has the handle
  // hidden whatever the hook says.
  const { hideHandle } = hooks;
  // gamipressBadges must be an object here, since it is taken apart without a fallback.
  const { points, achievements, ranks } = user.gamipressBadges;
  // The points, achievements and ranks share these props, and each adds its own data. A change
  // here reaches all three.
  const badges = { userId: user.id, containerStyle: styles.badges, colors, global };
  // The caller's style comes after the card's own and the theme's background, so it can override
  // either.
  return (
    <View style={[styles.card, { backgroundColor: colors.bodyFrontBg }, props.style]}>
      <View style={styles.avatar}>
        <HookComponent
          Custom={hooks.XProfileUserAvatar}
          Default={ProfileAvatarUpload}
          user={user}
          isOwnAccount={isOwnAccount}
          t={t}
          global={global}
          size={avatarSize}
          imagePickerProps={roundCrop}
        />
        {isUserProfile && props.isDisplayProfileTypeEnabled ? (
          <HookComponent
            Custom={hooks.XProfileUserTypeComponent}
            Default={XProfileUserType}
            user={user}
            styles={styles}
          />
        ) : null}
      </View>
      <HookComponent
        Custom={hooks.XProfileUserFullNameComponent}
        Default={XProfileUserFullName}
        user={user}
        styles={{ text: [global.xProfileTitle, styles.centred] }}
      />
      {isUserProfile ? (
        <View style={styles.line}>
          <HookComponent
            Custom={hooks.XProfileUserHandleComponent}
            Default={UserHandleComponent}
            name={user.nicename}
            hideHandle={hideHandle || !user.nicename}
            colors={colors}
            styles={{ text: global.xProfileNicename }}
          />
          <TextDot color={colors.descLightTextColor} style={styles.dot} />
          <HookComponent
            Custom={hooks.XProfileUserRegisteredComponent}
            Default={UserRegisteredComponent}
            user={user}
            global={global}
            t={t}
            formatDateFunc={formatDate(language, false, 'll')}
          />
        </View>
      ) : null}
      <HookComponent
        Custom={hooks.XProfileGamipressProfilePoints}
        Default={XProfileGamipressProfilePoints}
        {...badges}
        data={points}
        isUserProfile={isUserProfile}
      />
      {isUserProfile ? (
        <>
          <ProfileAchievements {...badges} data={achievements} />
          <ProfileRanks {...badges} data={ranks} />
        </>
      ) : null}
      {isUserProfile && props.isFollowEnabled ? (
        <HookComponent
          Custom={hooks.XProfileUserFollowingComponent}
          Default={XProfileUserFollowingComponent}
          user={user}
          global={global}
          styles={styles}
          t={t}
        />
      ) : null}
      <SocialLinks groups={xProfile} />
    </View>
  );
}

/**
 * The whole sheet is handed to the type label and the follow piece, a customer's versions
 * included. Renaming a key can therefore affect components that read it from their props.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'center', borderRadius: 12, padding: 20 },
  avatar: { height: avatarSize, alignItems: 'center', marginBottom: 22 },
  centred: { textAlign: 'center' },
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 4,
  },
  dot: { marginHorizontal: 7 },
  badges: { marginTop: 20 },
});
