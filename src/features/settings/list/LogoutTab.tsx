/*
 * Draws the logout button, or a spinner in its place while logging out. The parent owns both the
 * flag and the action; a press just calls back, and the new flag comes in through the props.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import type { Translate } from '@/common/text';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { useTitleScale } from '@/ui/settingsList/OneTitleSize';

interface Props {
  _globalStyles: GlobalStyles;
  t: Translate;
  isLoggingOut: boolean;
  logout(): void;
}

/**
 * The label is on the button and not just in its text, so a screen reader still has a name for it
 * when the spinner replaces the text.
 */
export function LogoutTab({ _globalStyles: global, t, isLoggingOut, logout }: Props) {
  const { colors } = useTheme();
  const titleScale = useTitleScale();
  return (
    <View style={global.tabLinksContainer}>
      <AppTouchableOpacity
        role="button"
        aria-label={t('settings:logout')}
        aria-busy={isLoggingOut}
        onPress={() => {
          // The button stays enabled while the spinner turns, so this check is what keeps a second
          // press from calling logout again.
          if (!isLoggingOut) logout();
        }}
        style={global.logout}
      >
        {isLoggingOut ? (
          <ActivityIndicator size="small" color={colors.warningColor} />
        ) : (
          <View style={[global.logoutInner, styles.inner]}>
            <Icon fontIconName="power-on" weight={400} size={24} tintColor={colors.warningColor} />
            <Text
              maxFontSizeMultiplier={titleScale}
              style={[global.settingsItemTitle, { color: colors.warningColor }]}
            >
              {t('settings:logout')}
            </Text>
          </View>
        )}
      </AppTouchableOpacity>
    </View>
  );
}

const styles = StyleSheet.create({ inner: { gap: 10 } });
