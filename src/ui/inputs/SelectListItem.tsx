/*
 * Lays out a pressable row for menus and for lists with one choice: an icon at the start, a title,
 * and details at the end. It keeps no state; whether it acts as a button or as a radio follows
 * from isSelected being given at all.
 */
import type { ReactNode } from 'react';
import {
  ActivityIndicator,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { useTheme } from '@/store/useTheme';

import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';
import { Icon } from '../icons/Icon';

interface Props {
  title: string;
  titleStyle?: StyleProp<TextStyle>;
  subtitle?: string;
  leftIcon?: ReactNode;
  /**
   * Replaces the arrow. Null counts as no icon, so with showRightArrow the arrow would appear.
   */
  rightIcon?: ReactNode;
  showRightArrow?: boolean;
  /**
   * Adds a spinner before the right icon; the row can still be pressed.
   */
  loading?: boolean;
  /**
   * False still makes the row a radio, an unchosen one; leave it undefined for a plain button.
   */
  isSelected?: boolean; // in a list of which one row is chosen
  onPress(): void;
  touchableStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
}

export function SelectListItem(props: Props) {
  const { leftIcon, rightIcon, subtitle, isSelected } = props;
  const { global, colors } = useTheme();
  const arrow = props.showRightArrow ? (
    <Icon fontIconName="arrow-right" weight={400} size={12} tintColor={colors.textIconColor} />
  ) : null;
  return (
    <AppTouchableOpacity
      role={isSelected === undefined ? 'button' : 'radio'}
      aria-checked={isSelected}
      onPress={props.onPress}
      style={[styles.touchable, { backgroundColor: colors.bodyFrontBg }, props.touchableStyle]}
    >
      <View style={[styles.row, { marginStart: leftIcon ? 18 : 5 }]}>
        {leftIcon}
        <View style={[styles.row, styles.texts, props.containerStyle]}>
          <Text style={[global.settingsItemTitle, styles.title, props.titleStyle]}>{props.title}</Text>
          {subtitle ? <Text style={{ color: colors.descLightTextColor }}>{subtitle}</Text> : null}
          {props.loading ? <ActivityIndicator size="small" color={colors.textIconColor} /> : null}
          {rightIcon ?? arrow}
        </View>
      </View>
    </AppTouchableOpacity>
  );
}

/**
 * The title takes the free width and so pushes subtitle, spinner and icon to the end.
 */
const styles = StyleSheet.create({
  touchable: { minHeight: 60, justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center' },
  texts: { flex: 1, paddingVertical: 8 },
  title: { flex: 1 },
});
