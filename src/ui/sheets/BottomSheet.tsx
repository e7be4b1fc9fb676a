import {
  type ReactElement,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useMemo,
  useRef,
} from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { Animated } from '@/platform/animation';
import { Gesture, GestureDetector } from '@/platform/gestures';
import { useTheme } from '@/store/useTheme';

import { onDismissal } from '../onDismissal';
import { useFocusInside } from './useFocusInside';
import { useKeyboardOverlap } from './useKeyboardOverlap';
import { useSheetMotion } from './useSheetMotion';

export interface SheetHandle {
  open(): void;
  close(): void;
}

export interface SheetEvents {
  onOpen?(): void; // starts to open
  onOpened?(): void;
  onClose?(): void; // starts to close
  onClosed?(): void;
}

export interface SheetSettings extends SheetEvents {
  title?: string; // spoken; in the browser a heading in the sheet does as well
  HeaderComponent?: ReactElement | null;
  FooterComponent?: ReactElement | null;
  modalStyle?: StyleProp<ViewStyle>;
  modalTopOffset?: number; // points that stay free above
  panGestureEnabled?: boolean;
  closeOnOverlayTap?: boolean;
  threshold?: number; // points after which a swipe closes
}

interface Props extends SheetSettings {
  ref?: Ref<SheetHandle>;
  height?: number; // without it the sheet is as tall as its content
  maximumHeight: number; // of a sheet that fits its content
  avoidKeyboard: boolean;
  isAtTop: boolean; // of its own scrolling: a swipe down then takes the sheet along
  children: ReactNode;
}

/**
 * A sheet that slides up over what it is declared in, as soon as it is drawn. Closes by a tap beside it, a swipe, or
 * the back key; `onClosed` is the moment to take it away.
 */
export function BottomSheet(props: Props) {
  const { ref, panGestureEnabled = true, closeOnOverlayTap = true, isAtTop, height, maximumHeight } = props;
  const { colors } = useTheme();
  const { handle, measure, createDrag, sheetStyle, overlayStyle } = useSheetMotion(props);
  useImperativeHandle(ref, () => handle, [handle]);

  const layer = useRef<View>(null);
  const dialog = useRef<View>(null);
  const overlap = useKeyboardOverlap(layer, props.avoidKeyboard);
  useFocusInside(dialog, props.title);
  useEffect(() => onDismissal(handle.close), [handle]);

  const headerDrag = useMemo(() => createDrag().enabled(panGestureEnabled), [createDrag, panGestureEnabled]);
  const scrolling = useMemo(() => Gesture.Native(), []);
  const bodyDrag = useMemo(
    () =>
      createDrag()
        .enabled(panGestureEnabled && isAtTop)
        .blocksExternalGesture(scrolling),
    [createDrag, panGestureEnabled, isAtTop, scrolling],
  );

  return (
    <View
      ref={layer}
      style={[
        StyleSheet.absoluteFill,
        styles.layer,
        { paddingTop: props.modalTopOffset, paddingBottom: overlap },
      ]}
    >
      <Animated.View style={[StyleSheet.absoluteFill, styles.overlay, overlayStyle]}>
        <Pressable
          aria-label={t('common:close')}
          tabIndex={-1}
          disabled={!closeOnOverlayTap}
          onPress={handle.close}
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
      <Animated.View
        ref={dialog}
        role="dialog"
        aria-modal
        aria-label={props.title}
        onAccessibilityEscape={handle.close}
        tabIndex={-1}
        onLayout={measure}
        style={[
          styles.sheet,
          { backgroundColor: colors.bodyFrontBg, borderColor: colors.borderColor },
          height === undefined ? { maxHeight: maximumHeight } : { height },
          props.modalStyle,
          sheetStyle,
        ]}
      >
        <GestureDetector gesture={headerDrag}>
          <View>{props.HeaderComponent}</View>
        </GestureDetector>
        <GestureDetector gesture={bodyDrag}>
          <View style={height === undefined ? styles.shrinking : styles.filling}>
            <GestureDetector gesture={scrolling}>{props.children}</GestureDetector>
          </View>
        </GestureDetector>
        {props.FooterComponent}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { zIndex: 100, justifyContent: 'flex-end' },
  overlay: { backgroundColor: 'rgba(0,0,0,0.3)' },
  sheet: {
    flexShrink: 1,
    overflow: 'hidden',
    borderTopStartRadius: 12,
    borderTopEndRadius: 12,
    borderTopWidth: StyleSheet.hairlineWidth, // dark grounds hardly differ
    outlineStyle: 'solid', // browsers ignore the width of their own style
    outlineWidth: 0,
  },
  shrinking: { flexShrink: 1 },
  filling: { flex: 1 },
});
