/*
 * Builds a sheet whose content scrolls, either children in a ScrollView or a FlatList, and keeps
 * it mounted only from opening until its closing has ended. ScrollableModal holds that open state
 * and hands calls on to the mounted sheet; OpenSheet works out the height from window, insets,
 * keyboard and measured content. Measured heights flow back into isTall and scroll positions into
 * isAtTop, and both change what the BottomSheet is given.
 */
import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import {
  FlatList,
  type FlatListProps,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  type ScrollViewProps,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useWindowInsets } from '@/config/theme/windowInsets';
import { useWindowHeight } from '@/config/theme/windowSize';
import { device } from '@/platform/device';

import { useKeyboard } from '../sharedHooks/useKeyboard';
import { useViewAsButtonHeight } from '../sharedHooks/useViewAsButtonHeight';
import { BottomSheet, type SheetHandle, type SheetSettings } from './BottomSheet';
import { isTallSheet, maximumSheetHeight, sheetSizing } from './sheetHeights';
import { useFieldInSight } from './useFieldInSight';

export interface ScrollableModalProps<T = unknown> extends SheetSettings {
  ref?: Ref<SheetHandle>;
  contentRef?: Ref<ScrollView | FlatList<T>>;
  children?: ReactNode;
  scrollViewProps?: ScrollViewProps;
  flatListProps?: FlatListProps<T>; // a list in place of the children
  /**
   * On unless false is passed. While on, it outranks the next option and useFullHeight, so those
   * two matter only to a sheet that has switched it off.
   */
  adjustToContentHeight?: boolean;
  adjustToContentHeightOnkeyboardHide?: boolean;
  modalHeight?: number;
  useFullHeight?: boolean;
  isAuth?: boolean;
  bottomEdgeAdjusted?: boolean; // the content keeps clear of the bottom edge by itself
}

/** At the top the browser leaves a finger that moves down to the sheet. */
const scrollingUpOnly = { touchAction: 'pan-down' } as ViewStyle;

