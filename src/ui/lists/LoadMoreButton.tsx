/*
 * Draws a button that asks for the next page, with a spinner on it while `loading` is set. It
 * holds no state: the owner starts the load in `onPress` and reports progress back through
 * `loading`.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import type { Translate } from '@/common/text';
import { useTheme } from '@/store/useTheme';

import { AppTouchableWithoutFeedback } from '../buttons/AppTouchableWithoutFeedback';

interface Props {
  t: Translate;
  onPress?(): void;
  loading?: boolean;
  isAboveTabs?: boolean;
}

/** Ends a list that loads its next page only when it is told to. */
export function LoadMoreButton({ t, onPress, loading, isAboveTabs }: Props) {
  const { global, colors } = useTheme();
  return (
    <AppTouchableWithoutFeedback role="button" aria-busy={loading} onPress={onPress} style={styles.area}>
      <View style={[global.loadMoreButton, isAboveTabs && styles.raised]}>
        <Text style={global.loadMoreButtonText}>{t('list:loadMore')}</Text>
        {loading ? (
          <ActivityIndicator size="small" color={colors.primaryButtonColor} style={styles.spinner} />
        ) : null}
      </View>
    </AppTouchableWithoutFeedback>
  );
}

/**
 * The spinner is taken out of the layout, so the label doesn't shift when loading starts or ends.
 */
const styles = StyleSheet.create({
  area: { padding: 16 },
  raised: { marginBottom: 20 },
  spinner: { position: 'absolute', end: 30 },
});
