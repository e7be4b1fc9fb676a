/*
 * Draws a button that holds an icon and no text, so its accessible name comes from the
 * translations. Whether it looks active, and what a tap does, is left to the caller.
 */
import { Pressable, StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';

import { Icon } from '../icons/Icon';

const icon = { fontIconName: 'filter-alt', weight: 400 };

/** Opens everything that a list can be filtered by. */
export function FilterAllButton({ active, onPress }: { active?: boolean; onPress(): void }) {
  const { global, colors } = useTheme();
  return (
    <Pressable
      role="button"
      accessibilityLabel={t('subFilter:title')}
      aria-expanded={active}
      hitSlop={7}
      onPress={onPress}
      style={[
        global.iosSingleFilterWrap,
        styles.button,
        active ? [global.activeBg, global.activeBorder] : { borderColor: colors.borderColor },
      ]}
    >
      <Icon icon={icon} size={24} tintColor={active ? colors.linkColor : colors.textIconColor} />
    </Pressable>
  );
}

/**
 * With a width of 30 and no side padding, the icon of 24 has 3 left on either side, border
 * included.
 */
const styles = StyleSheet.create({
  button: { width: 30, paddingHorizontal: 0, marginEnd: 6, borderWidth: StyleSheet.hairlineWidth },
});
