/*
 * Builds the back button of a header from plain options. A press asks mayGoBack, which remembers
 * the last step back per navigation object, and then goes back at once or after a short delay. A
 * customer's component may replace the arrow; the app's own row is then handed to the boundary
 * around it.
 */
import { CommonActions, type NavigationAction } from '@react-navigation/native';
import type { ComponentType, ReactElement } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { useWindowWidth } from '@/config/theme/windowSize';
import { HookBoundary } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import type { ScreenNavigation } from '@/navigation/types';

import { BackRow, mayGoBack } from './BackRow';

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
  course?: object; // where the way back leads to one
  style?: StyleProp<ViewStyle>; // of that way, for a customer's button
  fontIconName?: string;
  fontIconWeight?: number;
}

interface CustomersProps {
  Custom: ComponentType<BackButtonOptions & { navigation: ScreenNavigation }>;
  options: BackButtonOptions;
}

/**
 * The window width needs a hook, and backButton is called as a plain function, so the reading
 * happens in this component. Text and width are defaults that the options override; a window 400
 * wide gives 80.
 */
function CustomersButton({ Custom, options }: CustomersProps) {
  const textMaxWidth = useWindowWidth() / 5;
  return (
    <Custom
      text=""
      textMaxWidth={textMaxWidth}
      {...options}
      navigation={options.navigation as ScreenNavigation}
    />
  );
}

/** The left part of a screen's header; nothing on the first screen of a stack. */
export function backButton(options: BackButtonOptions): ReactElement | null {
  const { navigation, withUnderlay, afterAction, handlePressParam } = options;
  // A navigation without getState counts as having no routes and gets no button.
  if ((navigation.getState?.()?.routes.length ?? 0) <= 1) return null;
  const goBack = () => {
    navigation.dispatch(CommonActions.goBack());
    afterAction?.();
  };
  const press = () => {
    // Asked before the handler is looked at, so a press that goes to handlePressParam also starts
    // the calm time. The handler itself runs whatever the answer is. With a delay, the calm time
    // outlasts the 100 ms, so a double press sets one timer.
    const isFree = mayGoBack(navigation);
    if (handlePressParam) handlePressParam();
    else if (isFree && options.delay) setTimeout(goBack, 100);
    else if (isFree) goBack();
  };
  const row = (
    <BackRow
      onPress={press}
      color={options.headerColor}
      text={options.text}
      textStyle={[withUnderlay && styles.apart, options.textStyle]}
      textMaxWidth={options.textMaxWidth}
      style={options.containerStyle}
    />
  );
  const Custom = getHookApiByName('screenHooksApi')?.BackButtonComponent;
  if (!Custom) return row;
  return (
    <HookBoundary hook={Custom} own={row}>
      <CustomersButton Custom={Custom} options={options} />
    </HookBoundary>
  );
}

const styles = StyleSheet.create({ apart: { marginStart: 8, marginEnd: 3 } });
