import { type ReactNode, useCallback, useEffect, useRef } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Translate } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';

import { AppButton } from '../buttons/AppButton';
import { useActionBottomSheet } from './ActionBottomSheet';
import { ActionButton } from './ActionButton';
import type { ActionButtonSpec } from './actionButtonSpec';

export interface RowProps<T> {
  index: number;
  item: ActionButtonSpec<T>;
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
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
  renderActionButtonItem?(row: RowProps<T>): ReactNode;
  withCancelButton?: boolean;
  disabled?: boolean;
  shouldOpen?: boolean; // opens the sheet when it becomes true
  onActionSheetShow?(): void;
  onActionSheetClose?(): void;
  touchableStyle?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  children?: ReactNode;
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
}

const idOf = (object: unknown) => (object as { id?: unknown } | null)?.id;

function SheetBody<T>({ close, ...props }: ActionSheetProps<T> & { close(): void }) {
  const { actionButtons = [], object, global, colors, t } = props;
  const insets = useSafeAreaInsets();
  const closeNextFrame = () => requestAnimationFrame(close);
  return (
    <View style={[global.panel, styles.panel, !props.renderSheetHeader && styles.rounded]}>
      <View style={[global.panelInner, { paddingBottom: correctBottomSafeArea(insets.bottom) }]}>
        {props.renderInnerContent ? (
          <View style={[styles.inner, props.innerContentStyle]}>{props.renderInnerContent()}</View>
        ) : null}
        <View style={global.roundBox}>
          {actionButtons.map((item, index) =>
            props.renderActionButtonItem ? (
              props.renderActionButtonItem({
                index,
                item,
                global,
                colors,
                t,
                closeBottomSheet: closeNextFrame,
                onPressParam: object,
              })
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
                textStyle={styles.label}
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
  const { setBottomProps, setBottomSheetClosedCallback, showBottomSheet, closeBottomSheet } =
    useActionBottomSheet();
  const current = useRef(props);
  current.current = props;
  const hasFilled = useRef(false);

  const fill = useCallback(() => {
    const { renderSheetHeader, onActionSheetClose } = current.current;
    const shown = current.current;
    setBottomProps({
      renderContent: () => <SheetBody {...shown} close={closeBottomSheet} />,
      renderHeader: renderSheetHeader,
    });
    setBottomSheetClosedCallback(() => {
      hasFilled.current = false;
      onActionSheetClose?.();
    });
    hasFilled.current = true;
  }, [setBottomProps, setBottomSheetClosedCallback, closeBottomSheet]);

  const open = useCallback(() => {
    const { disabled, onActionSheetShow } = current.current;
    if (disabled) return;
    if (onActionSheetShow) requestAnimationFrame(onActionSheetShow);
    fill();
    requestAnimationFrame(showBottomSheet);
  }, [fill, showBottomSheet]);

  useEffect(() => {
    if (props.shouldOpen) open();
  }, [props.shouldOpen, open]);

  // Only a sheet that shows this very item follows it: nobody presses another item's "Delete".
  const labels = props.actionButtons?.map(({ label }) => label).join();
  useEffect(() => {
    if (hasFilled.current) fill();
  }, [labels, idOf(props.object), props.errorMessage]); // oxlint-disable-line react/exhaustive-deps -- nothing else is worth a refill

  useEffect(
    () => () => {
      if (!hasFilled.current) return;
      closeBottomSheet();
      setBottomProps({});
    },
    [closeBottomSheet, setBottomProps],
  );

  return (
    <Pressable
      role="button"
      accessibilityLabel={props.accessibilityLabel}
      hitSlop={5}
      onPress={open}
      style={props.touchableStyle}
    >
      {props.children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  panel: { paddingTop: 0 },
  rounded: { borderTopStartRadius: 10, borderTopEndRadius: 10 },
  inner: { marginVertical: 8 },
  row: { paddingEnd: 8 },
  label: { fontSize: 17 },
  cancel: { margin: GUTTER },
});
