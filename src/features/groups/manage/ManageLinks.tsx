import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { TabLinksList } from '@/ui/settingsList/TabLinksList';

type Props = Omit<ComponentProps<typeof TabLinksList>, 'global' | 'colors'>;

/** The pages on which a group is changed, as a card of rows. */
export function ManageLinks(props: Props) {
  const { global, colors } = useTheme();
  return (
    <View style={[styles.ground, { backgroundColor: colors.bodyBg }]}>
      <TabLinksList
        {...props}
        topSeparator={false}
        contentContainerStyle={styles.card}
        global={global}
        colors={colors}
      />
    </View>
  );
}

const styles = StyleSheet.create({ ground: { flex: 1 }, card: { marginHorizontal: GUTTER } });
