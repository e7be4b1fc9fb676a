import { StyleSheet, Text } from 'react-native';

import { useTheme } from '@/store/useTheme';
import type { GlyphName } from '@/ui/icons/glyphs/names';

import { Icon } from '../icons/Icon';
import { AppActivityIndicator } from '../loaders/AppActivityIndicator';
import { AppTouchableOpacity, type TouchableProps } from './AppTouchableOpacity';

interface Props extends Omit<TouchableProps, 'children'> {
  label: string;
  icon?: GlyphName; // after the label
  isLoading?: boolean;
}

/** Leads from a part of something to the rest of it: "See all", "Show more". Stands at the head or the end of a section. */
export function MoreLink({ label, icon, isLoading, style, ...press }: Props) {
  const { global, colors } = useTheme();
  return (
    <AppTouchableOpacity disabled={isLoading} {...press} style={[styles.link, style]}>
      <Text style={[global.seeLink, styles.label]}>{label}</Text>
      {icon ? <Icon fontIconName={icon} weight={400} size={20} tintColor={colors.primaryColor} /> : null}
      {isLoading ? <AppActivityIndicator colors={colors} size="small" /> : null}
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  link: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 4, minHeight: 44 },
  label: { flexShrink: 1 },
});
