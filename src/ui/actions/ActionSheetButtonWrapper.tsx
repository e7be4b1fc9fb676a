/*
 * Makes its children a button that fills the app's shared sheet with the item's rows and opens it.
 * Each fill creates a new record and remembers it in `own`; that record is the proof of ownership.
 * Before it refills, closes or clears the sheet, the item asks whether its record is still inside,
 * and otherwise leaves the sheet to the other item. The rows are drawn from the props as they were
 * at the last fill.
 */
import { Fragment, type ReactNode, useCallback, useEffect, useRef } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Translate } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useTheme } from '@/store/useTheme';

import { AppButton } from '../buttons/AppButton';
import { touchMargins } from '../buttons/touchMargins';
import { useLatest } from '../sharedHooks/useLatest';
import { type SheetContent, useActionBottomSheet } from './ActionBottomSheet';
import { ActionButton } from './ActionButton';
import type { ActionButtonSpec } from './actionButtonSpec';

export interface RowProps<T> {
  index: number;
  item: ActionButtonSpec<T>;
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
  /**
   * Closes in the next frame, not at once.
   */
  closeBottomSheet(): void;
  onPressParam: T;
}

export interface ActionSheetProps<T> {
  actionButtons?: readonly ActionButtonSpec<T>[];
  object: T;
  errorMessage?: unknown;
  renderSheetHeader?(close: () => void): ReactNode;
  renderInnerContent?(): ReactNode;
  innerContentStyle?: StyleProp<ViewStyle>;
  /**
   * Takes the place of the standard row for all the actions of the sheet.
   */
  renderActionButtonItem?(row: RowProps<T>): ReactNode;
  withCancelButton?: boolean;
  disabled?: boolean;
  shouldOpen?: boolean; // opens the sheet when it becomes true
  onActionSheetShow?(): void;
  onActionSheetClose?(): void;
  touchableStyle?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  children?: ReactNode;
}

/**
 * An icon 20 high with a margin of 5 above and below makes 30.
 */
const dotsMargins = touchMargins(30); // of the usual button

/**
 * Null, undefined and items without an id all give undefined, so a change between them doesn't
 * count as another item.
 */
const idOf = (object: unknown) => (object as { id?: unknown } | null)?.id;

/** The rows of a sheet of actions. */
export function SheetBody<T>({ close, ...props }: ActionSheetProps<T> & { close(): void }) {
  const { actionButtons = [], object } = props;
  const { global, colors, calcFontSize } = useTheme();
  const insets = useSafeAreaInsets();
  // Waits a frame so that a row's press handler ends before the sheet starts to close. The cancel
  // button has nothing else to do and closes directly.
  const closeNextFrame = () => requestAnimationFrame(close);
  // Labels serve as keys of the rows, so they must differ within one sheet; a row without a label
  // is known by its place.
  return (
    <View style={[global.panel, props.renderSheetHeader ? styles.belowHeader : styles.rounded]}>
      <View style={[global.panelInner, { paddingBottom: correctBottomSafeArea(insets.bottom) }]}>
        {props.renderInnerContent ? (
          <View style={[styles.inner, props.innerContentStyle]}>{props.renderInnerContent()}</View>
        ) : null}
        <View style={actionButtons.length > 0 && global.roundBox}>
          {actionButtons.map((item, index) =>
            props.renderActionButtonItem ? (
              <Fragment key={item.label ?? index}>
                {props.renderActionButtonItem({
                  index,
                  item,
                  global,
                  colors,
                  t,
                  closeBottomSheet: closeNextFrame,
                  onPressParam: object,
                })}
              </Fragment>
            ) : (
              <ActionButton
                key={item.label ?? index}
                button={item}
                object={object}
                error={props.errorMessage}
                closeBottomSheet={closeNextFrame}
                global={global}
                colors={colors}
                textColor={colors.textColor}
                textStyle={{ fontSize: calcFontSize(17) }}
                style={[
                  global.actionButtonWrap,
                  styles.row,
                  index > 0 && {
                    borderTopWidth: StyleSheet.hairlineWidth,
                    borderTopColor: colors.borderColor,
                  },
                ]}
              />
            ),
          )}
        </View>
        {props.withCancelButton ? (
          <View style={{ borderTopWidth: 1, borderTopColor: colors.borderColor }}>
            <AppButton global={global} label={t('common:cancel')} onPress={close} style={styles.cancel} />
          </View>
        ) : null}
      </View>
    </View>
  );
}

