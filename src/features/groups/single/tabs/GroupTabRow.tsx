/*
 * Draws a group's tabs as a row of chips, with a placeholder while they are loading and nothing if
 * there are none. The labels become the filters of FilterRow and chipDetails supplies counts or
 * icons, so a press comes back as a label and is matched to its tab again. Tabs with the same
 * label share one chip, and pressing it opens the first of them. External code can replace the
 * badge through TabBadge.
 */
import { StyleSheet, View } from 'react-native';

import { GUTTER, LIST_FILTER_HEIGHT } from '@/config/theme/dimensions';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { TabLink } from '@/hooks/shared/tabLink';
import { useTheme } from '@/store/useTheme';
import { BubbleIcon } from '@/ui/filters/BubbleIcon';
import { FadingFilterItem } from '@/ui/filters/FadingFilterItem';
import { FilterRow } from '@/ui/filters/FilterRow';
import type { GlyphName } from '@/ui/icons/glyphs/names';

import { chipDetails } from './tabList';

/** A tab, or the choice of a topic, which has icons beside its name. */
export type GroupTab = TabLink & { leftIcon?: GlyphName; rightIcon?: GlyphName };

interface Props {
  tabs: readonly GroupTab[];
  isLoading: boolean;
}

/**
 * A chip leads to another screen, so none is ever marked as the current choice.
 */
const neverActive = () => false;

const Badge = ({ text }: { text: number | string }) => (
  <BubbleIcon text={text} containerStyle={styles.badge} textStyle={styles.count} />
);

/** What a group offers besides its posts, in a row above them. */
export function GroupTabRow({ tabs, isLoading }: Props) {
  const { global, colors } = useTheme();
  const ground = { backgroundColor: colors.bodyFrontBg };
  // Checked before the tabs are counted, so a row that is still loading keeps its height instead
  // of vanishing.
  if (isLoading)
    return (
      <View style={[styles.waiting, ground, global.bottomBorder]}>
        <FadingFilterItem />
      </View>
    );
  if (tabs.length === 0) return null;
  return (
    <View style={[ground, global.bottomBorder]}>
      <FilterRow
        filters={[...new Set(tabs.map(({ label }) => label))]}
        selectedFilter={null}
        getIsActive={neverActive}
        details={chipDetails(tabs)}
        onFilterPress={pressed => tabs.find(({ label }) => label === pressed)?.onPress()}
        renderBadge={(count, label) => (
          <HookComponent
            Custom={getExternalCodeSetup().socialGroupSingleApi.TabBadge}
            Default={Badge}
            item={{ label, count, onPress: () => undefined }}
            global={global}
            text={count}
            styles={styles}
          />
        )}
      />
    </View>
  );
}

/**
 * These styles are also handed to a custom badge, which may rely on the names badge and count.
 */
const styles = StyleSheet.create({
  waiting: { height: LIST_FILTER_HEIGHT, paddingHorizontal: GUTTER, justifyContent: 'center' },
  badge: { marginStart: 6 },
  count: { fontWeight: 'bold', textAlign: 'center' },
});
