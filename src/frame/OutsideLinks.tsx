import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useIsLinkWaiting } from '@/navigation/links/pressedLinks';
import { useOutsideLinks } from '@/navigation/links/useOutsideLinks';
import type { NavigationService } from '@/navigation/service';
import { useTheme } from '@/store/useTheme';
import { WaitingBox } from '@/ui/loaders/WaitingBox';

const shortWait = 100; // ms that need no sign of waiting

/** Follows links from outside the app, under a cover while the site explains one; those inside show a spinner. */
export function OutsideLinks({ navigationService }: { navigationService: NavigationService }) {
  const isResolving = useOutsideLinks(navigationService);
  const isWaiting = useIsLinkWaiting();
  const { colors } = useTheme();
  if (!isResolving) return isWaiting ? <WaitingBox delay={shortWait} /> : null;
  return (
    <View style={[StyleSheet.absoluteFill, styles.cover, { backgroundColor: colors.bodyFrontBg }]}>
      <ActivityIndicator size="large" color={colors.highlightColor} />
    </View>
  );
}

const styles = StyleSheet.create({ cover: { alignItems: 'center', justifyContent: 'center' } });
