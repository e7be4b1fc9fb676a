import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isAndroidEdgeToEdge } from '@/config/theme/dimensions';

/** Colours the area behind the system's navigation bar where the app reaches under it. */
export function Android15NavigationBar({ backgroundColor }: { backgroundColor: string }) {
  const { bottom } = useSafeAreaInsets();
  return isAndroidEdgeToEdge ? <View style={[styles.bar, { height: bottom, backgroundColor }]} /> : null;
}

const styles = StyleSheet.create({
  bar: { position: 'absolute', bottom: 0, start: 0, end: 0, zIndex: -1, pointerEvents: 'none' },
});
