/*
 * Shows one quiz question, its header above the input that fits its type, and slides the page in
 * when it mounts. The type picks a component from a table, and that component gets the same props
 * as the page, so `value` and `save` pass straight through to it. The type also decides who
 * scrolls: the page itself, or the input.
 */
import { type ComponentType, useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { windowSize } from '@/config/theme/windowSize';
import { Animated, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { languages } from '@/platform/languages';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';

import { SiteText } from '../../SiteText';
import { Choices } from './Choices';
import type { InputProps } from './inputProps';
import { Matching } from './Matching';
import { Ordering } from './Ordering';
import { FillBlank, FreeText, ImageAnswering } from './TextInputs';

/**
 * Keyed by the question type as the site sends it. The `undefined` in the type makes the page
 * check for a type that is not in the table; such a question shows its header without an input.
 */
const inputs: Readonly<Record<string, ComponentType<InputProps> | undefined>> = {
  true_false: Choices,
  single_choice: Choices,
  multiple_choice: Choices,
  short_answer: FreeText,
  open_ended: FreeText,
  fill_in_the_blank: FillBlank,
  image_answering: ImageAnswering,
  ordering: Ordering,
  matching: Matching,
  image_matching: Matching,
};

/** These scroll by themselves, below the items that are dragged out of them. */
const isOwnScroller = (type: string) => type === 'matching' || type === 'image_matching';

/**
 * `index` starts at 0. Without `onSkip` the header has no skip button.
 */
interface Props extends InputProps {
  index: number;
  from: number; // the question before: a page comes in from its side
  onSkip?(): void;
}

function QuestionHeader({ quiz, question: { question }, index, onSkip }: Props) {
  const { global, colors } = useTheme();
  const { question_title: title, question_description: about, question_mark: mark } = question;
  // Site settings come as strings, so the test is against '1'; with no settings at all the number
  // is shown.
  const isNumbered = quiz.settings?.hide_question_number_overview !== '1';
  return (
    <View style={styles.header}>
      <View style={styles.texts}>
        <Text role="heading" style={global.quizQuestionText}>
          {isNumbered ? `${index + 1}. ` : ''}
          {decodeHtmlEntities(title)}
        </Text>
        {Number(question.show_question_mark) && mark ? (
          <Text style={global.textMeta}>{withColon(t('quiz:marks')) + mark}</Text>
        ) : null}
        {about ? <SiteText html={about} style={global.desc} /> : null}
      </View>
      {onSkip ? (
        <AppTouchableOpacity onPress={onSkip} style={styles.skip}>
          <Text style={[global.text, { color: colors.linkColor }]}>{t('quiz:skipQuestion')}</Text>
        </AppTouchableOpacity>
      ) : null}
    </View>
  );
}

/** A question with the way to answer it. */
export function QuestionPage(props: Props) {
  const { index, from, question } = props;
  // Going from question 2 to 3 gives 1, and the page starts one window width to the right; going
  // back gives -1, from the left. Right-to-left languages swap the sides. When `index` equals
  // `from` the result is 0 and nothing slides.
  const way = Math.sign(index - from) * (languages.isRTL() ? -1 : 1);
  // The start value counts at mount and is not taken again on later renders, so a page that stays
  // mounted while its question changes does not slide.
  const offset = useSharedValue(way * windowSize().width);
  useEffect(() => offset.set(withTiming(0)), [offset]);
  const moving = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  const { question_type: type } = question.question;
  // This must stay a lookup of a fixed component: one created during render would be a new type
  // each time, and the input would lose its state.
  const Input = inputs[type];
  const content = (
    <>
      <QuestionHeader {...props} />
      {Input ? <Input {...props} /> : null}
    </>
  );
  return (
    <Animated.View style={[styles.page, moving]}>
      {isOwnScroller(type) ? (
        <View style={[styles.page, styles.content]}>{content}</View>
      ) : (
        <KeyboardAwareScrollView style={styles.page} contentContainerStyle={styles.content}>
          {content}
        </KeyboardAwareScrollView>
      )}
    </Animated.View>
  );
}

/**
 * `page` is used twice for questions that scroll by themselves, so that the inner view fills the
 * height and the input has a bounded space to scroll in.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { padding: GUTTER },
  header: { flexDirection: 'row', justifyContent: 'space-between', gap: 10, marginBottom: GUTTER },
  texts: { flex: 1, gap: 4 },
  skip: { minHeight: 44, minWidth: 44, paddingTop: 2, alignItems: 'flex-end' },
});
