/*
 * Builds the arrow button that leads back to a course, as a plain function that returns an element
 * and calls no React hook itself. A press either dispatches a navigation to the course screen or
 * goes back one step, depending on the route name and on whether the course is known. If external
 * code has registered its own back button, that one is drawn inside a boundary which also receives
 * the standard button.
 */
import { CommonActions } from '@react-navigation/native';
import { type StyleProp, StyleSheet, Text, type TextStyle, type ViewStyle } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { barTextScale } from '@/config/theme/dimensions';
import { HookBoundary } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

interface Options {
  course: { id: Id } | undefined;
  navigation: ScreenNavigation;
  headerColor: string;
  styles?: StyleProp<ViewStyle>;
  text?: string;
  textStyle?: StyleProp<TextStyle>;
  courseRouteName?: string;
}

const courseScreen = 'CoursesSingleScreen';

/** The button's `styles` in a header, whose slot keeps the distance from the edge by itself. */
export const inHeader = { marginStart: 0 };

/** From any part of a course back to the course itself, however many of its parts lie between. */
export function backToCourseButton(options: Options) {
  const { course, navigation, headerColor, text, textStyle, courseRouteName = courseScreen } = options;
  // The caller's styles come last and win, which is how inHeader turns the start margin of 10 into
  // 0.
  const style = [own.button, options.styles];
  const press = () => {
    // Another courseRouteName, or a course that is undefined, leads to a plain goBack. Otherwise
    // the action carries the id as text for its key, so course 7 is asked for under '7'.
    const isCourse = courseRouteName === courseScreen && course !== undefined;
    navigation.dispatch(
      isCourse
        ? navigateAction({ name: courseScreen, params: { id: course.id, course }, key: String(course.id) })
        : CommonActions.goBack(),
    );
  };
  // An empty text leaves the arrow alone, and readers then hear the general word for back.
  const button = (
    <AppTouchableOpacity
      accessibilityLabel={text || t('common:back')}
      hitSlop={10}
      onPress={press}
      style={style}
    >
      <Icon fontIconName="angle-left" weight={400} tintColor={headerColor} />
      {text ? (
        <Text numberOfLines={2} maxFontSizeMultiplier={barTextScale} style={textStyle}>
          {text}
        </Text>
      ) : null}
    </AppTouchableOpacity>
  );
  const Custom = getExternalCodeSetup().screenHooksApi.BackButtonComponent;
  if (!Custom) return button;
  return (
    <HookBoundary hook={Custom} own={button}>
      <Custom {...{ navigation, headerColor, course, style }} containerStyle={style} />
    </HookBoundary>
  );
}

const own = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', minWidth: 32, minHeight: 44, marginStart: 10 },
});
