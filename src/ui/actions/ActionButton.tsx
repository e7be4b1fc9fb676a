/*
 * Draws an action as a row with its icon, its words and, at the end, a switch, a spinner or a
 * second icon. lookOf settles the styles and tints first; a press then goes to useButtonPress,
 * together with the callbacks for loading, closing the sheet and marking a hint as read. With a
 * switch the row itself takes no press: the switch keeps its own state and reports changes to the
 * spec.
 */
import { type ComponentType, useEffect, useRef, useState } from 'react';
import {
  ActivityIndicator,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { readableOn } from '@/common/colors';
import { inWords, t } from '@/config/languages/i18n';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { AppSwitch } from '../AppSwitch';
import { Icon } from '../icons/Icon';
import type { ActionButtonSpec } from './actionButtonSpec';
import { useButtonLoading } from './useButtonLoading';
import { useButtonPress } from './useButtonPress';

export interface ActionButtonProps<T = unknown> {
  button: ActionButtonSpec<T>;
  object: T;
  closeBottomSheet?(): void;
  error?: unknown;
  first?: boolean;
  global: GlobalStyles;
  colors: ThemeColors;
  textColor?: string;
  textStyle?: StyleProp<TextStyle> | ((button: ActionButtonSpec<T>, color?: string) => StyleProp<TextStyle>);
  style?: StyleProp<ViewStyle> | ((button: ActionButtonSpec<T>) => StyleProp<ViewStyle>);
  hideIcons?: boolean;
  spokenOf?: string; // tells a reader whose button it is, where several stand in a list
  Before?: ComponentType;
}

/**
 * Keeps a switch's state here so that it moves at once, and follows the recorded value only when
 * that changes. Recorded false and switched on by hand, it stays on through renders that still say
 * false; once the record goes to true and later back to false, it goes off.
 */
function useSwitch(recorded: boolean) {
  const [state, setState] = useState(recorded);
  const last = useRef(recorded);
  useEffect(() => {
    if (last.current !== recorded) setState(recorded);
    last.current = recorded;
  }, [recorded]);
  return [state, setState] as const;
}

/** How the row, its words and its icon look, as their list, the customer's code and the button itself want it. */
function lookOf<T>({ button, first, global, colors, textColor, style, textStyle }: ActionButtonProps<T>) {
  // Later styles win: `growing` overrides a fixed height from the global style, the list's style
  // comes after both, and the button's own has the last word. Flattened, because the background is
  // read from it below.
  const box = StyleSheet.flatten<ViewStyle>([
    first ? [global.wrappedButton, global.wrappedTextButton] : [global.dialogPopupButton, styles.growing],
    global.row,
    styles.row,
    typeof style === 'function' ? style(button) : style,
    button.style,
  ]);
  const text = StyleSheet.flatten(typeof textStyle === 'function' ? textStyle(button, textColor) : textStyle);
  const ground = text?.backgroundColor ?? box.backgroundColor; // some words have their own
  // The warning colour is fitted to the ground it stands on: that of the words if they have one,
  // else that of the box. React Native colours may also be objects, which are left out here.
  const warning = readableOn(colors.warningColor, typeof ground === 'string' ? ground : undefined);
  const plain = button.highlight ? colors.linkColor : (textColor ?? colors.textColor);
  // Danger goes before highlight: a button with both gets the warning colour.
  const tint = button.danger ? warning : plain;
  // iconColor names an entry of the theme and wins even over the danger tint; if the theme has no
  // such entry, the icon takes the tint of the row.
  return {
    box,
    text,
    iconTint: (button.iconColor && colors[button.iconColor]) || tint,
    labelColor: button.danger || button.highlight ? tint : textColor,
  };
}

function Switch<T>({ button, colors }: Pick<ActionButtonProps<T>, 'button' | 'colors'>) {
  const [isOn, setOn] = useSwitch(button.switchState ?? false);
  return (
    <AppSwitch
      colors={colors}
      accessibilityLabel={button.label ? inWords(button.label) : undefined}
      value={isOn}
      disabled={button.switchDisabled}
      onValueChange={value => {
        // Comes first, so the switch doesn't wait for the callback's effect to reach the record.
        setOn(value);
        button.switchOnValueChange?.(value);
      }}
    />
  );
}

/** A row that does something with an item: at once, after a question, or with a line of text. */
export function ActionButton<T>(props: ActionButtonProps<T>) {
  const { button, object, closeBottomSheet, spokenOf, global, colors, textColor, Before } = props;
  const { calcFontSize } = useTheme();
  const stored = useAppSelector(state => button.getError?.(state));
  // An error from the caller goes before the one the spec finds in the store.
  const [isLoading, startLoading] = useButtonLoading(button.label, props.error || stored);
  const [isHintRead, readHint] = useState(false);
  // The hint stands in the label's place until it has been read, and then stays away for as long
  // as the row is mounted. If there is no hint to show, the label is drawn and the press gets no
  // readHint.
  const hint = isHintRead ? null : button.secondaryLabel?.(object, global, textColor, t);
  const press = useButtonPress({
    button,
    object,
    readHint: hint ? () => readHint(true) : undefined,
    closeBottomSheet,
    startLoading,
  });

  const { box, text, iconTint, labelColor } = lookOf(props);
  // Serves as the drawn words and as the start of what a reader says: "Edit" with spokenOf
  // "Holidays" is read as "Edit, Holidays".
  const label = button.label ? inWords(button.label) : undefined;
  const faded = button.isInactive && styles.inactive;
  const pressOnce = () => {
    // Loading doesn't disable the row, so this check keeps a second press from starting the action
    // again.
    if (!isLoading) press();
  };
  // An inactive button runs its own handler instead of the action, for example to explain itself;
  // without one the row is disabled.
  const onPress = button.isInactive ? button.onInactivePress : pressOnce;
  return (
    <Pressable
      role={button.hasSwitch ? undefined : 'button'}
      accessible={!button.hasSwitch} // a reader stops at the switch
      tabIndex={button.hasSwitch ? -1 : undefined}
      accessibilityLabel={spokenOf && label ? `${label}, ${spokenOf}` : undefined}
      aria-busy={isLoading}
      disabled={Boolean(button.isInactive) && !button.onInactivePress}
      onPress={button.hasSwitch ? undefined : onPress}
      style={box}
    >
      <View style={[global.row, styles.start]}>
        {Before ? <Before /> : null}
        {!props.hideIcons && button.icon ? (
          <Icon icon={button.icon} size={26} tintColor={iconTint} styles={[styles.icon, faded]} />
        ) : null}
        {hint || (
          <Text style={[global.text, { color: labelColor }, styles.label, text, faded]}>
            {label}
            {button.sublabel ? (
              <Text style={{ color: colors.descTextColor, fontSize: calcFontSize(12) }}>
                {' '}
                {button.sublabel}
              </Text>
            ) : null}
          </Text>
        )}
      </View>
      {button.hasSwitch ? <Switch {...{ button, colors }} /> : null}
      {isLoading ? (
        <ActivityIndicator
          size="small"
          color={text?.color ?? textColor ?? colors.textIconColor}
          style={styles.spinner}
        />
      ) : null}
      {button.iconRight ? (
        <View style={styles.endBox}>
          <Icon icon={button.iconRight} size={22} tintColor={button.iconRightTintColor} />
        </View>
      ) : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { justifyContent: 'space-between' },
  growing: { height: 'auto', minHeight: 48, paddingVertical: 8 }, // Long labels and large texts take more lines.
  start: { flexShrink: 1 },
  icon: { width: 26, height: 26, marginStart: 2, marginEnd: 12 },
  label: { flexShrink: 1 },
  inactive: { opacity: 0.5 },
  spinner: { opacity: 0.7, marginStart: 3, marginEnd: 12 },
  endBox: { width: 30, height: 30, marginStart: 12, alignItems: 'center', justifyContent: 'center' },
});
