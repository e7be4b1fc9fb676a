import type { StorePurchase } from './products';

type Member = number | undefined; // nobody yet: the purchase belongs to a sign-up

/** Paid for, but not taken by the site, by product of the store. */
const unsent = new Map<string, { purchase: StorePurchase; member: Member }>();

/** What the site has taken since the app started, by transaction. */
const taken = new Set<string>();

/** Of whose purchases the site has heard all. */
let settled: Member;

/** A purchase of this product that the site still has to take: buying it again would cost twice. */
export const findUnsent = (productId: string, member: Member): StorePurchase | undefined => {
  const found = unsent.get(productId);
  return found?.member === member ? found?.purchase : undefined;
};

export function keepUnsent(purchase: StorePurchase, member: Member): void {
  if (!purchase.transactionId) return; // made here, for a free product or a test
  unsent.set(purchase.productId, { purchase, member });
  settled = undefined;
}

export function markTaken({ productId, transactionId = '' }: StorePurchase): void {
  taken.add(transactionId);
  if (unsent.get(productId)?.purchase.transactionId === transactionId) unsent.delete(productId);
}
export const isTaken = ({ transactionId = '' }: StorePurchase): boolean => taken.has(transactionId);

export const isSettled = (member: Member): boolean => member !== undefined && settled === member;
export const setSettled = (member: Member): void => {
  settled = member;
};
