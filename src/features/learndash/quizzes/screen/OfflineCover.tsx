import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { Translate } from '@/common/text';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { useTheme } from '@/store/useTheme';
import { EmptyList } from '@/ui/loaders/EmptyList';

interface Props {
  renderNav(): ReactNode;
  wrapperCompsStyle?: StyleProp<ViewStyle>;
  global: GlobalStyles;
  t: Translate;
}

/** Lies over the quiz while there is no connection: what the member has written stays as it is below. */
export function OfflineComponent({ renderNav, wrapperCompsStyle, global, t }: Props) {
  const { colors } = useTheme();
  return (
    <View
      role="alert"
      style={[StyleSheet.absoluteFill, { backgroundColor: colors.bodyBg }, wrapperCompsStyle]}
    >
      {renderNav()}
      <View style={styles.middle}>
        <EmptyList
          global={global}
          emptyText={{
            icon: { fontIconName: 'wifi-slash', weight: 400 },
            title: t('quiz:offlineAlertTitle'),
            text: t('quiz:offlineAlertMessage'),
          }}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ middle: { flex: 1, justifyContent: 'center' } });
