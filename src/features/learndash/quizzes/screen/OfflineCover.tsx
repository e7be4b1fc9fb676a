/*
 * Draws a notice that the connection is gone, with an icon, a title and a message. The caller
 * supplies the navigation bar, the layout styles and the translation, and decides when the notice
 * is shown; the colours are read from the theme here.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import type { Translate } from '@/common/text';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  renderNav(): ReactNode;
  wrapperCompsStyle?: StyleProp<ViewStyle>;
  styles: {
    wrapper: StyleProp<ViewStyle>;
    container: StyleProp<ViewStyle>;
    title: StyleProp<TextStyle>;
    message: StyleProp<TextStyle>;
  };
  global: GlobalStyles;
  t: Translate;
}

/** Lies over the quiz while there is no connection: what the member has written stays as it is below. */
export function OfflineComponent({ renderNav, wrapperCompsStyle, styles: look, global, t }: Props) {
  const { colors } = useTheme();
  // Later styles win: the body colour replaces a background set in look.wrapper, and
  // wrapperCompsStyle can still change both.
  return (
    <View role="alert" style={[look.wrapper, { backgroundColor: colors.bodyBg }, wrapperCompsStyle]}>
      {renderNav()}
      <View style={look.container}>
        <Icon fontIconName="wifi-slash" weight={400} size={90} tintColor={colors.descLightTextColor} />
        <Text role="heading" style={[global.emptyTitle, look.title]}>
          {t('quiz:offlineAlertTitle')}
        </Text>
        <Text style={[global.emptyDesc, { color: colors.descTextColor }, look.message]}>
          {t('quiz:offlineAlertMessage')}
        </Text>
      </View>
    </View>
  );
}

/**
 * Has the four keys that the styles prop asks for. The wrapper takes the free room of its parent;
 * placing it over something is left to the caller's styles.
 */
export const offlineStyles = StyleSheet.create({
  wrapper: { flex: 1 },
  container: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 5, paddingHorizontal: 40 },
  title: { textAlign: 'center' },
  message: { textAlign: 'center', maxWidth: 320 },
});
