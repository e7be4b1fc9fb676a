import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useTheme } from '@/store/useTheme';

/** Below the rows, while the next page is on its way. */
export function ListSpinner() {
  const { colors } = useTheme();
  return (
    <View style={styles.box}>
      <ActivityIndicator size="small" color={colors.textIconColor} />
    </View>
  );
}

const styles = StyleSheet.create({ box: { alignItems: 'center', paddingVertical: 20 } });
