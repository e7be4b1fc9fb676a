import { device } from '@/platform/device';
import type { Purchases, StorePurchase } from '@/platform/purchases/types';

/** Whether the phone's store is connected. One for the whole process: nothing else knows. */
export class IAPConnection {
  private connected = false;
  isConnected = () => this.connected;
  setConnected(value: boolean) {
    this.connected = value;
    return value;
  }
}

export const IAPConnectionManager = new IAPConnection();

export const hasStoreKit2 = (inApp: Purchases): boolean => device.os === 'ios' && inApp.storeKit2 === 1;

/** Callers go on whatever it gives: without a store its listings come back empty. */
export async function initConnectionIfRequired(inApp: Purchases): Promise<boolean> {
  if (IAPConnectionManager.isConnected()) return true;
  try {
    inApp.setMode(hasStoreKit2(inApp) ? 'storekit2' : 'hybrid');
    return (await inApp.connect()) && IAPConnectionManager.setConnected(true);
  } catch {
    return false; // the next call tries again
  }
}

const historyPatience = 6000; // ms

/**
 * What the store still holds for this account; nothing from one that is slow. Nobody waits any more for what has ended
 * before the app could finish it, such as the last month of a subscription: that is finished now.
 */
export async function loadPurchaseHistory(inApp: Purchases): Promise<StorePurchase[] | undefined> {
  const held = await new Promise<StorePurchase[] | undefined>((resolve, reject) => {
    const timer = setTimeout(resolve, historyPatience);
    inApp
      .owned()
      .then(resolve, reject)
      .finally(() => clearTimeout(timer));
  });
  for (const purchase of held ?? [])
    if (purchase.isOver) inApp.finish({ purchase, isConsumable: false }).catch(() => undefined);
  return held?.filter(purchase => !purchase.isOver);
}
