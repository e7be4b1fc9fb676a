/*
 * Follows outside links by running `useOutsideLinks`, and covers the app with a spinner while that
 * hook reports that it is resolving one. It has to stay mounted for this, even though it draws
 * nothing the rest of the time.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useTheme } from '@/store/useTheme';

import { useOutsideLinks } from '../links/useOutsideLinks';
import type { NavigationService } from '../service';

/** Follows links from outside the app, under a cover while the site explains one. */
export function OutsideLinks({ navigationService }: { navigationService: NavigationService }) {
  const isResolving = useOutsideLinks(navigationService);
  const { colors } = useTheme();
  return isResolving ? (
    <View style={[StyleSheet.absoluteFill, styles.cover, { backgroundColor: colors.bodyFrontBg }]}>
      <ActivityIndicator size="large" color={colors.highlightColor} />
    </View>
  ) : null;
}

const styles = StyleSheet.create({ cover: { alignItems: 'center', justifyContent: 'center' } });
