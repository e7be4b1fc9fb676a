/*
 * Draws an icon in a circle and, on request, its label beneath. The two are siblings in a
 * fragment, so the parent's layout places them, and the parent also has to handle the press, as
 * nothing here does. While loading, a spinner in the same colour takes the icon's place and the
 * circle stays as it is.
 */
import {
  ActivityIndicator,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import type { Translate } from '@/common/text';
import { inWords } from '@/config/languages/i18n';
import { barTextScale } from '@/config/theme/dimensions';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { useTheme } from '@/store/useTheme';

import { Icon } from '../icons/Icon';
import { wholeWordScale } from '../wholeWords';
import type { ActionButtonSpec } from './actionButtonSpec';

export interface RoundIconButtonProps {
  button: Pick<ActionButtonSpec, 'icon' | 'label'>;
  /**
   * Has no effect together with highlight, which brings its own colour; without either the theme's
   * secondary button colour is used.
   */
  color?: string;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  /**
   * Also turns off the extra side margins, so first and last matter only for buttons without a
   * label.
   */
  withLabel?: boolean;
  loading?: boolean;
  first?: boolean;
  last?: boolean;
  highlight?: boolean;
  global: GlobalStyles;
  t: Translate;
}

/**
 * The label's font scale is reckoned for these 80 points, while its box may grow to 86, which
 * leaves a word that just fits a little room.
 */
const column = 80; // points that a button with a label has in its row

/** An icon in a circle, with its name below if there is room. */
export function RoundIconButton(props: RoundIconButtonProps) {
  const { button, withLabel, highlight, global } = props;
  const { colors } = useTheme();
  const color = highlight ? colors.bodyFrontBg : (props.color ?? colors.secondaryButtonColor);
  // Without a label this is an empty string. With withLabel set the box below is still drawn, and
  // its minimum height of 40 keeps the circle level with its neighbours.
  const label = button.label ? inWords(button.label) : '';
  return (
    <>
      <View
        style={[
          highlight
            ? global.wrappedIconButtonHighlight
            : [styles.circle, { backgroundColor: colors.secondaryButtonBg }],
          styles.centred,
          !withLabel && !props.first && styles.apartBefore,
          !withLabel && !props.last && styles.apartAfter,
          props.style,
        ]}
      >
        {props.loading ? (
          <ActivityIndicator size="small" color={color} style={styles.spinner} />
        ) : button.icon ? (
          <Icon icon={button.icon} size={26} tintColor={color} styles={styles.icon} />
        ) : null}
      </View>
      {withLabel ? (
        <View style={styles.label}>
          <Text
            numberOfLines={2}
            maxFontSizeMultiplier={wholeWordScale(label, column, 13, barTextScale)}
            style={[global.actionIconText, styles.text, props.labelStyle]}
          >
            {label}
          </Text>
        </View>
      ) : null}
    </>
  );
}

/**
 * The start and end margins of 15 win over the horizontal 5 of the circle. Without labels a first
 * button thus has 5 before it and 15 after it, and one in the middle has 15 on both sides.
 */
const styles = StyleSheet.create({
  circle: { width: 48, height: 48, borderRadius: 24, marginHorizontal: 5 },
  centred: { alignItems: 'center', justifyContent: 'center' },
  apartBefore: { marginStart: 15 },
  apartAfter: { marginEnd: 15 },
  icon: { width: 26, height: 26 },
  spinner: { opacity: 0.45 },
  label: {
    minHeight: 40,
    maxWidth: column + 6, // its neighbours seldom fill theirs
    paddingTop: 10,
  },
  text: { textAlign: 'center' },
});
