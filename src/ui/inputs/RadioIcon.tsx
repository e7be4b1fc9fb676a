/*
 * Draws the mark of an option, and in an answered question also speaks whether the option was
 * right or wrong. The multiselect flag picks between a glyph and a plain ring made of borders;
 * both take up the same square, so titles beside them line up. Colours and the ring's base style
 * come from the caller, which can build them on the ring style exported here.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';

import { Icon, type IconRecord } from '../icons/Icon';

export interface RadioIconProps {
  multiselect: boolean;
  selected: boolean;
  isRight: boolean;
  isWrong: boolean;
  color?: string;
  multipleChoiceIcon?: IconRecord;
  styles: {
    iconStyle?: StyleProp<ViewStyle>;
    radio: StyleProp<ViewStyle>;
    borderColor: string;
    uncheckedColor?: string;
    selectedStyleSingle?: StyleProp<ViewStyle>;
    selectedStyleMultiple?: object;
    iconColor?: string;
    rightColor?: string;
    wrongColor?: string;
  };
}

/** A glyph where several options can be chosen, else a ring that closes when its option is. */
export function RadioIcon(props: RadioIconProps) {
  const { multiselect, selected, isRight, isWrong, color, multipleChoiceIcon, styles: look } = props;
  const verdict = isWrong ? t('quiz:incorrect') : isRight ? t('quiz:correct') : undefined;
  // Without a verdict nothing is spread and the mark has no label; RadioOption's container already
  // tells whether the option is chosen.
  const spoken = verdict ? ({ role: 'img', 'aria-label': verdict } as const) : undefined;
  if (multiselect)
    return (
      <View {...spoken} style={styles.glyph}>
        <Icon
          icon={multipleChoiceIcon}
          size={glyphSize[selected ? 'ticked' : 'empty']}
          tintColor={color}
          styles={look.iconStyle as object}
        />
      </View>
    );
  // Later entries win. The chosen style may thicken the border, and a verdict then changes only
  // its colour: a chosen right option keeps its thick ring in rightColor. A verdict without a
  // colour leaves the ring as it was.
  return (
    <View
      {...spoken}
      style={[
        look.radio,
        { borderColor: look.uncheckedColor ?? look.borderColor },
        selected && look.selectedStyleSingle,
        isWrong && look.wrongColor !== undefined && { borderColor: look.wrongColor },
        isRight && look.rightColor !== undefined && { borderColor: look.rightColor },
      ]}
    />
  );
}

/**
 * The glyph's square uses this size too. Glyphs of 27 and 31 are centred in it and may reach past
 * its edges, so ticking doesn't move the row.
 */
const ringSize = 25;
/** Their drawings leave margins of two sizes around the circle, which is as large as a ring. */
const glyphSize = { ticked: 27, empty: 31 };

export const ringStyles = StyleSheet.create({
  ring: { width: ringSize, height: ringSize, borderRadius: ringSize / 2, borderWidth: 1.5 },
});

const styles = StyleSheet.create({
  glyph: { width: ringSize, height: ringSize, alignItems: 'center', justifyContent: 'center' },
});
