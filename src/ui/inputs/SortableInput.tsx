/*
 * Draws records as rows that a member drags into another order or, with sorting switched off, as
 * rows tinted by whether they are right or wrong. The caller's data and order are joined into rows
 * for AppSortableList, and the new order goes back out through callback without being stored here.
 * Drag events pass through takeOver, together with the customer's hook for that moment if there is
 * one. A row is drawn by the caller's renderRow or else by Row, which picks the colours and adds
 * MovableRow while sorting is possible.
 */
import { type ComponentType, memo, type ReactElement, useMemo } from 'react';
import {
  type ImageStyle,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';

import { shadeColor } from '@/common/colors';
import { stripHTMLTags } from '@/common/text';
import { FontWeights } from '@/config/theme/fontWeights';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { takeOver } from '@/hooks/faults';
import { HookComponent } from '@/hooks/HookComponent';
import { type ExternalCodeSetup, getHookApiByName } from '@/hooks/registry';
import { useTheme } from '@/store/useTheme';

import { Icon } from '../icons/Icon';
import { AppSortableList, type RowMove } from '../SortableList';
import { createOptionRenderers, OptionHtml, type OptionRenderers } from './optionHtml';
import { MovableRow } from './sorting/MovableRow';

export interface SortableRecord {
  value?: string | number;
  title?: string; // may hold HTML
  isRight?: boolean; // of an answered question
  isWrong?: boolean;
}

interface Props<T extends SortableRecord> extends Pick<
  ScrollViewProps,
  'style' | 'contentContainerStyle' | 'scrollEnabled' | 'nestedScrollEnabled'
> {
  data: readonly T[];
  order?: readonly number[] | null; // places in the data; none: as it stands there
  /**
   * Gets the records themselves in their new order, not their places, so a caller that keeps
   * `order` has to work the places out.
   */
  callback?(rows: T[]): void;
  disableSort?: boolean; // rows show whether they are right
  rightColor?: string;
  wrongColor?: string;
  /**
   * Replaces the whole Row, MovableRow included: rows drawn this way get no keys or reader's
   * actions from here, and moveRow is not handed on.
   */
  renderRow?(row: { item: T; index: number; active: boolean }): ReactElement | null;
  keyExtractor?(item: T, index: number): string;
  renderHeader?(): ReactElement | null;
  renderFooter?(): ReactElement | null;
  onActivateRow?(): void;
  onReleaseRow?(): void;
  onRowMove?(move: RowMove): void;
  itemStyle?: StyleProp<ViewStyle>;
  navigation?: object;
  hookApi?: keyof ExternalCodeSetup | null;
}

/** A customer's code may take a drag over, and draw rows in its own way. */
type SortHooks = Partial<
  Pick<
    ExternalCodeSetup['quizAnswersApi'],
    | 'sortItemOnDragStartCallback'
    | 'sortItemOnDraggingCallback'
    | 'sortItemOnDragEndCallback'
    | 'QuestionSortItemComponent'
  >
>;

const grip = { fontIconName: 'grip-v', weight: 400 };
/**
 * A record without a value gives the key "undefined", and 1 and "1" give the same key, so such
 * records call for a keyExtractor of the caller's own.
 */
const byValue = ({ value }: SortableRecord) => String(value);

interface BodyProps {
  data: SortableRecord;
  active: boolean;
  colors: ThemeColors;
  Component: ComponentType<ViewProps>;
  icon: typeof grip;
  renderers: OptionRenderers;
  styles: {
    containerStyle: StyleProp<ViewStyle>;
    title: StyleProp<TextStyle>;
    icon: ImageStyle;
    /**
     * Left out while the row is not held; RowBody then falls back to the text colour.
     */
    iconTintColor?: { tintColor: string };
  };
}

const RowBody = ({ data, Component, colors, icon, renderers, styles: look }: BodyProps) => (
  <Component style={look.containerStyle}>
    <View style={styles.titleBox}>
      <OptionHtml html={data.title ?? ''} textStyle={look.title} renderers={renderers} />
    </View>
    <Icon
      icon={icon}
      size={15}
      tintColor={look.iconTintColor?.tintColor ?? colors.textColor}
      styles={look.icon}
    />
  </Component>
);

interface RowProps extends Pick<
  Props<SortableRecord>,
  'itemStyle' | 'navigation' | 'rightColor' | 'wrongColor'
> {
  item: SortableRecord;
  active: boolean;
  isAnswer?: boolean;
  index: number;
  moveRow(from: number, to: number): void;
  renderers: OptionRenderers;
  Custom: SortHooks['QuestionSortItemComponent'];
}

/**
 * The memo spares the other rows a redraw only while their props stay the same objects, so an
 * itemStyle built anew at each render of the caller undoes it.
 */
const Row = memo(function Row(props: RowProps) {
  const { item, active, isAnswer, index, moveRow, itemStyle, navigation, renderers, Custom } = props;
  const { global, colors } = useTheme();
  // isRight wins if both flags are set. With neither flag, or without the matching colour, the
  // verdict is undefined and the row keeps its neutral border and background.
  const verdict = item.isRight ? props.rightColor : item.isWrong ? props.wrongColor : undefined;
  // The flags may already be in the data while the member is still sorting; the colour waits for
  // isAnswer so that it doesn't give the solution away.
  const color = isAnswer ? verdict : undefined;
  const body = (
    <HookComponent
      Custom={Custom}
      Default={RowBody}
      data={item}
      active={active}
      colors={colors}
      navigation={navigation}
      Component={View}
      icon={grip}
      renderers={renderers}
      styles={{
        containerStyle: [
          itemStyle,
          styles.row,
          { backgroundColor: colors.bodyFrontBg, borderColor: colors.borderColor },
          color !== undefined && { borderColor: color, backgroundColor: shadeColor(color, 0.1) },
          active && styles.held,
        ],
        title: [global.text, styles.title],
        icon: styles.icon,
        iconTintColor: active ? { tintColor: colors.highlightColor } : undefined,
      }}
    />
  );
  // An answered row can't move, so it goes without the focus stop and the move actions that
  // MovableRow adds.
  if (isAnswer) return body;
  return (
    <MovableRow label={stripHTMLTags(item.title ?? '')} index={index} moveRow={moveRow}>
      {body}
    </MovableRow>
  );
});

/** Rows that the member drags into order. The caller keeps the order. */
export function SortableInput<T extends SortableRecord>(props: Props<T>) {
  const {
    data,
    order,
    callback,
    disableSort,
    renderRow,
    keyExtractor = byValue,
    navigation,
    hookApi,
  } = props;
  const { rightColor, wrongColor, itemStyle, onActivateRow, onReleaseRow, onRowMove } = props;
  const hooks = getHookApiByName(hookApi) as SortHooks | undefined;
  // A place outside the data yields an empty array, which flatMap drops: for data A, B, C the
  // order [2, 0, 5] gives C, A. A record whose place is not in the order isn't shown either.
  // Without an order the data array itself is passed on.
  const rows = useMemo(() => (order ? order.flatMap(place => data[place] ?? []) : data), [data, order]);
  // Kept between renders because the renderers are a prop of the memoised Row; a new object each
  // time would redraw every row.
  const renderers = useMemo(
    () =>
      createOptionRenderers({
        imageStyle: { height: 100 },
        playerBackground: 'transparent',
        areLinksOff: true,
        navigation,
      }),
    [navigation],
  );

  // Hooks receive the caller's data and order, not the joined rows. The order can still be null or
  // undefined here in spite of the cast.
  const given = { data, order: order as readonly number[] };
  const dragStart = () => onActivateRow?.();
  const dragEnd = () => onReleaseRow?.();
  return (
    <AppSortableList
      data={rows}
      keyExtractor={keyExtractor}
      sortingEnabled={!disableSort}
      onChangeOrder={callback}
      onActivateRow={index => {
        // takeOver gets the hook, the default step and a function that builds the hook's argument.
        // The default step goes into that argument under the name dragStart, so the customer's
        // code can run it itself; the two handlers below do the same with dragging and dragEnd.
        takeOver(hooks?.sortItemOnDragStartCallback, dragStart, own => ({ dragStart: own, index, ...given }));
      }}
      onRowMove={move => {
        const dragging = () => onRowMove?.(move);
        takeOver(hooks?.sortItemOnDraggingCallback, dragging, own => ({ dragging: own, ...given }));
      }}
      onDragEnd={index => {
        takeOver(hooks?.sortItemOnDragEndCallback, dragEnd, own => ({ dragEnd: own, index, ...given }));
      }}
      ListHeaderComponent={props.renderHeader?.()}
      ListFooterComponent={props.renderFooter?.()}
      style={props.style}
      contentContainerStyle={props.contentContainerStyle}
      scrollEnabled={props.scrollEnabled}
      nestedScrollEnabled={props.nestedScrollEnabled}
      renderItem={({ item, index, active, moveRow }) =>
        renderRow ? (
          renderRow({ item, index, active })
        ) : (
          <Row
            item={item}
            active={active}
            isAnswer={disableSort}
            index={index}
            moveRow={moveRow}
            rightColor={rightColor}
            wrongColor={wrongColor}
            itemStyle={itemStyle}
            navigation={navigation}
            renderers={renderers}
            Custom={hooks?.QuestionSortItemComponent}
          />
        )
      }
    />
  );
}

/**
 * Android takes the shadow of a held row from elevation and iOS from the shadow values, so both
 * are set; zIndex lifts the row over its neighbours.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    width: '100%',
    minHeight: 50,
    borderWidth: 1,
    borderRadius: 10,
    marginBottom: 10,
  },
  held: {
    zIndex: 1,
    elevation: 5,
    shadowColor: '#000',
    shadowOpacity: 0.14,
    shadowRadius: 5,
    shadowOffset: { width: 0, height: 0 },
  },
  titleBox: { width: '90%', paddingVertical: 8, paddingStart: 12 },
  title: { paddingEnd: 10, fontWeight: FontWeights.medium },
  icon: { width: 10, height: 15, marginEnd: 4 },
});
