import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';

import { TabLinksList } from './TabLinksList';

type Props = Omit<ComponentProps<typeof TabLinksList>, 'global' | 'colors'>;

/** Pages to choose from, such as those on which something is changed, as a card of rows. */
export function LinksCard(props: Props) {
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
