import { keptRecord } from '@/config/storage';
import type { Purchases } from '@/platform/purchases/types';
import type { OrderRecord } from '@/records/purchases';

import { type Buyer, type Member } from './members';
import { followCorrection, isPaidBy, longestWait, noteOwner, notePayer } from './payers';
import { type IapProduct, isConsumable, type StorePurchase } from './products';

/**
 * How far the site's order of each purchase is that the phone's store has delivered since the app started, by
 * transaction. The store's account stays when a member signs out, and so does this.
 */
type Stage = 'sending' | 'refused' | 'ordered' | 'taken'; // ordered: in a sign-up whose account isn't made yet
const deliveries = new Map<string, { purchase: StorePurchase; stage: Stage; product?: IapProduct }>();

/** Of whose purchases the site has heard all, and how often something has come that it may not have. */
let settled: Member;
let arrivals = 0;

export const isSettled = (member: Member): boolean =>
  member !== undefined && settled?.account === member.account;
export function unsettle(): number {
  settled = undefined;
  return ++arrivals;
}

/** Unless something has come since: whoever looked at what the store holds hasn't seen that. */
export function settle(member: Member, since: number): void {
  if (since === arrivals) settled = member;
}

/** What the app makes itself, for a free product or a test, has no transaction and is never followed. */
function note(purchase: StorePurchase, member: Member, stage: Stage, product?: IapProduct): void {
  const { transactionId } = purchase;
  if (!transactionId) return;
  deliveries.set(transactionId, { purchase, stage, product });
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

/** The store has given the money back. */
export function forget(purchase: StorePurchase): void {
  deliveries.delete(purchase.transactionId ?? '');
  notePayer(purchase, undefined, true);
}

/** A purchase of this product that the site still has to take: buying it again would cost twice. */
export const findUntaken = (productId: string, member: Member) =>
  [...deliveries.values()].findLast(
    ({ purchase, stage }) =>
      stage !== 'taken' && purchase.productId === productId && isPaidBy(purchase, member),
  );

/** What the site has ordered for sign-ups whose accounts it still has to make, by transaction. */
const signUpOrders = keptRecord<Readonly<Record<string, { order: OrderRecord; buyer: Buyer }>>>(
  'purchase-orders',
  {},
);

/** The store keeps the purchase until the account is there: it tells the next try that all is paid. */
export function noteOrdered(
  purchase: StorePurchase,
  member: Member,
  product: IapProduct,
  order: OrderRecord,
): void {
  if (member) followCorrection(member);
  note(purchase, member, 'ordered', product);
  const { transactionId } = purchase;
  if (transactionId && member)
    signUpOrders.write({ ...signUpOrders.read(), [transactionId]: { order, buyer: member } });
}

/** With another address in the form the site has to hear of the payment anew. */
export function findOrder({ transactionId = '' }: StorePurchase, member: Member): OrderRecord | undefined {
  const found = signUpOrders.read()[transactionId];
  return found && found.buyer.account === member?.account ? found.order : undefined;
}

/** When each was paid, by product and member. */
const promises = keptRecord<Readonly<Record<string, number>>>('purchase-promises', {});
const promiseOf = (productId: string, member: Member) => `${productId}/${member?.account}`;

/** A payer is told to press the button again: it costs nothing, even if the order is made without them, or elsewhere. */
export function notePromise({ productId, transactionDate }: StorePurchase, member: Member): void {
  const recent = Object.entries(promises.read()).filter(([, time]) => time > Date.now() - longestWait);
  const time = transactionDate ?? Date.now();
  promises.write({ ...Object.fromEntries(recent), [promiseOf(productId, member)]: time });
}

/** Whether the member's next press on "Buy" may mean that payment. The one after it doesn't. */
export function takePromise(productId: string, member: Member): boolean {
  const { [promiseOf(productId, member)]: time, ...others } = promises.read();
  if (time === undefined) return false;
  promises.write(others);
  return time > Date.now() - longestWait;
}

/** The store gives money back that the site hasn't heard of in time. */
export function dropPromises(member: Member, isVoid: (productId: string, time: number) => boolean): void {
  for (const [name, time] of Object.entries(promises.read())) {
    const [productId = ''] = name.split('/');
    if (name === promiseOf(productId, member) && isVoid(productId, time)) takePromise(productId, member);
  }
}

/** The site has the order of a purchase: the store may forget it, or it gives the money back after three days. */
export function finishPurchase(
  inApp: Purchases,
  purchase: StorePurchase,
  member: Member,
  product: IapProduct | undefined,
): void {
  if (!purchase.transactionId) return;
  note(purchase, member, 'taken');
  const { [purchase.transactionId]: known, ...others } = signUpOrders.read();
  if (known) signUpOrders.write(others);
  const isUsedUp = isConsumable(product);
  if (!isUsedUp) noteOwner(purchase, member);
  inApp.finish({ purchase, isConsumable: isUsedUp }).catch(() => undefined);
}

/** The account of a sign-up is made with this order. Another one, which it left for a free product, is still to come. */
export function finishOrdered(inApp: Purchases, member: Member, made: OrderRecord): void {
  for (const { purchase, stage, product } of deliveries.values())
    if (stage === 'ordered' && findOrder(purchase, member)?.order_id === made.order_id)
      finishPurchase(inApp, purchase, member, product);
}
