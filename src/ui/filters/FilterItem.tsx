/*
 * Draws one row of an option list, with a check mark when it is chosen, and reports taps only
 * after they have calmed down. FilterItem hands HookComponent both the component that outside code
 * may have set and OptionRow as the default, along with the theme, so that either can draw the
 * row.
 */
import { useMemo } from 'react';
import {
  type ImageStyle,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { debounce } from '@/common/records';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useTheme } from '@/store/useTheme';

import { Icon } from '../icons/Icon';
import { useLatest } from '../sharedHooks/useLatest';
import type { SubFilterOption } from './subFilters';

interface Props {
  isSelected: boolean;
  onPress: () => void;
  text: string;
  style: StyleProp<ViewStyle>;
  /**
   * OptionRow asks only whether this is 0: the first row has no line above it.
   */
  index: number;
  icon: SubFilterOption['icon'];
  note?: string;
  isMultiple?: boolean; // several may be chosen
}

const calm = 250; // ms after the last tap of a series
const check = { fontIconName: 'check', weight: 300 };

function OptionRow({ isSelected, onPress, text, style, index, icon, note, isMultiple }: Props) {
  const { global, colors } = useTheme();
  const latest = useLatest(onPress);
  // Made once and kept: a new debounced function at a redraw between two taps would have a timer
  // of its own, and onPress would run twice. Taps at 0 and 100 ms give one call at about 350 ms,
  // and it goes to the onPress that is current by then.
  const press = useMemo(() => debounce(() => latest.current(), calm), [latest]);
  // The icon needs a bare colour, so it is read out of the link style.
  const { color } = StyleSheet.flatten<TextStyle>(global.link);
  return (
    <Pressable role={isMultiple ? 'checkbox' : 'radio'} aria-checked={isSelected} onPress={press}>
      <View style={[style, styles.row, { borderTopColor: colors.borderColor }, index === 0 && styles.first]}>
        <View style={styles.left}>
          {icon ? (
            <Icon
              icon={icon}
              tintColor={colors.textColor}
              styles={[global.optionItemIcon as ImageStyle, styles.icon]}
            />
          ) : null}
          <Text style={[global.filterText, styles.text, isSelected && global.activeListFilter]}>{text}</Text>
        </View>
        {note ? <Text style={global.textMeta}>{note}</Text> : null}
        {isSelected ? (
          <Icon icon={check} size={22} tintColor={color as string} rtlStyleFix="handled" />
        ) : null}
      </View>
    </Pressable>
  );
}

/** One choice of a list of them. */
export function FilterItem(props: Props) {
  const { global, colors } = useTheme();
  const Custom = getExternalCodeSetup().filterScreenApiHooks.FilterItemComponent;
  return <HookComponent Custom={Custom} Default={OptionRow} {...props} global={global} colors={colors} />;
}

const styles = StyleSheet.create({
  // Long names and large letters make a row higher.
  row: {
    height: 'auto',
    minHeight: 52,
    borderBottomWidth: 0,
    borderTopWidth: StyleSheet.hairlineWidth,
    gap: 10,
  },
  first: { borderTopWidth: 0 },
  left: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingVertical: 8 },
  icon: { marginEnd: 10 },
  text: { flexShrink: 1 },
});