/** Sizes itself by content, keyboard and screen. */
function OpenSheet<T>(props: ScrollableModalProps<T>) {
  const { ref, contentRef, children, scrollViewProps, flatListProps, isAuth, bottomEdgeAdjusted, ...rest } =
    props;
  const {
    adjustToContentHeight = true,
    adjustToContentHeightOnkeyboardHide,
    useFullHeight,
    modalHeight,
    ...settings
  } = rest;
  const { top } = useWindowInsets();
  const { bottom } = useSafeAreaInsets(); // a page may end above the system's bar
  const viewAsButtonHeight = useViewAsButtonHeight();
  const windowHeight = useWindowHeight();
  const { keyboardShown: isKeyboardShown } = useKeyboard();
  const [isTall, setTall] = useState(false);
  const [isAtTop, setAtTop] = useState(true);
  const maximum = maximumSheetHeight({
    windowHeight,
    modalHeight,
    topInset: top,
    isAuth,
    viewAsButtonHeight,
  });
  // No height comes back for tall content or for useFullHeight on Android; the maximum then stands
  // in.
  const { fitsContent, height = maximum } = sheetSizing({
    isTall,
    isKeyboardShown,
    windowHeight,
    maximum,
    adjustToContentHeight,
    adjustToContentHeightOnkeyboardHide,
    useFullHeight,
  });

  // Switches an Android sheet between fitting its content and full height. With a maximum of 700,
  // content of 637 passes the limit of 630 and makes it tall, and 595 lets it fit again. The state
  // is set in the next frame, and only when the answer differs, so repeated measurements cause no
  // rendering.
  const measure = (contentHeight: number) => {
    if (device.os !== 'android' || !adjustToContentHeight) return;
    const isNowTall = isTallSheet(isTall, contentHeight, maximum);
    if (isNowTall !== isTall) requestAnimationFrame(() => setTall(isNowTall));
  };

  const scroll = useRef<ScrollView>(null);
  const content = useRef<View>(null);
  // A FlatList takes contentRef directly, so this hook must then get undefined, or two places
  // would write to the same ref.
  useImperativeHandle(
    flatListProps ? undefined : (contentRef as Ref<ScrollView>),
    () => scroll.current as ScrollView,
    [],
  );
  const sight = useFieldInSight(scroll, content);

  const isAboveKeyboard = isKeyboardShown && !isAuth;
  const bottomPadding = isAboveKeyboard ? GUTTER : correctBottomSafeArea(bottom);
  const given = flatListProps ?? scrollViewProps;
  // What stands before the spread is a default the caller can replace; what stands after it wins,
  // so the caller's style and onScroll are worked in by hand. Spreading `given` last would lose
  // the padding and the scroll tracking.
  const scrolling = {
    keyboardShouldPersistTaps: 'handled' as const, // a press counts also while the page below is written in
    ...given,
    showsVerticalScrollIndicator: given?.showsVerticalScrollIndicator ?? false,
    scrollEventThrottle: given?.scrollEventThrottle ?? 16,
    contentContainerStyle: [
      given?.contentContainerStyle,
      { paddingBottom: bottomEdgeAdjusted ? 0 : bottomPadding },
      isAtTop && scrollingUpOnly,
    ],
    onScroll(event: NativeSyntheticEvent<NativeScrollEvent>) {
      const { y } = event.nativeEvent.contentOffset;
      setAtTop(y <= 0);
      sight.onScrolled(y);
      given?.onScroll?.(event);
    },
  };
  return (
    <BottomSheet
      ref={ref}
      maximumHeight={maximum}
      height={fitsContent || isAuth ? undefined : height}
      avoidKeyboard={!isAuth}
      // Content that scrolls by itself keeps its swipes.
      isAtTop={isAtTop && given?.scrollEnabled !== false}
      modalStyle={flatListProps && { paddingBottom: bottomPadding }}
      modalTopOffset={isAboveKeyboard ? top : undefined} // which pushes tall ones up
      {...settings}
    >
      {flatListProps ? (
        <FlatList
          {...flatListProps}
          {...scrolling}
          ref={contentRef as Ref<FlatList<T>>}
          onContentSizeChange={(width, contentHeight) => {
            measure(contentHeight);
            flatListProps.onContentSizeChange?.(width, contentHeight);
          }}
        />
      ) : (
        <ScrollView
          {...scrolling}
          ref={scroll}
          onLayout={event => {
            sight.onSized(event.nativeEvent.layout.height);
            given?.onLayout?.(event);
          }}
        >
          <View
            ref={content}
            onLayout={({ nativeEvent }) => {
              measure(nativeEvent.layout.height);
              sight.follow();
            }}
          >
            {children}
          </View>
        </ScrollView>
      )}
    </BottomSheet>
  );
}

/** The app's bottom sheet. While it is closed it costs next to nothing: rows of lists may have one each. */
export function ScrollableModal<T>({ ref, onClosed, ...props }: ScrollableModalProps<T>) {
  const [isOpen, setOpen] = useState(false);
  const sheet = useRef<SheetHandle>(null);
  useImperativeHandle(
    ref,
    () => ({
      // On a first call nothing is mounted yet, so the state alone brings the sheet; one that is
      // still on its way out gets the call itself.
      open() {
        setOpen(true);
        sheet.current?.open();
      },
      // A mounted sheet closes by itself and reports through onClosed. Without one there is
      // nothing to wait for, and an open not yet drawn is taken back.
      close() {
        if (sheet.current) sheet.current.close();
        else setOpen(false);
      },
    }),
    [],
  );
  if (!isOpen) return null;
  // The state goes first: if the caller's onClosed opens the sheet again, that later setOpen(true)
  // wins. The other way round the new opening would be lost.
  const takeAway = () => {
    setOpen(false);
    onClosed?.();
  };
  return <OpenSheet {...props} ref={sheet} onClosed={takeAway} />;
}
