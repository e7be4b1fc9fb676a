/*
 * Draws a row of an optional leading component, an optional icon and a title, styled by the theme
 * that its caller passes in. The same content goes into a touchable when there is an onPress and
 * into a plain view otherwise. Nothing is kept between renders.
 */
import type { ComponentType } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon, type IconRecord } from '@/ui/icons/Icon';

interface Props {
  title: string;
  icon?: IconRecord;
  global: GlobalStyles;
  colors: ThemeColors;
  style?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  color?: string; // of icon and title
  onPress?(): void; // without it the row takes no touches
  Before?: ComponentType;
}

/** A button for headers of forums and the like that looks as the app's own action buttons do. */
export default function ActionButtonDummy(props: Props) {
  const { title, icon, global, colors, style, titleStyle, color, onPress, Before } = props;
  // The caller's style comes last and so wins over the theme's.
  const look = [
    global.wrappedButton,
    global.wrappedTextButton,
    global.row,
    global.socialProfileButton,
    styles.apart,
    style,
  ];
  // Without a color the icon is black and the title takes the link color. The title's color comes
  // after titleStyle, which therefore can't change it.
  const content = (
    <>
      {Before ? <Before /> : null}
      {icon ? (
        <View style={global.wrappedActionIcon}>
          <Icon icon={icon} tintColor={color ?? '#000'} />
        </View>
      ) : null}
      <Text style={[global.wrappedTextButtonLabel, titleStyle, { color: color ?? colors.linkColor }]}>
        {title}
      </Text>
    </>
  );
  return onPress ? (
    <AppTouchableOpacity accessibilityLabel={title} onPress={onPress} style={look}>
      {content}
    </AppTouchableOpacity>
  ) : (
    <View style={look}>{content}</View>
  );
}

const styles = StyleSheet.create({ apart: { justifyContent: 'space-between' } });
