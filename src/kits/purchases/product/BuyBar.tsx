/*
 * Draws the bar with the button that buys a product, or a mark in its place once the member has
 * access. The label follows from the product's type, the store entry and test mode, and the busy
 * state comes from the app's store, so a purchase begun elsewhere disables the button too. As part
 * of a sign-up the bar loses its background and border, takes the sign-up button's look and gives
 * AuthWrapper another action for guests.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useAppSelector } from '@/store/hooks';
import { iapTestModeEnabled } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';

import { Tick } from '../card/Tick';
import { type IapProduct, listingOf, type StoreProduct } from '../data/products';
import { selectIsPurchasing } from '../data/purchaseSelectors';

interface Props {
  /**
   * May be incomplete: without has_access the button is shown, and without a listed type it speaks
   * of a purchase and not of a subscription.
   */
  product: Partial<IapProduct>;
  storeProduct: StoreProduct;
  withSignup?: boolean;
  onBuy(): void;
}

/**
 * Both the button's label and the owned mark go by this list, so that they agree on what is a
 * subscription.
 */
const subscriptions = ['auto_renewable', 'non_renewable'];
const isSubscription = (product: Partial<IapProduct>) =>
  subscriptions.includes(listingOf(product).store_product_type ?? '');

/** Names what the button does, by what the product is. */
function buyLabelKey(product: Partial<IapProduct>, entry: StoreProduct, testMode: boolean) {
  // Comes before test mode: a free product is confirmed in test apps as well, since nothing is
  // paid for it there either.
  if (entry.type === 'free') return 'productsScreen:confirmLabel';
  if (testMode) return 'productsScreen:testPurchaseLabel';
  return isSubscription(product) ? 'productsScreen:subscribeLabel' : 'productsScreen:purchaseLabel';
}

function OwnedMark({ product }: { product: Partial<IapProduct> }) {
  const { global, colors } = useTheme();
  return (
    <View style={styles.owned}>
      <Tick isOwned size={22} />
      <Text style={[global.iapPurchasedLabel, { color: colors.iapStatusCheckmark }]}>
        {t(isSubscription(product) ? 'productsScreen:subscribedLabel' : 'productsScreen:purchasedLabel')}
      </Text>
    </View>
  );
}

/** The button that buys, or the mark that it has been pressed. */
export function BuyBar({ product, storeProduct, withSignup = false, onBuy }: Props) {
  const { global, colors } = useTheme();
  const insets = useSafeAreaInsets();
  const testMode = useAppSelector(iapTestModeEnabled);
  const isBuying = useAppSelector(selectIsPurchasing(product.product_id));
  // The sign-up state belongs to the whole app, so it counts only for a bar that is part of the
  // sign-up. The selector has to stand before withSignup: the other way round, && would skip the
  // hook whenever the flag is false.
  const isSigningUp = useAppSelector(state => state.signup.isFetching) && withSignup;
  // Inside a sign-up "withSignup" is appended to this key, as in
  // "productsScreen:subscribeLabelwithSignup", so each key returned here needs a translation in
  // both forms.
  const key = buyLabelKey(product, storeProduct, testMode);
  return (
    <View
      style={[
        styles.bar,
        {
          paddingBottom: correctBottomSafeArea(insets.bottom) + 12,
          backgroundColor: withSignup ? undefined : colors.bodyFrontBg,
          borderTopColor: withSignup ? 'transparent' : colors.borderColor,
        },
      ]}
    >
      <AuthWrapper actionOnGuestLogin={withSignup ? 'showAlways' : 'showAuthScreen'}>
        {product.has_access ? (
          <OwnedMark product={product} />
        ) : (
          <AppButton
            global={global}
            label={t(withSignup ? `${key}withSignup` : key)}
            disabled={isBuying || isSigningUp}
            loading={isBuying || isSigningUp}
            spinnerColor={withSignup ? colors.regButtonTextColor : colors.primaryButtonColor}
            onPress={onBuy}
            style={[styles.button, withSignup && global.regButtonContainer]}
            labelStyle={withSignup && [global.buttonLabel, global.regButtonLabel]}
          />
        )}
      </AuthWrapper>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    width: '100%',
    paddingTop: 12,
    paddingHorizontal: GUTTER,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  owned: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  button: { width: '100%', maxWidth: 528, alignSelf: 'center', minHeight: 48, borderRadius: 12 },
});
