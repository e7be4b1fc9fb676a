import type { ReactElement } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import type { GlobalStyles } from '@/config/theme/globalStyle';

import { BackRow, mayGoBack } from './BackRow';

interface Options {
  navigation: { goBack(): void };
  global: GlobalStyles;
  name?: string; // ready to show
  styles?: StyleProp<ViewStyle>;
  textMaxWidth?: number;
}

/** The way back from a page of a profile or group, named after it; also on the first screen of a stack. */
export function backButtonProfile(options: Options): ReactElement {
  const { navigation, global, name, styles } = options;
  const { color, maxWidth, ...textStyle } = StyleSheet.flatten<TextStyle>(global.headerText);
  return (
    <BackRow
      onPress={() => {
        if (mayGoBack(navigation)) navigation.goBack();
      }}
      color={color as string | undefined}
      text={name}
      textStyle={textStyle}
      textMaxWidth={options.textMaxWidth ?? (maxWidth as number | undefined)}
      style={styles}
    />
  );
}
