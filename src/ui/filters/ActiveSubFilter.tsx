/*
 * Draws a chip that stands for a group of choices: an optional icon, a label and an arrow inside a
 * FilterLink. A press hands subFilterKey back through showFilter, and what opens is up to the
 * caller. The same isActive goes to the link, the label and both icons, so that they change
 * together.
 */
import { StyleSheet } from 'react-native';

import { useTheme } from '@/store/useTheme';

import { glyph } from '../icons/glyph';
import type { GlyphName } from '../icons/glyphs/names';
import { Icon } from '../icons/Icon';
import { FilterLink } from './FilterLink';
import { Label } from './Label';

/** Tells that a chip opens something. */
export function ChipArrow({ isActive }: { isActive?: boolean }) {
  const { colors } = useTheme();
  return (
    <Icon
      icon={arrow}
      size={22}
      tintColor={isActive ? colors.linkColor : colors.textIconColor}
      styles={styles.arrow}
    />
  );
}

interface Props {
  subFilterKey: string;
  label: string;
  showFilter(key: string): void;
  disableSubFilters?: boolean;
  isActive?: boolean;
  isLast?: boolean;
  leftIcon?: GlyphName;
}

/**
 * One object for all arrows, made once. It stands below ChipArrow but is read only when that
 * draws, after the module has run.
 */
const arrow = { fontIconName: 'angle-down', weight: 400 };

/** The chip of one kind of choice; it opens what there is to choose from. */
export function ActiveSubFilter(props: Props) {
  const { subFilterKey, label, showFilter, disableSubFilters, isActive, isLast, leftIcon } = props;
  const { colors } = useTheme();
  return (
    <FilterLink
      disabled={disableSubFilters}
      isActive={isActive}
      isLast={isLast}
      aria-haspopup="dialog"
      onPress={() => showFilter(subFilterKey)}
    >
      {leftIcon ? (
        <Icon
          icon={glyph(leftIcon)}
          size={20}
          tintColor={isActive ? colors.linkColor : colors.textIconColor}
          styles={styles.leftIcon}
        />
      ) : null}
      <Label disabled={disableSubFilters} isActive={isActive}>
        {label}
      </Label>
      <ChipArrow isActive={isActive} />
    </FilterLink>
  );
}

/**
 * Start and end swap sides in a right-to-left layout, so the gaps stay between icon, label and
 * arrow.
 */
const styles = StyleSheet.create({
  arrow: { marginTop: 1, marginEnd: 3, marginStart: 4 },
  leftIcon: { marginEnd: 5 },
});
