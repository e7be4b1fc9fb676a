/*
 * Follows one product's purchase in the app's store and reports its end once: a success to the
 * screen's callback, a failure in an alert. failureNotice chooses the words, or decides that
 * nothing is said. The hook starts no purchase itself, it watches the busy state go from true to
 * false.
 */
import { useEffect, useRef } from 'react';

import { getErrorMessage } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import { useAppSelector } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { paymentIsDue, type PurchaseError } from '../data/inAppPurchases';
import type { IapProduct, StoreProduct } from '../data/products';

/**
 * The type differs by platform, a string on iOS and a number on Android, and the comparison below
 * is strict.
 */
const cancelCode = device.os === 'ios' ? 'E_USER_CANCELLED' : 1;

interface Reports {
  title: string; // of the alert
  tellsOfCancelling?: boolean;
}

/** Title and text. Nothing where there is nothing to tell: the member may have changed their mind. */
export function failureNotice(
  error: PurchaseError,
  entry: StoreProduct | undefined,
  { title, tellsOfCancelling = false }: Reports,
): [title: string, message: string] | undefined {
  // Errors that are plain strings, such as "canceled", and those without a code stay silent.
  if (typeof error === 'string' || !error.code) return undefined;
  const { code, message, isPaid } = error;
  if (code === cancelCode && !tellsOfCancelling) return undefined;
  if (code === paymentIsDue) return [t('iap:paymentIsDue'), t('iap:paymentIsDueMessage')];
  if (code === 'E_DEVELOPER_ERROR' && entry?.type)
    return [t(title), t(`productsScreen:${device.os}StoreProductsError`)];
  const reason = message ? getErrorMessage(error, t) : t('iap:purchaseFailedMessage');
  // Whoever has paid already gets another title and an added explanation, since the order failed
  // and not the payment.
  return isPaid ? [t('iap:orderFailed'), `${reason}\n\n${t('iap:orderFailedMessage')}`] : [t(title), reason];
}

/** Whether the product is being bought. Tells of a failure here, and the screen of a success. */
export function usePurchase(
  product: Partial<IapProduct>,
  entry: StoreProduct | undefined,
  onSuccess: () => void,
  reports: Reports = { title: 'iap:purchaseFailed' },
): boolean {
  const purchasing = useAppSelector(state => state.inAppPurchases.purchasing);
  const { pendingPurchaseInfo, isUnderWay, purchasingError, purchasingResult } = purchasing;
  const isBusy = isUnderWay && pendingPurchaseInfo?.itemId === product.product_id;
  // Starts as false, so a purchase that ended before this screen opened isn't reported.
  const wasBusy = useRef(false);
  // Callers may pass new functions and objects on each render; read through here, they don't run
  // the effect again.
  const latest = useLatest({ onSuccess, entry, reports });
  useEffect(() => {
    const isOver = wasBusy.current && !isBusy;
    wasBusy.current = isBusy;
    if (!isOver) return;
    if (!purchasingError) {
      if (purchasingResult) latest.current.onSuccess();
      return;
    }
    const notice = failureNotice(purchasingError, latest.current.entry, latest.current.reports);
    if (notice) dialogs.alert(...notice);
  }, [isBusy, purchasingResult, purchasingError, latest]);
  return isBusy;
}
