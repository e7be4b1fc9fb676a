/*
 * Draws an icon, a title and a text in a centred column for a list without rows. The words come
 * from the caller unless the app is known to be offline, and a missing or empty part is left out.
 * The room for the title is worked out before drawing, because both the width of the column and
 * the limit on the title's growth depend on the system's text size.
 */
import {
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { useTextScale, useWindowWidth } from '@/config/theme/windowSize';

import { Icon, type IconRecord } from '../icons/Icon';
import { wholeWordScale } from '../wholeWords';

export interface EmptyText {
  icon?: IconRecord;
  title?: string;
  text?: string;
}

interface Props {
  global: GlobalStyles;
  emptyText: EmptyText;
  style?: StyleProp<ViewStyle>;
  iconStyle?: StyleProp<ImageStyle>;
  online?: boolean;
}

const offlineIcon = { fontIconName: 'wifi-slash', weight: 400 };

/** In place of a list that has nothing to show, or can't be asked for. */
export function EmptyList({ global, emptyText, style, iconStyle, online }: Props) {
  // Only a strict false counts as offline; with `online` undefined the caller's words stand. The
  // offline notice has no text at all, so `text` is undefined, not '', and the box takes the
  // minimum height of 260.
  const { icon, title, text }: EmptyText =
    online === false ? { icon: offlineIcon, title: t('empty:noInternet') } : emptyText;
  const look = StyleSheet.flatten(global.emptyIcon) as ImageStyle & { tintColor?: string };
  const { color, fontSize = 20 } = StyleSheet.flatten<TextStyle>(global.emptyTitle); // the fainter one can't be read
  // Large system text widens the column, small text never narrows it: a scale of 1.5 gives 360
  // points, 0.8 still gives 240.
  const maxWidth = widest * Math.max(1, useTextScale());
  // The narrower of window and column counts. With a window of 320 and a gutter of, say, 16, this
  // is min(288, 240) = 240, and at a text scale of 1.5 min(288, 360) = 288.
  const room = Math.min(useWindowWidth() - 2 * GUTTER, maxWidth);
  return (
    <View style={[styles.box, style, { height: 'auto', minHeight: text === '' ? 225 : 260 }]}>
      <View style={[styles.column, { maxWidth }]}>
        {icon ? <Icon icon={icon} size={90} tintColor={look.tintColor} styles={[look, iconStyle]} /> : null}
        {title ? (
          <Text
            role="heading"
            maxFontSizeMultiplier={wholeWordScale(title, room, fontSize)}
            style={[global.emptyTitle, styles.text]}
          >
            {title}
          </Text>
        ) : null}
        {text ? <Text style={[global.emptyDesc, { color }, styles.text]}>{text}</Text> : null}
      </View>
    </View>
  );
}

const widest = 240; // points, in usual letters: so the lines stand in the middle as a block

const styles = StyleSheet.create({
  box: { width: '100%', alignItems: 'center', justifyContent: 'flex-end', marginBottom: 80 },
  column: { alignItems: 'center', marginHorizontal: GUTTER },
  text: { textAlign: 'center', marginBottom: 5 },
});
