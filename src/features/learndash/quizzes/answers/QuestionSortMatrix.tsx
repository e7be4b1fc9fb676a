/*
 * Draws a matrix question: a header, a bar of draggable items and a list of rows to drop them on.
 * A drop goes through placeItem into the question's state, whose answerIndexes then tell each row
 * which item to show. The list's scroll position is a shared value that moves the header out of
 * view, tints the bar and is handed to the drop zone provider along with the lift. The header's
 * height has to be measured before that movement has its full range.
 */
import { useMemo, useState } from 'react';
import { type LayoutChangeEvent, ScrollView, StyleSheet, View } from 'react-native';

import { prepareHtml } from '@/common/html';
import { stripHTMLTags } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import { ShortHtml } from '@/content/html/ShortHtml';
import { orNothing } from '@/hooks/faults';
import { getHookApiByName } from '@/hooks/registry';
import {
  Animated,
  interpolateColor,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
} from '@/platform/animation';
import type { QuizOption } from '@/records/learndash';
import { useTheme } from '@/store/useTheme';
import { DropArea } from '@/ui/dragAndDrop/DropArea';
import { DropAreaList } from '@/ui/dragAndDrop/DropAreaList';
import { DropZoneProvider } from '@/ui/dragAndDrop/Dropzone';
import { OptionsScrollview } from '@/ui/dragAndDrop/OptionsScrollview';

import type { DraggedInputProps } from '../types';
import { optionsOf, placeItem } from './answerStates';

/**
 * Fills the dragStart and dragging slots of the hook arguments, so a callback that calls them gets
 * a function that does nothing.
 */
const noAction = () => undefined;

/**
 * Keeps the first height that isn't zero: layouts of 0, 180 and 120 leave 180. A later layout
 * therefore can't change the range of the scroll effect while the member is using it.
 */
function useHeaderHeight() {
  const [height, setHeight] = useState(0); // of the first layout, then it stays
  const measure = ({ nativeEvent }: LayoutChangeEvent) => setHeight(height || nativeEvent.layout.height);
  return [height, measure] as const;
}

/** Items to drag from a bar onto the rows that they belong to. The bar goes up with the rows until it is on top. */
export function QuestionSortMatrix(props: DraggedInputProps) {
  const { object, questionState, updateQuestionState, renderHeader, renderFooter } = props;
  const { global, colors } = useTheme();
  // Taken once and then held, because answers are stored as positions in this array. Another order
  // during the question would make the stored positions point at other items.
  const [items] = useState(object.matrixValues);
  const rows = optionsOf(object);
  const placed = questionState?.questionInternalState.answerIndexes;
  const [quizHeaderHeight, measureHeader] = useHeaderHeight();

  const scrollY = useSharedValue(0);
  const follow = useAnimatedScrollHandler(({ contentOffset }) => {
    scrollY.set(contentOffset.y);
  });
  // Follows the scroll within limits. With a header of 150, a scroll of -20 gives 0, 100 gives 100
  // and 400 gives 158, so overscroll at the top doesn't push the header down, and the bar stops
  // once the header and 8 more are gone.
  const lift = useDerivedValue(() => Math.min(Math.max(scrollY.get(), 0), quizHeaderHeight + 8));
  // A negative margin and not a transform: it changes the layout, so the bar and the rows below
  // move up into the room the header leaves.
  const liftedStyle = useAnimatedStyle(() => ({ marginTop: -lift.get() }));
  // Blends from the page colour to the front colour as the header scrolls away; with a header of
  // 150, a scroll of 75 is halfway. The lower bound of 1 keeps the input range from being [0, 0]
  // before the header is measured.
  const barStyle = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(
      Math.min(scrollY.get(), quizHeaderHeight),
      [0, Math.max(quizHeaderHeight, 1)],
      [colors.bodyBg, colors.bodyFrontBg],
    ),
  }));

  const hooks = getHookApiByName('quizAnswersApi');
  // Turns the placements into a string, so that equal placements compare as equal. It tells the
  // list, through extraData, and each drop area that an answer has changed.
  const answerHash = useMemo(() => JSON.stringify(placed ?? {}), [placed]);
  const renderRow = ({ item: row, index }: { item: QuizOption; index: number }) => {
    // A row without an answer looks up items[-1], which is undefined, so nothing is drawn in it.
    // The ?? matters: position 0 is a real item and must not count as empty.
    const item = items[placed?.[index] ?? -1];
    return (
      <DropArea
        index={index}
        label={stripHTMLTags(row.title)}
        title={
          <View style={styles.title}>
            <ShortHtml html={prepareHtml(row.title)} size={90} imageWidth={50} textStyle={global.boldText} />
          </View>
        }
        answer={
          item && (
            <View style={[styles.answer, { backgroundColor: colors.bodyFrontBg }]}>
              <ShortHtml
                html={prepareHtml(item.title)}
                size={60}
                imageWidth={30}
                textStyle={global.boldText}
              />
            </View>
          )
        }
        answerHash={answerHash}
        activeColor={colors.primaryColor}
        inActiveColor={colors.borderColor}
        style={styles.row}
      />
    );
  };
  // The header sits outside the provider, and the bar and rows inside it, since dragging goes from
  // one to the other. The list's height is capped by its rows: four give 4 * 250 plus the padding
  // above and below.
  return (
    <View style={[styles.fill, props.style]}>
      <Animated.View style={[styles.header, liftedStyle]}>
        <ScrollView onLayout={measureHeader}>{renderHeader()}</ScrollView>
      </Animated.View>
      <DropZoneProvider<QuizOption>
        yOffset={scrollY}
        lift={lift}
        onDragStart={(index, item) =>
          orNothing(hooks?.matrixItemOnDragStartCallback)({ dragStart: noAction, index, item })
        }
        onDragging={(index, item) =>
          orNothing(hooks?.matrixItemOnDraggingCallback)({ dragging: noAction, index, item })
        }
        onItemDropped={(item, place, row) => updateQuestionState(placeItem(questionState, item, place, row))}
        style={styles.fill}
      >
        <OptionsScrollview
          options={items}
          renderTitle={({ title }) => (
            <ShortHtml html={prepareHtml(title)} size={20} imageWidth={30} textStyle={global.semiboldText} />
          )}
          style={barStyle}
        />
        <DropAreaList
          data={rows}
          renderItem={renderRow}
          keyExtractor={(_row, index) => String(index)}
          extraData={answerHash}
          onScroll={follow}
          ListFooterComponent={<>{renderFooter()}</>}
          style={{ maxHeight: rows.length * 250 + 2 * GUTTER }}
          contentContainerStyle={styles.rows}
        />
      </DropZoneProvider>
    </View>
  );
}

/**
 * The header may take at most 200; longer content scrolls in its own ScrollView, which leaves room
 * for the rows.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { maxHeight: 200 },
  rows: { padding: GUTTER },
  row: { marginBottom: 20 },
  title: { marginBottom: 8 },
  answer: { borderRadius: 22, paddingVertical: 8, paddingHorizontal: 14 },
});
