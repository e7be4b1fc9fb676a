/*
 * Sells a course in a sheet that its parent opens through modalRef. Content, header and footer all
 * follow from one value, the current pair: without it the sheet shows the list, with it the
 * product, its terms and the bar for buying. A tap in the list sets the pair, the back button
 * clears it. Buying only dispatches purchaseCourse and leaves the sheet open; it closes later,
 * through the callback given to useBought.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER, STATUS_BAR_HEIGHT } from '@/config/theme/dimensions';
import { useWindowHeight } from '@/config/theme/windowSize';
import { device } from '@/platform/device';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { showTabBarOnAllScreens } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { useViewAsButtonHeight } from '@/ui/sharedHooks/useViewAsButtonHeight';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { ScrollableModal } from '@/ui/sheets/ScrollableModal';

import { ProductContentPure } from '../card/ProductContentPure';
import type { SoldCourse } from '../data/courses';
import type { ProductPair } from '../data/products';
import { purchaseCourse } from '../data/purchaseActions';
import { useCourseProductPairs } from '../data/useProductPairs';
import { useShownPairs } from '../list/useShownPairs';
import { BuyBar } from '../product/BuyBar';
import { useBought } from '../product/useBought';
import { PurchaseTerms } from '../terms/PurchaseTerms';
import { CourseProductsList } from './CourseProductsList';

interface Props {
  modalRef: Ref<SheetHandle>; // opens the sheet
  course: SoldCourse;
  onOpen?(): void;
  onClose?(): void;
}

const back = { fontIconName: 'angle-left', weight: 400 };

/**
 * What is left of the window for the sheet. With a window of 800, a status bar of 24, no button
 * bar and tabs, that is 800 - 24 - 0 - 10 - 60 = 706. The gap of 10 is dropped only above a button
 * bar on an iOS device with a notch.
 */
function useSheetHeight(): number {
  const bar = useViewAsButtonHeight();
  const hasTabs = useAppSelector(showTabBarOnAllScreens);
  const isCloseToBar = bar > 0 && device.os === 'ios' && device.notch;
  return useWindowHeight() - STATUS_BAR_HEIGHT - bar - (isCloseToBar ? 0 : 10) - (hasTabs ? 60 : 0);
}

/** Buys the way into a course, over the course itself. With a single product there is nothing to choose. */
export function CoursePurchaseModal({ modalRef, course, onOpen, onClose }: Props) {
  const dispatch = useAppDispatch();
  const { global, colors } = useTheme();
  const height = useSheetHeight();
  const pairs = useShownPairs(useCourseProductPairs(course));
  const [chosen, setChosen] = useState<ProductPair>();
  // The sheet is closed from in here as well as by the parent, so it needs a ref of its own beside
  // modalRef.
  const sheet = useRef<SheetHandle>(null);
  const close = () => sheet.current?.close();
  // The empty list is enough: both functions look up sheet.current only when called, so those of
  // the first render never go stale.
  useImperativeHandle(modalRef, () => ({ open: () => sheet.current?.open(), close }), []);

  // A single product is worked out on each render instead of being stored as chosen, so it also
  // holds when the products arrive after the sheet has opened.
  const pair = pairs.length === 1 ? pairs[0] : chosen;
  const [storeProduct, product] = pair ?? [];
  // Takes the ids of all shown products, not just the chosen one. Closing waits for the next frame
  // instead of happening within the callback.
  useBought(
    pairs.map(([, { product_id: id }]) => id),
    () => requestAnimationFrame(close),
  );
  // Back needs a list to return to. With three products and one chosen there is the button, with
  // none chosen the title; with a single product the row stays empty but keeps its height.
  const header = (
    <View style={styles.header}>
      {chosen && pairs.length > 1 ? (
        <IconButton
          icon={back}
          accessibilityLabel={t('common:back')}
          tintColor={colors.headerIconColor}
          size={24}
          hitSlop={10}
          pressHandler={() => setChosen(undefined)}
          touchableStyle={styles.back}
        />
      ) : null}
      {!pair && pairs.length > 1 ? (
        <Text role="heading" style={global.filterTitle}>
          {t('productsScreen:title')}
        </Text>
      ) : null}
    </View>
  );
  // The choice is cleared in onClosed, so the sheet starts with the list again the next time.
  return (
    <ScrollableModal
      ref={sheet}
      adjustToContentHeight={false}
      modalHeight={height}
      onOpen={onOpen}
      onClose={onClose}
      onClosed={() => setChosen(undefined)}
      bottomEdgeAdjusted={Boolean(pair)}
      scrollViewProps={{ style: { backgroundColor: colors.bodyBg } }}
      HeaderComponent={
        <BottomSheetHeader global={global} colors={colors} onClose={close} renderContent={() => header} />
      }
      FooterComponent={
        storeProduct && product ? (
          <BuyBar
            product={product}
            storeProduct={storeProduct}
            onBuy={() => void dispatch(purchaseCourse(course, storeProduct, product))}
          />
        ) : null
      }
    >
      {storeProduct && product ? (
        <View style={styles.product}>
          <ProductContentPure
            product={product}
            storeProduct={storeProduct}
            style={{ backgroundColor: colors.bodyFrontBg }}
          />
          <PurchaseTerms topOffset={80} />
        </View>
      ) : (
        <CourseProductsList course={course} pairs={pairs} onSelect={setChosen} />
      )}
    </ScrollableModal>
  );
}

/**
 * The back button is 44 wide around an icon of 24, which leaves 10 empty on each side; the
 * negative margin makes up for that at the start of the row.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  back: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center', marginStart: -12 },
  product: { width: '100%', maxWidth: 560, alignSelf: 'center', padding: GUTTER },
});
