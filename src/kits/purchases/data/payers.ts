import { keptRecord } from '@/config/storage';

import {
  type Buyer,
  handOver,
  heirOf,
  isSameMember,
  isSignUp,
  type Member,
  type StoreAccount,
} from './members';
import type { StorePurchase } from './products';

/** Who has paid for what came since the app started, by transaction. */
const payers = new Map<string, Member>();

/** Who has paid for what the site still has to take, by transaction: kept for the next start of the app, too. */
const unordered = keptRecord<Readonly<Record<string, Buyer>>>('purchase-payers', {});

/**
 * For whom the site took each product last: stores renew it for years, each time as a purchase of its own. It may have
 * been somebody else than the one who paid, who then restored it.
 */
const owners = keptRecord<Readonly<Record<string, Member>>>('purchase-owners', {});

const ownedAs = ({ productId, appAccountToken }: StorePurchase) =>
  appAccountToken ? `${productId}/${appAccountToken}` : productId;

export function noteOwner(purchase: StorePurchase, owner: Member): void {
  const known = owners.read();
  const name = ownedAs(purchase);
  if (owner?.account !== known[name]?.account) owners.write({ ...known, [name]: owner });
}

export const longestWait = 7 * 24 * 60 * 60 * 1000; // ms; cash is paid and parents consent within days
const clockError = 10 * 60 * 1000; // ms between phone and store

/** Stores may deliver days later, when somebody else uses the phone: by product, who has gone to the store last. */
const askers = keptRecord<Readonly<Record<string, { buyer: Buyer; time: number }>>>('purchase-askers', {});

export function noteAsker(productId: string, buyer: Member): void {
  const { [productId]: _before, ...others } = askers.read();
  askers.write(buyer ? { ...others, [productId]: { buyer, time: Date.now() } } : others);
}

function askerOf({ productId, transactionDate = Date.now() }: StorePurchase): Member {
  const asker = askers.read()[productId];
  const wait = asker ? transactionDate - asker.time : -Infinity;
  return wait > -clockError && wait < longestWait ? asker?.buyer : undefined;
}

/** `isTaken`: the site has the order, and nobody has to be remembered for it at the next start. */
export function notePayer(purchase: StorePurchase, member: Member, isTaken: boolean): void {
  const { transactionId, productId } = purchase;
  if (!transactionId) return;
  payers.set(transactionId, member);
  const { [transactionId]: known, ...others } = unordered.read();
  const payer = isTaken ? undefined : member;
  if (payer ?? known) unordered.write(payer ? { ...others, [transactionId]: payer } : others);
  if (member && isSameMember(askerOf(purchase), member)) noteAsker(productId, undefined);
}

/** As whom this member may have paid for something that the phone's store holds, and the site hasn't heard of. */
function paidAs(member: Member): readonly Buyer[] {
  const recent = Object.values(askers.read()).filter(({ time }) => time > Date.now() - longestWait);
  const all = [...Object.values(unordered.read()), ...recent.map(({ buyer }) => buyer)];
  return all.filter(buyer => isSameMember(buyer, member));
}

export const mayHavePaid = (member: Member): boolean => paidAs(member).length > 0;

/** The account that comes of a sign-up has no names to compare: what was paid before a correction goes along by these. */
export function followCorrection(newcomer: Buyer): void {
  const earlier = paidAs(newcomer).map(({ account }) => account);
  handOver(earlier.filter(isSignUp), heirOf(newcomer.account));
}

/** Who has paid for this very purchase, as far as this phone has noted it. */
function payerOf(purchase: StorePurchase): Member {
  const { transactionId = '', appAccountToken } = purchase;
  if (payers.has(transactionId)) return payers.get(transactionId);
  const asker = askerOf(purchase);
  const isAskers = !appAccountToken || asker?.account === appAccountToken;
  return unordered.read()[transactionId] ?? (isAskers ? asker : undefined);
}

export const isPaidBy = (purchase: StorePurchase, member: Member): boolean =>
  isSameMember(payerOf(purchase), member);

/** Who has paid; of a renewal, whose the product has been so far. Other phones' purchases tell it by the account alone. */
export function payerOrOwner(purchase: StorePurchase): Member {
  const { transactionId = '', appAccountToken } = purchase;
  const payer =
    payerOf(purchase) ?? (payers.has(transactionId) ? undefined : owners.read()[ownedAs(purchase)]);
  return payer ?? (appAccountToken ? { account: appAccountToken as StoreAccount, names: [] } : undefined);
}
