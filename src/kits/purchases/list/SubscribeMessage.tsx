/*
 * Renders the HTML that the site's purchase settings hold for the product screens, centred and
 * over the full width, and nothing at all when that text is empty or absent.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';

import { CustomHTML } from '@/content/html/CustomHTML';
import { useAppSelector } from '@/store/hooks';
import { getIapSettings } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';

/** What the site says above its products. */
export const SubscribeMessage = memo(function SubscribeMessage() {
  const { global } = useTheme();
  // Comes from the settings in the app's store, so a change there redraws the message in spite of
  // memo.
  const { subscribe_message: html } = useAppSelector(getIapSettings);
  return html ? (
    <CustomHTML
      source={{ html }}
      allowedAllTags
      baseStyle={StyleSheet.flatten([global.productDescription, styles.text])}
      containerStyle={styles.box}
    />
  ) : null;
});

const styles = StyleSheet.create({
  text: { textAlign: 'center' },
  box: { width: '100%', paddingVertical: 4 },
});
