/*
 * Draws a reaction in one of two ways, chosen by the record's type. An fx-icons record becomes a
 * white glyph on a disc of its icon_color, or the picture at its uri when the font lacks the
 * glyph. Any other record is a rounded picture from icon_path, and Icon gets null when there is no
 * path.
 */
import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { glyphMap } from './glyphs/glyphs';
import { Icon } from './Icon';

export interface ReactionIconRecord {
  type?: string;
  icon?: string;
  icon_color?: string;
  icon_path?: string;
  uri?: string;
}

interface Props {
  icon: ReactionIconRecord;
  style?: StyleProp<ViewStyle>;
  rtlStyleFix?: 'handled' | 'notHandled';
}

/** A reaction's picture, or its glyph in white on its coloured disc. */
export function ReactionIcon({ icon, style, rtlStyleFix }: Props) {
  if (icon.type !== 'fx-icons')
    return (
      <Icon
        icon={icon.icon_path ? { uri: icon.icon_path } : null}
        styles={[{ borderRadius: 50 }, style as StyleProp<ImageStyle>]}
        rtlStyleFix={rtlStyleFix}
      />
    );
  // The glyph takes 70% of the disc: a height of 40 gives 28. A height that is missing or a string
  // such as '50%' can't be multiplied, so 14 is used.
  const { height } = StyleSheet.flatten(style) ?? {};
  const side = typeof height === 'number' ? height * 0.7 : 14;
  return (
    <View style={[styles.disc, style, { backgroundColor: icon.icon_color }]}>
      <Icon
        icon={
          icon.icon && glyphMap[icon.icon]
            ? { fontIconName: icon.icon, fontIconVariant: 'filled' }
            : { uri: icon.uri ?? '' }
        }
        tintColor="#FFFFFF"
        styles={{ width: side, height: side }}
        rtlStyleFix={rtlStyleFix}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  disc: { borderRadius: 50, alignItems: 'center', justifyContent: 'center' },
});
