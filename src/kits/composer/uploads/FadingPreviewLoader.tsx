/*
 * Holds the place of a link's card while its preview loads, with a spinner and caption where the
 * picture will be and two pulsing lines for the texts.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { FadingLoader } from '@/ui/loaders/FadingLoader';

interface Props {
  colors: ThemeColors;
  global: GlobalStyles;
  /**
   * Not read here, only handed on to the pulsing lines with the other props.
   */
  navigation?: { isFocused(): boolean };
}

const pulse = 3000; // ms

/** Stands where the card of a link will appear. */
export function FadingPreviewLoader(props: Props) {
  const { colors, global } = props;
  // Flattening turns the theme's style into one plain object, so its font size can be read. The
  // first line takes that height, or 16 if none is set.
  const { fontSize = 16 } = StyleSheet.flatten(global.blogItemTitle);
  return (
    <View style={[styles.card, { backgroundColor: colors.softGround }]}>
      <View style={styles.picture}>
        <ActivityIndicator />
        <Text style={[global.text, { color: colors.descTextColor }]}>{t('common:loadingPreview')}</Text>
      </View>
      <View style={styles.lines}>
        <FadingLoader
          {...props}
          type="textLine"
          width="40%"
          height={fontSize}
          size={fontSize}
          duration={pulse}
        />
        <FadingLoader {...props} type="metaTextLine" width="60%" duration={pulse} />
      </View>
    </View>
  );
}

/**
 * The fixed height keeps room for the spinner before any picture exists.
 */
const styles = StyleSheet.create({
  card: { width: '100%', marginTop: 16, borderRadius: 10, overflow: 'hidden' },
  picture: { height: 150, alignItems: 'center', justifyContent: 'center', gap: 8 },
  lines: { padding: 20, gap: 10 },
});
