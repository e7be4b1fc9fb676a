/*
 * Puts an item's actions in a row and moves what doesn't fit into a sheet behind the last place.
 * Every action shown takes one of three forms: a button that opens a sheet for it alone, a row of
 * words, or a round icon. The index from the map decides which one is first and may be
 * highlighted.
 */
import type { ComponentType, ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import type { Translate } from '@/common/text';
import { inWords } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';

import { ActionButton } from './ActionButton';
import type { ActionButtonSpec } from './actionButtonSpec';
import { ActionIconButton } from './ActionIconButton';
import { ActionSheetButton } from './ActionSheetButton';
import type { ActionSheetHeaderProps } from './ActionSheetHeader';
import { RoundIconButton, type RoundIconButtonProps } from './RoundIconButton';

interface Props<T> {
  object: T;
  actionButtons?: readonly ActionButtonSpec<T>[];
  error?: unknown;
  maxButtons?: number; // places in the row; the last one holds the rest when there are more
  withLabel?: boolean;
  hideIcons?: boolean; // words only
  spokenOf?: string; // whose buttons they are, where several stand in a list
  highlightFirst?: boolean;
  color?: string;
  textStyle?: StyleProp<TextStyle>;
  buttonStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  bottomSheetHeaderProps?: Omit<ActionSheetHeaderProps, 'closeBottomSheet' | 'global' | 'colors'>;
  moreIconColor?: string;
  renderButton?(): ReactNode; // the face of the last place
  BottomSheetButton?: ComponentType<RoundIconButtonProps>;
  t: Translate;
}

/** What can be done with an item, side by side. */
export function ActionButtonList<T>(props: Props<T>) {
  const { object, actionButtons = [], maxButtons = Infinity, withLabel, highlightFirst, t } = props;
  const { textStyle, buttonStyle, BottomSheetButton = RoundIconButton } = props;
  const { global, colors } = useTheme();
  const color = props.color ?? colors.textColor;
  const fits = actionButtons.length <= maxButtons;
  // One place is given up for the button with the rest: five actions and three places show two and
  // leave three for the sheet, while three actions fill the three places. With one place,
  // everything goes into the sheet. Without maxButtons, everything fits.
  const shown = fits ? actionButtons : actionButtons.slice(0, maxButtons - 1);
  // Shared by the sheets of single actions and the one with the rest.
  const sheet = {
    object,
    headerProps: props.bottomSheetHeaderProps,
    iconSize: 28,
    color: props.moreIconColor,
    touchableStyle: withLabel && styles.labelled,
  };

  const draw = (button: ActionButtonSpec<T>, at: number) => {
    const highlight = highlightFirst && at === 0;
    // `last` counts among all the actions, not only those shown: with two of five in the row, the
    // last index is 4 and neither button gets the mark.
    const place = { first: at === 0, last: at === actionButtons.length - 1, error: props.error, global };
    // Tested before the icon, so hideIcons has no say here. The face shows actionIcon and
    // actionLabel, while the spec itself becomes the only row of the sheet.
    if (button.opensBottomSheet)
      return (
        <ActionSheetButton
          {...sheet}
          key={button.label}
          accessibilityLabel={inWords(button.actionLabel ?? button.label ?? '')}
          actionButtons={[button]}
          renderButton={() => (
            <BottomSheetButton
              button={{ icon: button.actionIcon, label: button.actionLabel }}
              color={color}
              labelStyle={textStyle} // it stands on the page, not on the button's ground
              withLabel
              highlight={highlight}
              style={[buttonStyle, highlight && { backgroundColor: colors.highlightColor }]}
              global={global}
              t={t}
            />
          )}
        />
      );
    // Without an icon to show, the action becomes a row of words. A highlighted round icon goes
    // without buttonStyle, whereas the face of a sheet button keeps it and lays the highlight
    // colour over it.
    return props.hideIcons || !button.icon ? (
      <ActionButton
        {...place}
        key={at}
        button={button}
        object={object}
        spokenOf={props.spokenOf}
        colors={colors}
        textColor={color}
        textStyle={textStyle}
        hideIcons={props.hideIcons}
        style={buttonStyle}
      />
    ) : (
      <ActionIconButton
        {...place}
        key={at}
        button={button}
        object={object}
        highlight={highlight}
        color={color}
        withLabel={withLabel}
        labelStyle={textStyle}
        style={highlight ? undefined : buttonStyle}
      />
    );
  };
  // The shown actions are the beginning of the list, so their indexes hold for the full list too,
  // and the sheet starts exactly where they end: no action is lost or drawn twice.
  return (
    <View style={[global.row, props.containerStyle]}>
      {shown.map(draw)}
      {fits ? null : (
        <ActionSheetButton
          {...sheet}
          accessibilityLabel={t('common:more')}
          actionButtons={actionButtons.slice(shown.length)}
          renderButton={props.renderButton}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ labelled: { width: 80, alignItems: 'center' } });
