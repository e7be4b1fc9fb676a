/*
 * Draws a round button over a screen's lower end that runs the screen's own action, or opens the
 * sign-in modal for a guest. Its label and glyph are looked up by the action's key, and its height
 * above the edge is added up from the safe area, the tab bar and the intercom button.
 */
import { useContext } from 'react';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '@/config/languages/i18n';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useAuthModal } from '@/navigation/modalContext';
import { getBottomTabBarMaxHeight, KeptForTabBar } from '@/navigation/tabBarHeight';
import { device } from '@/platform/device';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';
import { roomForIntercom } from '../buttons/intercomRoom';
import { Icon } from '../icons/Icon';
import type { ScreenAction } from './HeaderAction';
import { ownActionOf } from './HeaderActions';
import { useIsMainScreen } from './useHeaderRoute';

const margin = 20;
const size = 56;

/** Over the lower end of a screen, in place of the action in its header. */
export default function FloatingAction({
  action,
  isForGuests,
}: {
  action: ScreenAction;
  isForGuests: boolean;
}) {
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const kept = useContext(KeptForTabBar);
  // On iOS a tab's first screen with nothing kept for the bar reaches beneath it, so the bar's
  // height is added below.
  const isOverTabs = useIsMainScreen() && device.os === 'ios' && kept === 0;
  const isGuest = useAppSelector(state => state.auth.isLoggedIn === false);
  const { showModal } = useAuthModal();
  // This return has to stay behind the hooks above, which React needs in the same order on each
  // render.
  if (isGuest && !isForGuests) return null;
  const { name, fontIconName } = ownActionOf(action.key);
  const below = correctBottomSafeArea(bottom) + (isOverTabs ? getBottomTabBarMaxHeight() : 0);
  // With no room needed for the intercom this is 10, and the margin of 20 wins; with 60 it is 70,
  // and the button moves up.
  const aboveIntercom = roomForIntercom() + margin / 2;
  return (
    <AppTouchableOpacity
      accessibilityLabel={t(name)}
      onPress={isGuest ? showModal : action.handler}
      style={[
        styles.button,
        { bottom: below + Math.max(margin, aboveIntercom), backgroundColor: colors.primaryButtonBg },
      ]}
    >
      <Icon icon={{ fontIconName, weight: 400 }} size={26} tintColor={colors.primaryButtonColor} />
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    end: margin,
    zIndex: 2,
    width: size,
    height: size,
    borderRadius: size / 2,
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: '0 2px 8px rgba(0, 0, 0, 0.25)',
  },
});
