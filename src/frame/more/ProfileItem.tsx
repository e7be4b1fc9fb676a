/*
 * Draws the member's row with picture, full name, optional handle and arrow, inside a wrapper told
 * to hide it from guests. One flag, made from the platform feature and the site settings, governs
 * both the press and the arrow, so a row that leads nowhere shows no arrow. The window width and
 * the name's font size together limit how far the name may be scaled up.
 */
import { StyleSheet, type TextStyle, View } from 'react-native';

import { displayUserName } from '@/common/text';
import { FeatureManager } from '@/config/features';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { isTabletOrIPad, useWindow, useWindowWidth } from '@/config/theme/windowSize';
import type { SettingsRecord } from '@/records/settings';
import { isPlatformDisabled } from '@/store/site/settingsChange';
import type { MemberViewModel } from '@/store/viewModels/members';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { getProfileImageSource } from '@/ui/avatars/memberPictures';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { Icon } from '@/ui/icons/Icon';
import { ShortText } from '@/ui/ShortText';
import { wholeWordScale } from '@/ui/wholeWords';

export interface ProfileItemProps {
  user: MemberViewModel;
  showProfile: boolean;
  hideHandle: boolean;
  colors: ThemeColors;
  global: GlobalStyles;
  /**
   * Inside the component, `styles` means the sheet at the end of the file and not this prop.
   */
  styles: object; // for customers' own rows
  settings: Partial<SettingsRecord>;
  profileAvatarType?: string;
  enableProfileGravatar?: unknown;
  defaultProfileAvatarType?: string;
  defaultCustomProfileAvatarImage?: string;
  navigateToUserProfile(): void;
}

/**
 * In a window 390 points wide, 390 - 155 = 235 points are left for the name. Change this number
 * along with the picture size, the paddings or the arrow, or the name's scale is worked out for
 * the wrong width.
 */
const besideName = 155; // points: margins, picture and arrow
const arrow = { fontIconName: 'angle-right', weight: 400 };

/** The signed-in member, on top of the More screen. */
export function ProfileItem(props: ProfileItemProps) {
  const { user, global, colors } = props;
  const marginTop = useWindow(isTabletOrIPad) ? 40 : 20;
  // The theme style may be nested or an array, so it is flattened before its size is read; 20
  // stands in when it sets none.
  const { fontSize = 20 } = StyleSheet.flatten<TextStyle>(global.moreName);
  const room = useWindowWidth() - besideName;
  // The window hooks above must run even when the row is hidden, so this return cannot move up.
  if (!props.showProfile) return null;
  const hasProfiles = FeatureManager.getIsPlatformEnabled();
  // When this is false the row stays visible with name and picture, but it is disabled.
  const isEnabled = hasProfiles && !isPlatformDisabled(props.settings);
  // The cast loosens the type check between the view model and what this function expects, so
  // compare the two by hand when either changes. The source is worked out even for a user without
  // avatarUrl, but is then not drawn.
  const picture = getProfileImageSource(user as Parameters<typeof getProfileImageSource>[0], {
    avatarType: props.profileAvatarType,
    enableGravatar: props.enableProfileGravatar,
    defaultAvatarType: props.defaultProfileAvatarType,
    defaultCustomAvatarImage: props.defaultCustomProfileAvatarImage,
  });
  return (
    <AuthWrapper actionOnGuestLogin="hide">
      <AppTouchableOpacity
        accessibilityLabel={user.fullname}
        disabled={!isEnabled}
        onPress={props.navigateToUserProfile}
        style={[global.itemHeader, global.roundBox, styles.row, { marginTop }]}
      >
        {user.avatarUrl ? <AppAvatar size={50} source={picture} style={styles.avatar} /> : null}
        <View style={styles.names}>
          <ShortText
            lines={1}
            maxFontSizeMultiplier={wholeWordScale(user.fullname, room, fontSize)}
            style={[global.moreName, styles.name]}
          >
            {user.fullname}
          </ShortText>
          {!props.hideHandle && user.nicename ? (
            <ShortText lines={1} style={global.screenMeta}>
              {displayUserName(user.nicename)}
            </ShortText>
          ) : null}
        </View>
        {isEnabled ? <Icon icon={arrow} size={28} tintColor={colors.textIconColor} /> : null}
      </AppTouchableOpacity>
    </AuthWrapper>
  );
}

const styles = StyleSheet.create({
  row: {
    paddingVertical: 20,
    paddingStart: 16,
    alignItems: 'center',
  },
  avatar: { marginEnd: 12 },
  names: { flex: 1 },
  name: { marginBottom: 4 },
});
