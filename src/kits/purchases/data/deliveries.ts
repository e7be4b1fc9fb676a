import { device } from '@/platform/device';
import type { Purchases } from '@/platform/purchases/types';

import { isPaidByAnother, type Member, noteOwner, notePayer, payerOf } from './payers';
import { type IapProduct, listingOf, type StorePurchase } from './products';

/**
 * How far the site's order of each purchase is that the phone's store has delivered since the app started, by
 * transaction. The store's account stays when a member signs out, and so does this.
 */
type Stage = 'sending' | 'refused' | 'taken';
const deliveries = new Map<string, { purchase: StorePurchase; stage: Stage }>();

/** Of whose purchases the site has heard all, and how often something has come that it may not have. */
let settled: Member;
let arrivals = 0;

export const isSettled = (member: Member): boolean => member !== undefined && settled === member;
export function unsettle(): number {
  settled = undefined;
  return ++arrivals;
}

/** Unless something has come since: whoever looked at what the store holds hasn't seen that. */
export function settle(member: Member, since: number): void {
  if (since === arrivals) settled = member;
}

/** What the app makes itself, for a free product or a test, has no transaction and is never followed. */
function note(purchase: StorePurchase, member: Member, stage: Stage): void {
  const { transactionId } = purchase;
  if (!transactionId) return;
  deliveries.set(transactionId, { purchase, stage });
  if (stage !== 'taken') unsettle();
  notePayer(purchase, member, stage === 'taken');
}

const stageOf = ({ transactionId = '' }: StorePurchase) => deliveries.get(transactionId)?.stage;
export const isSending = (purchase: StorePurchase): boolean => stageOf(purchase) === 'sending';
export const isTaken = (purchase: StorePurchase): boolean => stageOf(purchase) === 'taken';

export const noteSending = (purchase: StorePurchase, member: Member): void =>
  note(purchase, member, 'sending');

/** Whatever has become of the order: without an answer it counts as refused, and is sent again. */
export const noteRefused = (purchase: StorePurchase, member: Member): void =>
  note(purchase, member, 'refused');

/** A purchase of this product that the site still has to take: buying it again would cost twice. */
export const findUntaken = (productId: string, member: Member) =>
  [...deliveries.values()].findLast(
    ({ purchase, stage }) =>
      stage !== 'taken' && purchase.productId === productId && payerOf(purchase) === member,
  );

/**
 * Whether another member has paid, and the site has never heard of it: nobody else gets that, whatever they press. Of
 * what it has had once, renewals too, the site itself decides who may move it to a new account.
 */
export const isKeptForAnother = (purchase: StorePurchase, member: Member): boolean =>
  !purchase.isFinished && !isTaken(purchase) && isPaidByAnother(purchase, member);

/** The site has the order of a purchase: the store may forget it, or it gives the money back after three days. */
export function finishPurchase(
  inApp: Purchases,
  purchase: StorePurchase,
  member: Member,
  product: IapProduct | undefined,
): void {
  if (!purchase.transactionId) return;
  note(purchase, member, 'taken');
  const isConsumable = listingOf(product).store_product_type === 'consumable';
  if (!isConsumable) noteOwner(purchase, member);
  inApp.finish({ purchase, isConsumable }).catch(() => undefined);
}

/** By what the site checks a purchase with the store. */
export function receiptOf(purchase: StorePurchase): string {
  const { transactionReceipt, verificationResultIOS, purchaseToken } = purchase;
  if (device.os === 'ios') return verificationResultIOS ?? transactionReceipt;
  return purchaseToken ?? (JSON.parse(transactionReceipt) as { purchaseToken: string }).purchaseToken;
}
