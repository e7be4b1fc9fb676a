import { CommonActions, type NavigationAction } from '@react-navigation/native';
import type { ReactElement } from 'react';
import { Pressable, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';

import { t } from '@/config/languages/i18n';
import { DEVICE_WIDTH } from '@/config/theme/dimensions';
import { getExternalCodeSetup } from '@/hooks/registry';

import { Icon } from '../icons/Icon';

interface Navigation {
  dispatch(action: NavigationAction): void;
  getState?(): { routes: readonly unknown[] } | undefined;
}

export interface BackButtonOptions {
  navigation: Navigation;
  headerColor?: string;
  delay?: boolean; // goes back 100 ms after the press
  text?: string;
  textStyle?: StyleProp<TextStyle>;
  textMaxWidth?: number;
  withUnderlay?: boolean;
  afterAction?: () => void;
  handlePressParam?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  styles?: StyleProp<ViewStyle>; // of the glyph's box
  underlayTheme?: 'dark' | 'light';
  colors?: object;
  fontIconName?: string;
  fontIconWeight?: number;
}

const calm = 500; // ms after a press in which nobody goes back again
const icon = { fontIconName: 'angle-left', weight: 400 };

/** The left part of a screen's header; nothing on the first screen of a stack. */
export function backButton(options: BackButtonOptions): ReactElement | null {
  const { navigation, headerColor, text = '', withUnderlay, afterAction, handlePressParam } = options;
  if ((navigation.getState?.()?.routes.length ?? 0) <= 1) return null;
  const { screenHooksApi } = getExternalCodeSetup() as {
    screenHooksApi?: { BackButtonComponent?: React.ComponentType<BackButtonOptions> | null };
  };
  const Custom = screenHooksApi?.BackButtonComponent;
  if (Custom) return <Custom {...options} />;

  let isGuarded = false;
  const goBack = () => {
    navigation.dispatch(CommonActions.goBack());
    afterAction?.();
  };
  const press = () => {
    if (handlePressParam) handlePressParam();
    else if (!isGuarded) {
      if (options.delay) setTimeout(goBack, 100);
      else goBack();
    }
    isGuarded = true;
    setTimeout(() => {
      isGuarded = false;
    }, calm);
  };
  return (
    <Pressable
      role="button"
      accessibilityLabel={text || t('common:back')}
      hitSlop={10}
      onPress={press}
      style={[styles.row, options.containerStyle]}
    >
      <Icon icon={icon} tintColor={headerColor} />
      {text ? (
        <Animated.Text
          numberOfLines={1}
          style={[
            { color: headerColor, maxWidth: options.textMaxWidth ?? DEVICE_WIDTH / 5 },
            withUnderlay && styles.apart,
            options.textStyle,
          ]}
        >
          {text}
        </Animated.Text>
      ) : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  apart: { marginStart: 8, marginEnd: 3 },
});
