import { type ReactNode, type Ref, useEffect, useState } from 'react';
import {
  FlatList,
  type FlatListProps,
  type LayoutChangeEvent,
  ScrollView,
  type ScrollViewProps,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isInPortraitMode, isOrientationChanged } from '@/common/orientation';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { device } from '@/platform/device';
import { screen } from '@/platform/screen';

import { useKeyboard } from '../sharedHooks/useKeyboard';
import { useViewAsButtonHeight } from '../sharedHooks/useViewAsButtonHeight';
import { BottomSheet, type BottomSheetProps, type SheetHandle } from './BottomSheet';
import { maximumSheetHeight, sheetSizing } from './sheetHeights';

type SheetSettings = Omit<BottomSheetProps, 'ref' | 'renderBody' | 'maximumHeight' | 'height' | 'onLayout'>;

export interface ScrollableModalProps<T = unknown> extends SheetSettings {
  ref?: Ref<SheetHandle>;
  children?: ReactNode;
  scrollViewProps?: ScrollViewProps;
  flatListProps?: FlatListProps<T>; // a list in place of the children
  adjustToContentHeight?: boolean;
  adjustToContentHeightOnkeyboardHide?: boolean;
  modalHeight?: number;
  useFullHeight?: boolean;
  isAuth?: boolean;
  bottomEdgeAdjusted?: boolean; // the content keeps clear of the bottom edge by itself
}

/** Follows the side on which the phone lies, once it may rotate at all. */
function usePortrait(): boolean {
  const [isPortrait, setPortrait] = useState(true);
  useEffect(
    () =>
      screen.onOrientation(side => {
        if (!isOrientationChanged(side)) return;
        void screen.autoRotate().then(mayRotate => mayRotate && setPortrait(isInPortraitMode(side)));
      }),
    [],
  );
  return isPortrait;
}

/** The app's bottom sheet: sizes itself by content, keyboard and screen. */
export function ScrollableModal<T>(props: ScrollableModalProps<T>) {
  const { ref, children, scrollViewProps, flatListProps, isAuth, bottomEdgeAdjusted, ...rest } = props;
  const {
    adjustToContentHeight = true,
    adjustToContentHeightOnkeyboardHide,
    useFullHeight,
    modalHeight,
    ...settings
  } = rest;
  const insets = useSafeAreaInsets();
  const viewAsButtonHeight = useViewAsButtonHeight();
  const isPortrait = usePortrait();
  const { keyboardShown: isKeyboardShown } = useKeyboard();
  const [isTall, setTall] = useState(false);
  const maximum = maximumSheetHeight({ modalHeight, topInset: insets.top, isAuth, viewAsButtonHeight });
  const { fitsContent, height } = sheetSizing({
    isTall,
    isKeyboardShown,
    isPortrait,
    maximum,
    adjustToContentHeight,
    adjustToContentHeightOnkeyboardHide,
    useFullHeight,
  });

  // Android lays content of nearly the full height out badly when the sheet fits it.
  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    if (device.os !== 'android' || !adjustToContentHeight) return;
    const isNearlyFull = nativeEvent.layout.height > maximum * 0.9;
    if (isNearlyFull !== isTall) requestAnimationFrame(() => setTall(isNearlyFull));
  };

  const bottomPadding = { paddingBottom: bottomEdgeAdjusted ? 0 : correctBottomSafeArea(insets.bottom) };
  return (
    <BottomSheet
      ref={ref}
      maximumHeight={maximum}
      height={fitsContent || isAuth ? undefined : (height ?? maximum)}
      avoidKeyboard={!isAuth}
      {...settings}
      renderBody={bodyStyle =>
        flatListProps ? (
          <FlatList
            showsVerticalScrollIndicator={false}
            {...flatListProps}
            style={[bodyStyle, flatListProps.style]}
            contentContainerStyle={[flatListProps.contentContainerStyle, bottomPadding]}
          />
        ) : (
          <ScrollView
            showsVerticalScrollIndicator={false}
            {...scrollViewProps}
            style={[bodyStyle, scrollViewProps?.style]}
            contentContainerStyle={[scrollViewProps?.contentContainerStyle, bottomPadding]}
          >
            <View onLayout={measure}>{children}</View>
          </ScrollView>
        )
      }
    />
  );
}
