/*
 * Builds the part of a profile above its tabs: a card with name, handle and buttons, and a round
 * picture that straddles the card's upper edge. The parts go through HookComponent, so custom code
 * can replace a default or fill a slot that has none. The window's width gives the picture's size,
 * from which the circle, its position and the card's padding are derived, so these have to change
 * together. The caller decides through top where the card begins.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { formatDate } from '@/common/dates';
import { displayUserName } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { useWindowWidth } from '@/config/theme/windowSize';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { MemberViewModel } from '@/store/viewModels/members';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';

import { ProfileAvatarUpload } from '../pictures/ProfileAvatarUpload';
import { ProfileButtons } from './ProfileButtons';

interface Props {
  user: MemberViewModel;
  isOwnAccount: boolean;
  buttons: readonly ActionButtonSpec<MemberViewModel>[];
  /**
   * Serves as padding above the card and as the line on which the circle is centred.
   */
  top: number; // points of the cover that stay free
}

/**
 * The shape shared by the two replaceable containers: a custom one gets the same styles object and
 * has to render the children itself, or what lies inside disappears.
 */
interface Wrapped<Styles> {
  styles: Styles;
  children?: ReactNode;
}

/**
 * Half of it shows on each side, a ring of 4 points.
 */
const rim = 8; // points by which the white circle is wider than the picture
/**
 * A window 390 points wide gives 120.9, cut to 120. From about 452 points on, the upper limit of
 * 140 applies instead.
 */
const avatarShare = 0.31; // of the window's width
const largestAvatar = 140;

/** A customer's own colour for the words below a cover. Phones take an undefined one for black. */
function textColor({ coverSrc }: MemberViewModel) {
  // Without a cover or a configured colour the result is undefined, which leaves the colour of the
  // theme's text style in force. The callers put it last in the style array, so that a colour
  // given here wins.
  const color = getExternalCodeSetup().cssApi.customColors.profileHeaderTextColor;
  return coverSrc && color ? { color } : undefined;
}

interface NameProps {
  user: MemberViewModel;
  global: GlobalStyles;
  topicLoading: boolean;
}
const UserFullName = ({ user, global, topicLoading }: NameProps) => (
  <View style={styles.name}>
    <Text role="heading" numberOfLines={3} style={[global.xProfileTitle, styles.centred, textColor(user)]}>
      {user.fullname}
    </Text>
    {topicLoading ? <ActivityIndicator size="small" /> : null}
  </View>
);

interface HandleProps {
  user: MemberViewModel;
  global: GlobalStyles;
  hideHandle: boolean;
}
/**
 * Renders nothing for a member without a nicename, or where the hooks ask for the handle to be
 * hidden.
 */
const UserHandle = ({ user, global, hideHandle }: HandleProps) =>
  user.nicename && !hideHandle ? (
    <Text style={[global.xProfileSubtitle, styles.centred, styles.handle, textColor(user)]}>
      {displayUserName(user.nicename)}
    </Text>
  ) : null;

/**
 * The prop is renamed to given so that it does not shadow the styles of this module. The same is
 * done in AvatarFrame.
 */
const Details = ({ styles: given, children }: Wrapped<{ wrapper: StyleProp<ViewStyle> }>) => (
  <View style={given.wrapper}>{children}</View>
);

/**
 * The default frame reads container alone; the three numbers are there for a custom container that
 * does its own layout.
 */
interface FrameStyles {
  container: StyleProp<ViewStyle>;
  avatarContainerSize: number;
  headerTopOffset: number;
  height: number;
}
const AvatarFrame = ({ styles: given, children }: Wrapped<FrameStyles>) => (
  <View style={given.container}>{children}</View>
);

/** Who the member is, on a card that lies over the cover's lower edge. */
export function ProfileHeader({ user, isOwnAccount, buttons, top }: Props) {
  const { global, colors } = useTheme();
  const width = useWindowWidth();
  // Reduced to a boolean in the selector, so that the header renders again when loading starts or
  // ends and not for other changes of the state.
  const topicLoading = useAppSelector(state => state.userProfile.topicLoading?.type === 'loading');
  const hooks = getExternalCodeSetup().profileScreenHooksApi;
  const { hideHandle } = hooks;
  // Bound to the current language here, so the component that shows the registration date gets a
  // ready formatter.
  const formatDateFunc = formatDate(useAppSelector(state => state.config.language));
  const size = Math.min(Math.floor(width * avatarShare), largestAvatar);
  // For a picture of 120 the circle is 128. With top at 190 it starts at 190 - 64 = 126, so its
  // centre lies on the card's edge, and the card's padding of 64 + 10 = 74 keeps the words 10
  // points below it.
  const circle = size + rim;
  // Props common to the slots for type, registration and following, which have no default
  // component here.
  const of = { user, global, t, isUserProfile: true };
  return (
    <View style={{ paddingTop: top }}>
      <HookComponent
        Custom={hooks.ProfileHeaderWrapper}
        Default={Details}
        styles={{
          wrapper: [styles.card, { backgroundColor: colors.bodyFrontBg, paddingTop: circle / 2 + 10 }],
        }}
      >
        <HookComponent Custom={hooks.BeforeDetailsComponent} user={user} />
        <HookComponent
          Custom={hooks.UserFullNameComponent}
          Default={UserFullName}
          {...{ user, global, topicLoading }}
        />
        <HookComponent Custom={hooks.UserTypeComponent} {...of} />
        <HookComponent
          Custom={hooks.UserHandleComponent}
          Default={UserHandle}
          {...{ user, global, hideHandle }}
        />
        <HookComponent Custom={hooks.UserRegisteredComponent} {...of} formatDateFunc={formatDateFunc} />
        <HookComponent Custom={hooks.UserFollowingComponent} {...of} colors={colors} />
        <HookComponent Custom={hooks.AfterDetailsComponent} user={user} />
        {buttons.length > 0 ? <ProfileButtons user={user} buttons={buttons} /> : null}
      </HookComponent>
      <HookComponent
        Custom={hooks.UserAvatarContainer}
        Default={AvatarFrame}
        styles={{
          container: [
            styles.circle,
            { top: top - circle / 2, width: circle, height: circle, borderRadius: circle / 2 },
          ],
          avatarContainerSize: circle,
          headerTopOffset: top,
          height: circle,
        }}
      >
        <HookComponent
          Custom={hooks.UserAvatar}
          Default={ProfileAvatarUpload}
          user={user}
          isOwnAccount={isOwnAccount}
          t={t}
          global={global}
          size={size}
        />
      </HookComponent>
      <HookComponent Custom={hooks.AfterProfileHeader} user={user} />
    </View>
  );
}

/**
 * The circle is absolute and comes after the card among the children, so it is drawn over the card
 * and takes no room there. That is why the card makes up for it with its own padding.
 */
const styles = StyleSheet.create({
  card: { borderTopStartRadius: 20, borderTopEndRadius: 20, paddingHorizontal: 20, paddingBottom: 20 },
  name: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  centred: { textAlign: 'center' },
  handle: { marginTop: 4 },
  circle: {
    position: 'absolute',
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'white',
  },
});
