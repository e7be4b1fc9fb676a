/*
 * Draws a multiline text field for one quiz answer and sends each edit to the question's state.
 * The stored input is read once as the field's starting text; after that, data flows only outward,
 * from the field through writeText to updateQuestionState. The exported component gathers theme,
 * styles and callbacks and hands them to HookComponent together with a possible custom component
 * from quizAnswersApi and the default one. Both therefore have to work with the same set of props.
 */
import { type ComponentType, type PropsWithChildren, useCallback, useMemo, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import type { Translate } from '@/common/text';
import { t as translate } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import { keyboard } from '@/platform/keyboard';
import { useTheme } from '@/store/useTheme';
import { AppTouchableWithoutFeedback } from '@/ui/buttons/AppTouchableWithoutFeedback';
import { Field } from '@/ui/inputs/Field';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import type { QuestionViewModel, TextInputProps } from '../types';
import { untouched, writeText } from './answerStates';
import { useFirstAnswer } from './useFirstAnswer';

interface FieldProps {
  Wrapper: ComponentType<
    PropsWithChildren<{ accessible?: boolean; onPress?(): void; style?: StyleProp<ViewStyle> }>
  >;
  wrapperOnPress(): void;
  styles: {
    wrapperStyle: StyleProp<ViewStyle>;
    containerStyle: StyleProp<ViewStyle>;
    inputStyle: StyleProp<TextStyle>;
    placeholderTextColor: string;
  };
  /**
   * Starting text only: the field is uncontrolled, so a later change of this prop is not a way to
   * replace what has been typed.
   */
  defaultValue?: string;
  onChangeText(text: string): void;
  t: Translate;
  question: QuestionViewModel;
}

/**
 * The wrapper comes in as a prop, so a custom component can use it too. It gets accessible={false}
 * because an accessible parent would merge its children into one element and hide the field from
 * screen readers.
 */
const FreeAnswerComponent = (props: FieldProps) => {
  const { Wrapper, wrapperOnPress, styles: look, defaultValue, onChangeText, t } = props;
  return (
    <Wrapper accessible={false} onPress={wrapperOnPress} style={look.wrapperStyle}>
      <View style={look.containerStyle}>
        <Field
          isPlain
          multiline
          defaultValue={defaultValue}
          onChangeText={onChangeText}
          placeholder={t('quiz:writeHere')}
          placeholderTextColor={look.placeholderTextColor}
          autoComplete="off"
          spellCheck={false}
          autoCorrect={false}
          style={look.inputStyle}
        />
      </View>
    </Wrapper>
  );
};

/** An answer in the member's own words. The field keeps its text: it isn't drawn again while they write. */
export function QuestionFreeAnswerInput(props: TextInputProps) {
  const { object, questionState, textInputStyle } = props;
  const { global, colors } = useTheme();
  useFirstAnswer(props, untouched({ input: null }));
  // The initializer runs on the first render only, so text stored by later edits never comes back
  // as a new default. A null input becomes undefined, which leaves the placeholder visible.
  const [defaultValue] = useState(() => questionState?.questionInternalState.input ?? undefined);
  const update = useLatest(props.updateQuestionState);
  // Reads update.current when the text arrives, not when the callback is made. The callback can
  // thus keep its identity across renders and still reach the newest updateQuestionState.
  const change = useCallback((text: string) => update.current(writeText(text)), [update]);
  // Rebuilt only when the theme or the caller's style changes. textInputStyle goes to all three
  // layers and stands last in the arrays, so it wins over the styles before it.
  const look = useMemo(
    () => ({
      wrapperStyle: textInputStyle,
      containerStyle: [styles.container, textInputStyle],
      inputStyle: [
        global.quizTextInput,
        styles.input,
        { backgroundColor: colors.bodyFrontBg },
        textInputStyle,
      ],
      placeholderTextColor: colors.descLightTextColor,
    }),
    [global, colors, textInputStyle],
  );
  return (
    <HookComponent
      Custom={getHookApiByName('quizAnswersApi')?.FreeAnswerComponent}
      Default={FreeAnswerComponent}
      Wrapper={AppTouchableWithoutFeedback}
      wrapperOnPress={() => keyboard.dismiss()}
      styles={look}
      defaultValue={defaultValue}
      onChangeText={change}
      t={translate}
      question={object}
    />
  );
}

const styles = StyleSheet.create({
  container: { marginBottom: 20 },
  input: { minHeight: 240, paddingTop: 14, paddingBottom: 14, textAlignVertical: 'top' },
});
