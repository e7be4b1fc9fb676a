/*
 * Draws a horizontal strip of question numbers with a colour legend below it. Answers and review
 * data from the store are turned into one mark per question, and each mark, joined with the active
 * and to-review flags, decides a circle's colours and its spoken label. On its first layout the
 * strip jumps to a start offset worked out from the active question. Both the circles and the
 * legend pass through HookComponent, with replacements looked up in questionApiHooks.
 */
import { useMemo, useRef } from 'react';
import {
  FlatList,
  type FlatListProps,
  type LayoutChangeEvent,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';

import type { Translate } from '@/common/text';
import { t as translate } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import { useLearnDashLabels } from '@/kits/courses/labels';
import type { QuizQuestionRecord } from '@/records/learndash';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import type { QuestionNumberListProps } from '../types';
import {
  calculateStartOffset,
  getBackgroundColor,
  getMarkLabels,
  getTextColorColor,
  markOf,
  selectAnswers,
  selectReviewBox,
} from './overview/questionMarks';
import { QuestionNumber } from './overview/QuestionNumber';
import { TriangleEnd, TriangleStart } from './overview/triangles';

interface IndicatorProps {
  styles: { container: StyleProp<ViewStyle>; item: StyleProp<ViewStyle>; dot: StyleProp<ViewStyle> };
  colors: ThemeColors;
  t: Translate;
}

/**
 * Each name is used twice, as a key of the theme colours and as a translation key after "quiz:",
 * so a new entry needs both. The order here is the order in the legend.
 */
const marksShown = [
  'currentLabel',
  'reviewLabel',
  'answeredLabel',
  'correctLabel',
  'incorrectLabel',
] as const;

/**
 * The current question is shown as a ring and the other marks as filled dots. The styles, colours
 * and translator come in as props, so that a replacement gets the same material.
 */
const QuestionNumberIndicators = ({ styles: look, colors, t }: IndicatorProps) => {
  const { global } = useTheme();
  return (
    <View style={look.container}>
      {marksShown.map(label => (
        <View key={label} style={look.item}>
          <View
            style={[
              look.dot,
              label === 'currentLabel'
                ? { borderWidth: 2, borderColor: colors.currentLabel }
                : { backgroundColor: colors[label] },
            ]}
          />
          <Text style={[global.label, { color: colors.textColor }]}>{t(`quiz:${label}`)}</Text>
        </View>
      ))}
    </View>
  );
};

interface Props extends QuestionNumberListProps {
  style?: StyleProp<ViewStyle>;
  itemSize?: number;
  markItemSize?: number;
  /**
   * Spread onto the list after keyboardShouldPersistTaps, so it can override that one, but before
   * the ref, data, layout and render props, which therefore win over anything given here.
   */
  flatListProps?: Partial<FlatListProps<QuizQuestionRecord>>;
}

/** All questions as circles to jump to, with what is known of each, and a legend. */
export function QuestionNumberList(props: Props) {
  const { quizId, items, activeIndex, isMarked, getItemTitle, onPress, style, flatListProps } = props;
  // itemSize is also the scroll geometry: getItemLayout puts item 5 at 40 * 5 = 200, so a circle
  // has to take up exactly this width in the list. The gap of itemSize / 4, here 10, lies between
  // the triangles and the list, not between circles.
  const { itemSize = 40, markItemSize = 15 } = props;
  const { colors } = useTheme();
  const { labels } = useLearnDashLabels();
  const answers = useAppSelector(state => selectAnswers(state, quizId));
  const reviewBox = useAppSelector(state => selectReviewBox(state, quizId));
  // The two sources count differently: answers are looked up from 1, the review box from 0. The
  // first question reads answers.get(1) and reviewBox[0]. While there are no answers, the review
  // entry is held back as well.
  const answeredQuestions = useMemo(
    () => items.map((_question, place) => markOf(answers?.get(place + 1), answers && reviewBox?.[place])),
    [items, answers, reviewBox],
  );
  const hooks = getHookApiByName('questionApiHooks');

  const list = useRef<FlatList<QuizQuestionRecord>>(null);
  // A ref and not state, because setting it needs no new render.
  const isPlaced = useRef(false);
  // Layout events come again when the size changes, for example on rotation. Only the first one
  // scrolls, so the strip doesn't jump away from where the member has moved it. The offset needs
  // the measured width, which is why this can't happen earlier.
  const place = ({ nativeEvent }: LayoutChangeEvent) => {
    if (isPlaced.current) return;
    isPlaced.current = true;
    const offset = calculateStartOffset(itemSize, activeIndex, nativeEvent.layout.width);
    list.current?.scrollToOffset({ offset, animated: false });
  };
  const triangle = { height: 5, color: colors.secondaryButtonColor, style: styles.triangle };
  return (
    <View>
      <View style={[styles.strip, { gap: itemSize / 4 }, style]}>
        <TriangleStart {...triangle} />
        <FlatList
          keyboardShouldPersistTaps="handled"
          {...flatListProps}
          ref={list}
          horizontal
          showsHorizontalScrollIndicator={false}
          data={items}
          extraData={[answeredQuestions, isMarked, activeIndex]}
          keyExtractor={({ id, index }) => `${id}-${index}`}
          getItemLayout={(_items, index) => ({ length: itemSize, offset: itemSize * index, index })}
          onLayout={place}
          style={styles.list}
          renderItem={({ item, index }) => {
            // The fallback is the mark of a question of which nothing is known, so the calls below
            // always have a mark to work with.
            const mark = answeredQuestions[index] ?? markOf(undefined, undefined);
            const isToReview = isMarked(item, index);
            const title = getItemTitle(item, index);
            // These become the spoken label: the question's name and title first, then each
            // translated mark, joined by commas. What sighted members read from colours is heard
            // this way.
            const marks = getMarkLabels(mark, index === activeIndex, isToReview);
            // One tuple feeds both colour functions, so text and background are chosen from the
            // same facts and can't drift apart.
            const look = [mark, index === activeIndex, isToReview, colors] as const;
            return (
              <HookComponent
                Custom={hooks?.QuestionNumberComponent}
                Default={QuestionNumber}
                item={item}
                onPress={() => onPress(item, index)}
                title={title}
                label={[`${labels.question} ${title}`, ...marks.map(key => translate(key))].join(', ')}
                markItemSize={markItemSize}
                itemSize={itemSize}
                isMarked={isToReview && !mark.answered}
                markColor={colors.reviewLabel}
                titleColor={getTextColorColor(...look)}
                backgroundColor={getBackgroundColor(...look)}
              />
            );
          }}
        />
        <TriangleEnd {...triangle} />
      </View>
      <HookComponent
        Custom={hooks?.QuestionNumberIndicators}
        Default={QuestionNumberIndicators}
        styles={legend}
        colors={colors}
        t={translate}
      />
    </View>
  );
}

/**
 * The list takes the width of its circles and shrinks when room runs out, after which it scrolls.
 * The triangles let touches through.
 */
const styles = StyleSheet.create({
  strip: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  list: { flexGrow: 0, flexShrink: 1 },
  triangle: { pointerEvents: 'none' },
});

/**
 * Kept apart from the other styles because the whole sheet is passed on as the legend's styles
 * prop, whose keys must match IndicatorProps.
 */
const legend = StyleSheet.create({
  container: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 12,
    minHeight: 34,
    marginBottom: GUTTER,
  },
  item: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  dot: { width: 12, height: 12, borderRadius: 6 },
});
