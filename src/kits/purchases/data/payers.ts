import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

import { buildConfig } from '@/config/build/buildConfig';
import { StorageManager } from '@/config/storage';
import type { StoreAccess } from '@/store/epic';
import { getOwnId } from '@/store/ownId';
import { getSiteId } from '@/store/site/sites';

import type { StorePurchase } from './products';

declare const whose: unique symbol;
/** A member of one of the network's sites, as this phone notes them. */
export type MemberKey = string & { readonly [whose]: 'member' };
/** The same member as the phones' stores know them. */
export type StoreAccount = string & { readonly [whose]: 'account' };
export type Member = MemberKey | undefined; // nobody yet: the purchase belongs to a sign-up

/**
 * Whose order the site makes: a moderator's, too, in the name of the member whose eyes they look through. On a network
 * each site sells for itself: what is paid on one is not for the same member's account on another.
 */
export function memberOf({ getState }: StoreAccess): Member {
  const id = getOwnId(getState());
  const site = String(getSiteId(getState()));
  return (id === undefined || site === '1' ? id?.toString() : `${id}/${site}`) as Member;
}

/**
 * By what the stores know a member: a phone without room forgets who has paid, and another has never known. The site's
 * address isn't part of it: it may move while its members' subscriptions go on.
 */
export function accountOf(member: MemberKey): StoreAccount {
  const digits = bytesToHex(sha256(utf8ToBytes(`${buildConfig.app_id}/${member}`)));
  // Marked as a UUID of the kind whose making is its maker's own affair.
  const uuid = `${digits.slice(0, 8)}-${digits.slice(8, 12)}-8${digits.slice(13, 16)}-a${digits.slice(17, 20)}-${digits.slice(20, 32)}`;
  return uuid as StoreAccount;
}

/** The purchase may tell it itself. */
const accountIn = ({ appAccountToken }: StorePurchase) => appAccountToken as StoreAccount | undefined;

/** Who has paid for what came since the app started, by transaction. */
const payers = new Map<string, Member>();

const buyersKey = 'purchase-buyers';

/** Who has paid for what the site still has to take, by transaction: kept for the next start of the app, too. */
const readBuyers = () =>
  JSON.parse(StorageManager.storage.get(buyersKey) ?? '{}') as Readonly<Record<string, MemberKey | number>>;

const ownersKey = 'purchase-owners';

/**
 * For whom the site took each product last: stores renew it for years, each time as a purchase of its own. It may have
 * been somebody else than the one who paid, who then restored it.
 */
const readOwners = () =>
  JSON.parse(StorageManager.storage.get(ownersKey) ?? '{}') as Readonly<Record<string, MemberKey>>;

const ownedAs = ({ productId, appAccountToken }: StorePurchase) =>
  appAccountToken ? `${productId}/${appAccountToken}` : productId;

export function noteOwner(purchase: StorePurchase, owner: Member): void {
  const owners = readOwners();
  const name = ownedAs(purchase);
  if (owner === owners[name]) return;
  const now = JSON.stringify({ ...owners, [name]: owner });
  StorageManager.storage.set(ownersKey, now);
}

const askersKey = 'purchase-askers';
const longestWait = 7 * 24 * 60 * 60 * 1000; // ms; cash is paid and parents consent within days
const clockError = 10 * 60 * 1000; // ms between phone and store

type Askers = Readonly<Record<string, { member: MemberKey; time: number }>>;
const readAskers = () => JSON.parse(StorageManager.storage.get(askersKey) ?? '{}') as Askers;

/** Stores may deliver days later, when somebody else uses the phone: by product, who has gone to the store last. */
export function noteAsker(productId: string, member: Member): void {
  const { [productId]: _before, ...others } = readAskers();
  const askers = member === undefined ? others : { ...others, [productId]: { member, time: Date.now() } };
  StorageManager.storage.set(askersKey, JSON.stringify(askers));
}

function askerOf({ productId, transactionDate = Date.now() }: StorePurchase): Member {
  const asker = readAskers()[productId];
  const wait = asker ? transactionDate - asker.time : -Infinity;
  return wait > -clockError && wait < longestWait ? asker?.member : undefined;
}

function noteBuyer(transaction: string, buyer: Member): void {
  const { [transaction]: known, ...others } = readBuyers();
  if (buyer === known) return;
  const buyers = buyer === undefined ? others : { ...others, [transaction]: buyer };
  StorageManager.storage.set(buyersKey, JSON.stringify(buyers));
}

/** `isTaken`: the site has the order, and nobody has to be remembered for it at the next start. */
export function notePayer(purchase: StorePurchase, member: Member, isTaken: boolean): void {
  const { transactionId, productId } = purchase;
  if (!transactionId) return;
  payers.set(transactionId, member);
  noteBuyer(transactionId, isTaken ? undefined : member);
  if (member !== undefined && askerOf(purchase) === member) noteAsker(productId, undefined);
}

/** Whether the phone's store may hold something that this member has paid, and the site hasn't heard of. */
export const mayHavePaid = (member: Member): boolean =>
  [...Object.values(readBuyers()), ...Object.values(readAskers()).map(asker => asker.member)].some(
    buyer => String(buyer) === member,
  );

/** Who has paid for this very purchase, as far as this phone has noted it. */
export function payerOf(purchase: StorePurchase): Member {
  const { transactionId = '', appAccountToken } = purchase;
  if (payers.has(transactionId)) return payers.get(transactionId);
  const asker = appAccountToken ? undefined : askerOf(purchase);
  return (readBuyers()[transactionId] ?? asker)?.toString() as Member;
}

/** The same; of a renewal, whose the product has been so far. */
function payerOrOwner(purchase: StorePurchase): Member {
  const isFollowed = payers.has(purchase.transactionId ?? '');
  return payerOf(purchase) ?? (isFollowed ? undefined : readOwners()[ownedAs(purchase)]);
}

/** The same by the stores' name for them: the store's account may serve a family. */
function accountBehind(purchase: StorePurchase): StoreAccount | undefined {
  const member = payerOrOwner(purchase);
  return member === undefined ? accountIn(purchase) : accountOf(member);
}

export const isOf = (purchase: StorePurchase, member: Member): boolean =>
  member !== undefined && accountBehind(purchase) === accountOf(member);

/** Whether somebody else has paid who uses the same phone: if the site still has to hear of it, then from them. */
export const isOfAnother = (purchase: StorePurchase, member: Member): boolean =>
  accountBehind(purchase) !== undefined && !isOf(purchase, member);

const deletedKey = 'purchase-deleted';
const readDeleted = () =>
  JSON.parse(StorageManager.storage.get(deletedKey) ?? '[]') as readonly StoreAccount[];

/** Nobody comes back for what this account has paid: whoever restores purchases gets it. */
export function noteDeleted(member: Member): void {
  if (member === undefined) return;
  StorageManager.storage.set(deletedKey, JSON.stringify([...readDeleted(), accountOf(member)]));
}

/** On whichever phone they paid, it has had its time to tell the site: by then the account may be no more. */
function markOf(purchase: StorePurchase): StoreAccount | undefined {
  const { isRenewal, transactionDate = Date.now() } = purchase;
  return isRenewal || transactionDate < Date.now() - longestWait ? undefined : accountIn(purchase);
}

/** Whether another member has paid for this very purchase, and may come back for it. */
export function isPaidByAnother(purchase: StorePurchase, member: Member): boolean {
  const payer = payerOf(purchase);
  const account = payer === undefined ? markOf(purchase) : accountOf(payer);
  const isOwn = member !== undefined && account === accountOf(member);
  return account !== undefined && !isOwn && !readDeleted().includes(account);
}
