/*
 * Lets a newcomer pick a product while registering and moves on according to the site's buying
 * flow. SelectProducts reports how many products it shows, which sets the title, while the store
 * holds the purchase that is ready and so enables the button. In the BEFORE flow the button leads
 * to the signup form, and in the AFTER flow it leads to the route built from the ready purchase.
 * Scrolling works through a ref to the page, because the list knows only places within itself.
 */
import { CommonActions } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { type ScrollView, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { REGISTER_APP_ID } from '@/kits/purchases/data/products';
import {
  loadProductsForRegisterProductScreen,
  removeReadyPurchase,
} from '@/kits/purchases/data/purchaseActions';
import { selectLoadingStateForScreen } from '@/kits/purchases/data/purchaseSelectors';
import { readyProductRoute } from '@/kits/purchases/data/readyProductRoute';
import { SelectProducts } from '@/kits/purchases/signup/SelectProducts';
import { DoorPage } from '@/kits/session/DoorPage';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { REGISTER_FLOW, whenToBuyOnRegister } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { RefreshControlRefreshFromProps } from '@/ui/refresh';

/**
 * While no products are counted, no label is looked up; 1 takes 'signup:product', and 3 takes
 * 'signup:selectProduct'.
 */
function titleOf(count: number): string {
  if (count === 0) return '';
  return t(count > 1 ? 'signup:selectProduct' : 'signup:product');
}

/** The choice of a membership before or after the form of a new account. */
export function RegisterProductsScreen({ navigation }: { navigation: ScreenNavigation }) {
  const dispatch = useAppDispatch();
  const { global } = useTheme();
  const flow = useAppSelector(whenToBuyOnRegister);
  const ready = useAppSelector(state => state.inAppPurchases.purchasing.readyForPurchasing);
  // Each state but 'idle' counts as loading, yet the pull spinner below also needs count above 0,
  // so a first load doesn't show it.
  const isLoading = useAppSelector(selectLoadingStateForScreen(REGISTER_APP_ID)) !== 'idle';
  const [count, setCount] = useState(0);
  const scroll = useRef<ScrollView>(null);
  const top = useRef(0); // of the choice, in the page

  const goBack = () => {
    // The ready purchase lives in the store and would outlast this screen, so going back in this
    // flow drops it before the navigation.
    if (flow === REGISTER_FLOW.BEFORE) dispatch(removeReadyPurchase());
    navigation.dispatch(CommonActions.goBack());
  };
  const goOn = () => {
    if (flow === REGISTER_FLOW.BEFORE) navigation.dispatch(navigateAction({ name: 'SignupScreen' }));
    if (flow === REGISTER_FLOW.AFTER && ready) navigation.dispatch(navigateAction(readyProductRoute(ready)));
  };
  return (
    <DoorPage
      isSignUp
      navigation={navigation}
      title={titleOf(count)}
      onBack={goBack}
      scrolling={{
        ref: scroll,
        refreshControl: (
          <RefreshControlRefreshFromProps
            refreshing={isLoading && count > 0}
            onRefresh={() => void dispatch(loadProductsForRegisterProductScreen())}
          />
        ),
      }}
      footer={
        <AppButton
          global={global}
          label={t('signup:continue')}
          disabled={!ready && flow !== REGISTER_FLOW.DURING}
          onPress={goOn}
          style={global.regButtonContainer}
          labelStyle={[global.buttonLabel, global.regButtonLabel]}
        />
      }
    >
      <View
        onLayout={({ nativeEvent }) => {
          // A place from the list is measured from this view, so its offset is added: with the
          // view at 120 and a place of 300, the page scrolls to 420.
          top.current = nativeEvent.layout.y;
        }}
      >
        <SelectProducts
          setProductsCount={setCount}
          scrollTo={place => scroll.current?.scrollTo({ y: top.current + place, animated: true })}
        />
      </View>
    </DoorPage>
  );
}