/** Opens the app's sheet of actions with the item's own rows. */
export function ActionSheetButtonWrapper<T>(props: ActionSheetProps<T>) {
  const sheet = useActionBottomSheet();
  const latest = useLatest(props);
  const own = useRef<SheetContent>(undefined); // what this item has put into the sheet

  const fill = useCallback(() => {
    // The sheet keeps drawing these props until the next fill, even if the item renders again in
    // between.
    const shown = latest.current;
    // A row closes its sheet a moment after the press: by then it may be that of another item.
    const close = () => {
      if (sheet.isFilledWith(own.current)) sheet.closeBottomSheet();
    };
    // A new object each time, since the sheet tells records apart by identity. `close` looks up
    // `own` when it is called, so one handed out before a refill still knows the item's newer
    // record.
    own.current = {
      renderContent: () => <SheetBody {...shown} close={close} />,
      renderHeader: shown.renderSheetHeader,
    };
    sheet.setBottomProps(own.current);
    // Set even when undefined, which removes the callback of the item that had the sheet before.
    sheet.setBottomSheetClosedCallback(shown.onActionSheetClose);
  }, [sheet, latest]);

  const open = useCallback(() => {
    const { disabled, onActionSheetShow } = latest.current;
    // Tested here and not on the button, so it holds for shouldOpen as well.
    if (disabled) return;
    if (onActionSheetShow) requestAnimationFrame(onActionSheetShow);
    fill();
    // The content is set now and the sheet opened a frame later, which gives React time to draw
    // the new rows first. onActionSheetShow was queued earlier and runs before the opening.
    requestAnimationFrame(sheet.showBottomSheet);
  }, [sheet, fill, latest]);

  // Also opens on mounting if the prop is true by then. To open the sheet again this way, it has
  // to become false in between.
  useEffect(() => {
    if (props.shouldOpen) open();
  }, [props.shouldOpen, open]);

  // Only a sheet that shows this very item follows it: nobody presses another item's "Delete".
  const labels = props.actionButtons?.map(({ label }) => label).join();
  // The joined labels stand for the actions: a new handler under the same label causes no refill.
  // Before the first fill `own` is undefined, which matches no record, so mounting changes
  // nothing.
  useEffect(() => {
    if (sheet.isFilledWith(own.current)) fill();
  }, [labels, idOf(props.object), props.errorMessage]); // oxlint-disable-line react/exhaustive-deps -- nothing else is worth a refill

  // Rows of long lists go away all the time: they leave the sheet of other items open.
  useEffect(
    () => () => {
      if (!sheet.isFilledWith(own.current)) return;
      sheet.closeBottomSheet();
      // The empty record lets go of the item's render functions and ends its ownership. The
      // callback for the closing stays set, so the item can still hear of it.
      sheet.setBottomProps({});
    },
    [sheet],
  );

  return (
    <Pressable
      role="button"
      accessibilityLabel={props.accessibilityLabel}
      hitSlop={dotsMargins}
      onPress={open}
      style={props.touchableStyle}
    >
      {props.children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  belowHeader: { paddingTop: 15 },
  rounded: { paddingTop: 0, borderTopStartRadius: 10, borderTopEndRadius: 10 },
  inner: { marginVertical: 8 },
  row: { paddingEnd: 8, borderBottomWidth: 0 }, // each row draws the line above itself
  cancel: { margin: GUTTER },
});
