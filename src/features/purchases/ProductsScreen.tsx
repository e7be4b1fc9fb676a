/*
 * Lists the products that the props or a menu item name. Their ids go to loadProductsForScreen,
 * the outcome is read back from the store under this screen's id, and useProductPairs makes the
 * pairs for the list. The app's own list is built first and handed to HookComponent together with
 * a custom component, if the hooks have one, and the same data and callbacks.
 */
import { useCallback, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { bindActionCreators } from 'redux';

import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ProductPair } from '@/kits/purchases/data/products';
import * as purchaseActions from '@/kits/purchases/data/purchaseActions';
import {
  selectErrorForScreen,
  selectLoadingStateForScreen,
  selectProductsIdsForScreen,
} from '@/kits/purchases/data/purchaseSelectors';
import { screenIdOf } from '@/kits/purchases/data/refreshProductsScreen';
import { useProductPairs } from '@/kits/purchases/data/useProductPairs';
import { ProductsList } from '@/kits/purchases/list/ProductsList';
import { SubscribeMessage } from '@/kits/purchases/list/SubscribeMessage';
import { openProductSingleScreen } from '@/navigation/links/shortcuts';
import { getTabBarAvoidingStyle } from '@/navigation/tabBarAvoiding';
import type { ScreenNavigation } from '@/navigation/types';
import { type TabNavigation, useTabPress } from '@/navigation/useTabPress';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { MenuItemRecord } from '@/records/settings';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { isMainNavigator } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';
import { SettingsHeader } from '@/ui/header/SettingsHeader';
import type { ListHandle } from '@/ui/lists/listHandle';
import { useAppReturn } from '@/ui/sharedHooks/useAppReturn';

interface Props {
  navigation: ScreenNavigation & TabNavigation;
  route: { params?: { item?: Partial<Pick<MenuItemRecord, 'data' | 'label'>>; isMainNavigator?: boolean } };
  productIds?: readonly number[];
  hideNavigationHeader?: boolean;
  screenTitle?: string;
}

/**
 * One shared array, because a new one on each render would change productsIds and with it the
 * select callback.
 */
const nothing: readonly number[] = [];

/** What a menu item, or a link, has on sale. */
export function ProductsScreen(props: Props) {
  const { navigation, route, hideNavigationHeader } = props;
  const dispatch = useAppDispatch();
  const { global, colors } = useTheme();
  const item = route.params?.item;
  // An empty label falls back to the translated title, while an empty screenTitle from the props
  // is kept.
  const screenTitle = props.screenTitle ?? (item?.label || t('productsScreen:title'));
  // Ids from the props come before those of the menu item; with neither, an empty list is loaded.
  const productsIds = props.productIds ?? item?.data?.iap_products ?? nothing;
  const uniqueScreenId = screenIdOf(item);
  const loadedIds = useAppSelector(selectProductsIdsForScreen(uniqueScreenId));
  const isLoading = useAppSelector(selectLoadingStateForScreen(uniqueScreenId)) !== 'idle';
  const error = useAppSelector(selectErrorForScreen(uniqueScreenId));
  const pairs = useProductPairs(loadedIds);

  const refresh = () => void dispatch(purchaseActions.loadProductsForScreen(productsIds, uniqueScreenId));
  const load = useEffectEvent(refresh);
  // Loads once after mounting. Other ids in later props do not load by themselves; they are used
  // at the next refresh or return to the app.
  useEffect(() => load(), []);
  useAppReturn(refresh);

  const list = useRef<ListHandle>(null);
  const isRoot = isMainNavigator(route);
  // A tab press scrolls up only where this is the tab's main screen. The ref is null while no
  // ProductsList is mounted.
  useTabPress(navigation, () => {
    if (isRoot) list.current?.scrollToTop(true);
  });

  // Along with the pair goes the place it was chosen from: the screen's type, its id and the ids
  // it lists.
  const select = useCallback(
    (pair: ProductPair) =>
      openProductSingleScreen(navigation, {}, pair, {
        screenType: 'ProductsScreen',
        uniqueScreenId,
        productsIds,
      }),
    [navigation, uniqueScreenId, productsIds],
  );

  const { ProductsListComponent: Custom } = getExternalCodeSetup().inappProductsHooksApi;
  const own = (
    <View style={global.settingsPage}>
      {hideNavigationHeader ? null : (
        <SettingsHeader title={screenTitle} navigation={navigation} isMainScreen={isRoot} />
      )}
      <ProductsList
        listRef={list}
        storeProductPairs={pairs}
        isLoading={isLoading}
        error={error}
        onSelect={select}
        onRefresh={refresh}
        renderHeader={<SubscribeMessage />}
        containerStyle={getTabBarAvoidingStyle(route)?.contentContainerStyle}
      />
    </View>
  );
  // loadedIds is null until something has been loaded, so an empty list counts as loaded. The
  // actions are bound to dispatch, so a custom component can call them directly.
  return (
    <HookComponent
      {...props}
      Custom={Custom}
      own={own}
      t={t}
      global={global}
      colors={colors}
      actions={bindActionCreators({ ...purchaseActions }, dispatch)}
      productsIds={productsIds}
      uniqueScreenId={uniqueScreenId}
      loadedIds={loadedIds}
      isLoaded={loadedIds !== null}
      isLoading={isLoading}
      storeProductPairs={pairs}
      onRefresh={refresh}
      onSelect={select}
    />
  );
}
