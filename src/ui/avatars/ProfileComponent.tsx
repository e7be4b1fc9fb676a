/*
 * Shows who is using the app, as an avatar or as an icon for guests, and can make it a button that
 * opens the profile. Login state, member and picture settings come from hooks, so the picture
 * follows them when they change.
 */
import { useNavigation } from '@react-navigation/native';
import type { ImageStyle, StyleProp, ViewStyle } from 'react-native';

import { titleTrim } from '@/common/text';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { navigateAction } from '@/navigation/navigateAction';
import { useAppSelector } from '@/store/hooks';

import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';
import { Icon } from '../icons/Icon';
import { AppAvatar } from './AppAvatar';
import { getProfileImageSource, usePictureSettings } from './memberPictures';

interface Props {
  size: number;
  colors: Pick<ThemeColors, 'primaryColor'>;
  style?: StyleProp<ViewStyle>;
  /**
   * Without it the bare picture is returned, and a press is left to whatever surrounds it.
   */
  navigateToProfile?: boolean;
}

const guestIcon = { fontIconName: 'user', weight: 100 };

/** The signed-in member's picture; a plain figure for guests. */
export function ProfileComponent({ size, colors, style, navigateToProfile }: Props) {
  const navigation = useNavigation();
  const user = useAppSelector(state => state.user.userObject);
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const settings = usePictureSettings();
  // The login state decides, not the member's record, which may be absent even then; hence the
  // optional name.
  const picture = isLoggedIn ? (
    <AppAvatar
      size={size}
      style={style}
      source={getProfileImageSource(user, settings)}
      name={titleTrim(user?.name)}
    />
  ) : (
    <Icon
      icon={guestIcon}
      size={size}
      tintColor={colors.primaryColor}
      styles={style as StyleProp<ImageStyle>}
    />
  );
  if (!navigateToProfile) return picture;
  // The random key differs for each press, so each one asks for a route of its own. A user of null
  // is passed on as undefined.
  const open = () =>
    navigation.dispatch(
      navigateAction({
        name: 'ProfileScreen',
        params: { user: user ?? undefined },
        key: `ProfileScreen${Math.random()}`,
      }),
    );
  return <AppTouchableOpacity onPress={open}>{picture}</AppTouchableOpacity>;
}
