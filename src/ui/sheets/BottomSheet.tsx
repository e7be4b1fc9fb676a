import {
  type ReactElement,
  type ReactNode,
  type Ref,
  useCallback,
  useEffect,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from 'react';
import {
  type LayoutChangeEvent,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  Easing,
  runOnJS,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import { t } from '@/config/languages/i18n';
import { DEVICE_HEIGHT } from '@/config/theme/dimensions';
import { backButton } from '@/platform/backButton';
import { device } from '@/platform/device';
import { keyboard } from '@/platform/keyboard';

export interface SheetHandle {
  open(): void;
  close(): void;
}

export interface BottomSheetProps {
  ref?: Ref<SheetHandle>;
  /** Draws the scrolling content; the sheet tells it how it may grow. */
  renderBody(bodyStyle: StyleProp<ViewStyle>): ReactNode;
  HeaderComponent?: ReactElement | null;
  modalStyle?: StyleProp<ViewStyle>;
  modalTopOffset?: number; // points that stay free above
  maximumHeight: number;
  height?: number; // without it the sheet is as tall as its content
  panGestureEnabled?: boolean;
  closeOnOverlayTap?: boolean;
  avoidKeyboard?: boolean;
  onOpen?(): void;
  onClose?(): void; // starts to close
  onClosed?(): void;
  onLayout?(event: LayoutChangeEvent): void;
}

const openingTime = 280; // ms
const closingTime = 350; // ms
const farSwipe = 90; // points
const fastSwipe = 800; // points a second

/** Lifts the sheet above the keyboard; Android shrinks the window by itself. */
function useKeyboardHeight(isFollowed: boolean): number {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    if (!isFollowed || device.os !== 'ios') return undefined;
    const stops = [
      keyboard.on('willShow', ({ end }) => setHeight(end.height)),
      keyboard.on('willHide', () => setHeight(0)),
    ];
    return () => stops.forEach(stop => stop());
  }, [isFollowed]);
  return height;
}

/** A sheet that slides up over what it is declared in. Closes by a tap beside it, a swipe, or the back key. */
export function BottomSheet(props: BottomSheetProps) {
  const { ref, panGestureEnabled = true, closeOnOverlayTap = true, maximumHeight, height } = props;
  const [isOpen, setOpen] = useState(false);
  const isClosing = useRef(false);
  const dialog = useRef<View>(null);
  const callbacks = useRef(props);
  callbacks.current = props;
  const offset = useSharedValue(DEVICE_HEIGHT);
  const keyboardHeight = useKeyboardHeight(props.avoidKeyboard ?? true);

  const finish = useCallback(() => {
    isClosing.current = false;
    setOpen(false);
    callbacks.current.onClosed?.();
  }, []);
  const close = useCallback(() => {
    if (isClosing.current) return;
    isClosing.current = true;
    callbacks.current.onClose?.();
    offset.value = withTiming(DEVICE_HEIGHT, { duration: closingTime, easing: Easing.in(Easing.cubic) }, () =>
      runOnJS(finish)(),
    );
  }, [offset, finish]);
  const handle = useMemo<SheetHandle>(
    () => ({
      open() {
        isClosing.current = false;
        setOpen(true);
        callbacks.current.onOpen?.();
        offset.value = withTiming(0, { duration: openingTime, easing: Easing.out(Easing.cubic) });
      },
      close,
    }),
    [offset, close],
  );
  useImperativeHandle(ref, () => handle, [handle]);

  useEffect(() => {
    if (!isOpen) return undefined;
    // The keyboard of the browser stays inside the sheet.
    if (dialog.current && 'focus' in dialog.current) (dialog.current as { focus(): void }).focus();
    return backButton.subscribe(() => {
      close();
      return true;
    });
  }, [isOpen, close]);

  const pan = useMemo(
    () =>
      Gesture.Pan()
        .enabled(panGestureEnabled)
        .activeOffsetY(10)
        .onUpdate(event => {
          offset.value = Math.max(0, event.translationY);
        })
        .onEnd(event => {
          if (event.translationY > farSwipe || event.velocityY > fastSwipe) runOnJS(close)();
          else offset.value = withTiming(0, { duration: 200 });
        }),
    [panGestureEnabled, offset, close],
  );
  const sliding = useAnimatedStyle(() => ({ transform: [{ translateY: offset.value }] }));
  const dimming = useAnimatedStyle(() => ({ opacity: 1 - Math.min(1, offset.value / DEVICE_HEIGHT) }));

  if (!isOpen) return null;
  const limit = Math.min(maximumHeight, DEVICE_HEIGHT - (props.modalTopOffset ?? 0)) - keyboardHeight;
  return (
    <View style={[StyleSheet.absoluteFill, styles.layer]}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.overlay, dimming]}>
        <Pressable
          accessibilityLabel={t('common:close')}
          disabled={!closeOnOverlayTap}
          onPress={close}
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
      <Animated.View
        ref={dialog}
        role="dialog"
        aria-modal
        tabIndex={-1}
        onLayout={props.onLayout}
        style={[
          styles.sheet,
          { maxHeight: limit, bottom: keyboardHeight },
          height !== undefined && { height: Math.min(height, limit) },
          props.modalStyle,
          sliding,
        ]}
      >
        <GestureDetector gesture={pan}>
          <View>{props.HeaderComponent ?? <View style={styles.grip} />}</View>
        </GestureDetector>
        {props.renderBody(height === undefined ? styles.shrinking : styles.filling)}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { zIndex: 100, justifyContent: 'flex-end' },
  overlay: { backgroundColor: 'rgba(0,0,0,0.3)' },
  sheet: {
    position: 'absolute',
    start: 0,
    end: 0,
    borderTopStartRadius: 12,
    borderTopEndRadius: 12,
    overflow: 'hidden',
    backgroundColor: '#fff',
    outlineWidth: 0,
  },
  grip: { height: 16 },
  shrinking: { flexGrow: 0, flexShrink: 1 },
  filling: { flex: 1 },
});
