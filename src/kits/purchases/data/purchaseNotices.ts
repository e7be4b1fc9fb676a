import { getErrorCode, messageToShow, messageToStore } from '@/common/errors';
import type { Translate } from '@/common/text';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';

import { keptForAnother, paymentIsDue, type PurchaseError, wasSynced } from './inAppPurchases';
import type { PendingPurchase } from './purchaseActions';

/** Only the words get into the store: an error of the site's client also holds the member's token. */
export function toPurchaseError(error: unknown) {
  const { code } = (error ?? {}) as { code?: unknown };
  return { code: typeof code === 'number' ? code : getErrorCode(error), message: messageToStore(error) };
}

const cancelCode = device.os === 'ios' ? 'E_USER_CANCELLED' : 1;

/** Nothing where there is nothing to tell: the member may have changed their mind. */
function noticeOf(
  error: PurchaseError,
  { itemType, storeProduct, withSignup, productLocation }: PendingPurchase,
  t: Translate,
): [title: string, message: string] | undefined {
  if (typeof error === 'string' || !error.code) return undefined;
  const { code, message, isPaid, isFinal } = error;
  const isForCourse = itemType === 'course';
  if (code === cancelCode && !isForCourse) return undefined;
  if (code === paymentIsDue)
    return [
      t('iap:paymentIsDue'),
      t(withSignup ? 'iap:paymentIsDueSignupMessage' : 'iap:paymentIsDueMessage'),
    ];
  if (code === wasSynced) return [storeProduct.title, t('iap:wasSynced')];
  const title = t(isForCourse ? 'inAppPurchases:purchaseErrorTitle' : 'iap:purchaseFailed');
  const isOutside = withSignup || productLocation?.screenType === 'AppLockScreen'; // where there are no settings
  if (code === keptForAnother)
    return [title, t(isOutside ? 'iap:keptForAnotherOutside' : 'iap:keptForAnother')];
  // Google's; Apple delivers it once more.
  if (code === 'already-owned') return [title, t(isOutside ? 'iap:alreadyOwnedOutside' : 'iap:alreadyOwned')];
  if (code === 'E_DEVELOPER_ERROR' && storeProduct.type)
    return [title, t(`productsScreen:${device.os}StoreProductsError`)];
  const reason = message ? messageToShow(error, t) : t('iap:purchaseFailedMessage');
  if (!isPaid) return [title, reason];
  return isFinal
    ? [title, `${reason}\n\n${t('iap:orderRefusedMessage')}`]
    : [t('iap:orderFailed'), `${reason}\n\n${t('iap:orderFailedMessage')}`];
}

/** Once, on whatever screen the buyer is by then. */
export function tellFailure(error: PurchaseError, pending: PendingPurchase, t: Translate): void {
  const notice = noticeOf(error, pending, t);
  if (notice) dialogs.alert(...notice);
}

/** Nobody can sign in as who they were in a sign-up: only they themselves know that it was them. */
export const askWhetherPaid = (t: Translate) =>
  new Promise<boolean>(resolve => {
    dialogs.alert(
      t('iap:wasItYou'),
      t('iap:wasItYouMessage'),
      [
        { text: t('common:no'), style: 'cancel', onPress: () => resolve(false) },
        { text: t('common:yes'), onPress: () => resolve(true) },
      ],
      { cancelable: false },
    );
  });

export function tellSuccess(label: string, t: Translate, hasAnother = false): void {
  const message = t('inAppPurchases:successfulOrderMessage', { label });
  dialogs.alert(
    t('inAppPurchases:successfulOrderTitle'),
    hasAnother ? `${message}\n\n${t('inAppPurchases:anotherGoesOn')}` : message,
  );
}
