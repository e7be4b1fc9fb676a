import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';

import { AppDelayedRendering } from './AppDelayedRendering';

/** Over the middle of the app, while something is on its way that has no place on the screen yet. */
export function WaitingBox({ delay }: { delay: number }) {
  const { colors } = useTheme();
  return (
    <AppDelayedRendering loaderDelay={delay} renderChildrenDirectly>
      <View role="status" aria-label={t('common:loading')} style={styles.place}>
        <View style={[styles.box, { backgroundColor: colors.bodyFrontBg, borderColor: colors.borderColor }]}>
          <ActivityIndicator color={colors.primaryButtonBg} />
        </View>
      </View>
    </AppDelayedRendering>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  box: { padding: 16, borderRadius: 12, borderWidth: StyleSheet.hairlineWidth },
});
