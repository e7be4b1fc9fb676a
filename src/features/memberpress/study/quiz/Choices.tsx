/*
 * Draws the questions that are answered by picking from a list: one of several, several at once,
 * or a point on a scale. The three components take the same props and hand each option to Radio,
 * with a verdict from judge when there is a review. None of them holds the answer: a press calls
 * save, and the new value comes back through the props. Under review no onChange is passed on, so
 * the choices can only be looked at.
 */
import { useRef } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { fromPhp } from '@/common/records';
import { useWindowHeight } from '@/config/theme/windowSize';
import { useTheme } from '@/store/useTheme';

import type { InputProps } from './inputProps';
import { listOf, verdictOn } from './questions';
import { Radio } from './Radio';

/**
 * Gives undefined while the quiz is being answered, since review is then missing, and Radio gets
 * no verdict to colour.
 */
const judge = ({ question, value, review }: InputProps, option: string) =>
  review && verdictOn(question, option, value, review.showAnswers);

const trueFalse = ['True', 'False']; // as the site writes them, in every language

/** One answer out of several. */
export function OneChoice(props: InputProps) {
  const { question, value, save, review } = props;
  // A true-false question ignores any options of its own. Other types without options draw an
  // empty group instead of failing.
  const options = question.type === 'true-false' ? trueFalse : (question.options ?? []);
  return (
    <View role="radiogroup" style={styles.list}>
      {options.map((option, at) => (
        <Radio
          key={at}
          title={option}
          isChecked={option === value}
          verdict={judge(props, option)}
          onChange={review ? undefined : () => save(option)}
        />
      ))}
    </View>
  );
}

export function MultipleAnswer(props: InputProps) {
  const { question, value, save, review } = props;
  // Ticking appends, so the saved list follows the order of ticking: with A and C chosen, ticking
  // B saves A, C, B. Unticking removes every entry equal to the option.
  const chosen = listOf(value);
  return (
    <View style={styles.list}>
      {question.options?.map((option, at) => (
        <Radio
          key={at}
          isMultiple
          title={option}
          isChecked={chosen.includes(option)}
          verdict={judge(props, option)}
          onChange={
            review
              ? undefined
              : isChecked => save(isChecked ? [...chosen, option] : chosen.filter(each => each !== option))
          }
        />
      ))}
    </View>
  );
}

/** A point between two ends. The chosen one is in sight from the start. */
export function LikertScale(props: InputProps) {
  const { question, value, save, review } = props;
  const { global } = useTheme();
  const windowHeight = useWindowHeight();
  const column = useRef<ScrollView>(null);
  // A ref and not state, since setting it must not cause a render. Once true it stays so until the
  // component is unmounted.
  const isPlaced = useRef(false);
  const { lowLabel, highLabel } = fromPhp(question.settings);
  // Scrolls once at most. Layout events can come again, for example when the window changes, and
  // must not pull the list away from where the reader has moved it.
  const showChosen = (y: number) => {
    if (isPlaced.current) return;
    isPlaced.current = true;
    requestAnimationFrame(() => column.current?.scrollTo({ y, animated: true }));
  };
  return (
    <View style={styles.list}>
      {lowLabel ? <Text style={[global.textAlt, styles.end]}>{lowLabel}</Text> : null}
      <ScrollView
        ref={column}
        keyboardShouldPersistTaps="handled"
        nestedScrollEnabled
        style={{ maxHeight: windowHeight / 2 }}
      >
        <View role="radiogroup">
          {question.options?.map((option, at) => (
            <View
              key={at}
              onLayout={({ nativeEvent }) => {
                // y counts from the top of the radiogroup, the only child of the scroll view, so
                // it serves as the scroll offset without any sum.
                if (option === value) showChosen(nativeEvent.layout.y);
              }}
            >
              <Radio
                isPoint
                title={option}
                isChecked={option === value}
                verdict={judge(props, option)}
                onChange={
                  review
                    ? undefined
                    : () => {
                        // Set before save, because the press makes this option the chosen one and
                        // a later layout would otherwise scroll the list.
                        isPlaced.current = true;
                        save(option);
                      }
                }
              />
            </View>
          ))}
        </View>
      </ScrollView>
      {highLabel ? <Text style={[global.textAlt, styles.end]}>{highLabel}</Text> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 10 },
  end: { textAlign: 'center' },
});
