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
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { AppSwitch } from '../AppSwitch';
import { Icon } from '../icons/Icon';
import type { ActionButtonSpec } from './actionButtonSpec';
import { useButtonLoading } from './useButtonLoading';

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

/** After a press the sheet stays this long, so that the member sees what happens; in ms. */
const closingDelays = { handled: 300, run: 700, navigation: 1 };

function useSwitch(recorded: boolean) {
  const [state, setState] = useState(recorded);
  const last = useRef(recorded);
  useEffect(() => {
    if (last.current !== recorded) setState(recorded);
    last.current = recorded;
  }, [recorded]);
  return [state, setState] as const;
}

/** A row that does something with an item: at once, after a question, or with a line of text. */
export function ActionButton<T>(props: ActionButtonProps<T>) {
  const { button, object, closeBottomSheet, global, colors, textColor, Before } = props;
  const { calcFontSize } = useTheme();
  const dispatch = useAppDispatch();
  const stored = useAppSelector(state => button.getError?.(state));
  const [isLoading, startLoading] = useButtonLoading(button.label, props.error || stored);
  const [isLabelShown, showLabel] = useState(false);
  const [switchState, setSwitchState] = useSwitch(button.switchState ?? false);

  const hint = isLabelShown ? null : button.secondaryLabel?.(object, global, textColor, t);

  const closeAfter = (delay: number) =>
    closeBottomSheet && setTimeout(closeBottomSheet, button.isNavigation ? closingDelays.navigation : delay);
  const lastRun = useRef(-Infinity);
  const run = (text?: string) => {
    // The row can still be pressed while its sheet goes: once is enough.
    if (Date.now() - lastRun.current < closingDelays.run) return;
    lastRun.current = Date.now();
    const result = button.doFunction?.(object, text);
    if (button.useDispatch !== false && result) dispatch(result as never);
    if (!button.isNavigation) startLoading();
    closeAfter(closingDelays.run);
  };
  const ask = async (title: string) => {
    const text = await dialogs.prompt({
      title,
      initial: button.promptDefaultValue?.(object),
      ok: t('common:ok'),
      cancel: t('common:cancel'),
    });
    if (text !== null) run(text);
  };
  const press = () => {
    if (isLoading) return;
    if (button.onPress) {
      button.onPress();
      closeAfter(closingDelays.handled);
      return;
    }
    if (!button.doFunction) return;
    if (hint) return showLabel(true);
    const { isValid, errorTitle = '', errorMessage } = button.onPressValidation ?? {};
    if (errorMessage && isValid?.(object) === false) return dialogs.alert(errorTitle, errorMessage);
    if (button.promptMessage) return void ask(inWords(button.promptMessage));
    if (button.confirmMessage)
      return dialogs.alert(inWords(button.label ?? ''), inWords(button.confirmMessage), [
        { text: t('common:cancel'), style: 'cancel' },
        { text: t('common:confirm'), onPress: () => run() },
      ]);
    run();
  };

  const look = props.first
    ? [global.wrappedButton, global.wrappedTextButton]
    : [global.dialogPopupButton, styles.growing];
  const box = StyleSheet.flatten<ViewStyle>([
    look,
    global.row,
    styles.row,
    typeof props.style === 'function' ? props.style(button) : props.style,
    button.style,
  ]);
  const textStyle =
    typeof props.textStyle === 'function' ? props.textStyle(button, textColor) : props.textStyle;
  const ground = StyleSheet.flatten(textStyle)?.backgroundColor ?? box.backgroundColor; // some words have their own
  const warning = readableOn(colors.warningColor, typeof ground === 'string' ? ground : undefined);
  const tint = button.danger
    ? warning
    : button.highlight
      ? colors.linkColor
      : (textColor ?? colors.textColor);
  const iconTint = (button.iconColor && colors[button.iconColor]) || tint;
  const labelColor = button.highlight ? tint : button.danger ? warning : textColor;
  const faded = button.isInactive && styles.inactive;
  const pressHandler = button.isInactive ? button.onInactivePress : press;
  return (
    <Pressable
      role={button.hasSwitch ? undefined : 'button'}
      accessible={!button.hasSwitch} // a reader stops at the switch
      tabIndex={button.hasSwitch ? -1 : undefined}
      accessibilityLabel={
        props.spokenOf && button.label ? `${inWords(button.label)}, ${props.spokenOf}` : undefined
      }
      aria-busy={isLoading}
      disabled={Boolean(button.isInactive) && !button.onInactivePress}
      onPress={button.hasSwitch ? undefined : pressHandler}
      style={box}
    >
      <View style={[global.row, styles.start]}>
        {Before ? <Before /> : null}
        {!props.hideIcons && button.icon ? (
          <Icon icon={button.icon} size={26} tintColor={iconTint} styles={[styles.icon, faded]} />
        ) : null}
        {hint || (
          <Text style={[global.text, { color: labelColor }, styles.label, textStyle, faded]}>
            {button.label ? inWords(button.label) : null}
            {button.sublabel ? (
              <Text style={{ color: colors.descTextColor, fontSize: calcFontSize(12) }}>
                {' '}
                {button.sublabel}
              </Text>
            ) : null}
          </Text>
        )}
      </View>
      {button.hasSwitch ? (
        <AppSwitch
          colors={colors}
          accessibilityLabel={button.label ? inWords(button.label) : undefined}
          value={switchState}
          disabled={button.switchDisabled}
          onValueChange={value => {
            setSwitchState(value);
            button.switchOnValueChange?.(value);
          }}
        />
      ) : null}
      {isLoading ? (
        <ActivityIndicator
          size="small"
          color={StyleSheet.flatten(textStyle)?.color ?? textColor ?? colors.textIconColor}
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
