import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

import { buildConfig } from '@/config/build/buildConfig';
import { StorageManager } from '@/config/storage';
import { device } from '@/platform/device';
import type { Purchases } from '@/platform/purchases/types';
import type { StoreAccess } from '@/store/epic';
import { getOwnId } from '@/store/ownId';
import { getSiteId } from '@/store/site/sites';

import { type IapProduct, listingOf, type StorePurchase } from './products';

/**
 * How far the site's order of each purchase is that the phone's store has delivered since the app started, by
 * transaction. The store's account stays when a member signs out, and so does this.
 */
type Stage = 'sending' | 'refused' | 'taken';
export type Member = string | undefined; // nobody yet: the purchase belongs to a sign-up
const deliveries = new Map<string, { purchase: StorePurchase; member: Member; stage: Stage }>();

/** Of whose purchases the site has heard all, and how often something has come that it may not have. */
let settled: Member;
let arrivals = 0;

/**
 * Whose order the site makes: a moderator's, too, in the name of the member whose eyes they look through. On a network
 * each site sells for itself: what is paid on one is not for the same member's account on another.
 */
export function memberOf({ getState }: StoreAccess): Member {
  const id = getOwnId(getState());
  const site = String(getSiteId(getState()));
  return id === undefined || site === '1' ? id?.toString() : `${id}/${site}`;
}

/**
 * By what the stores know a member: a phone without room forgets who has paid, and another has never known. The site's
 * address isn't part of it: it may move while its members' subscriptions go on.
 */
export function accountOf(member: string): string {
  const digits = bytesToHex(sha256(utf8ToBytes(`${buildConfig.app_id}/${member}`)));
  // Marked as a UUID of the kind whose making is its maker's own affair.
  return `${digits.slice(0, 8)}-${digits.slice(8, 12)}-8${digits.slice(13, 16)}-a${digits.slice(17, 20)}-${digits.slice(20, 32)}`;
}

export const isSettled = (member: Member): boolean => member !== undefined && settled === member;
export function unsettle(): number {
  settled = undefined;
  return ++arrivals;
}

/** Unless something has come since: whoever looked at what the store holds hasn't seen that. */
export function settle(member: Member, since: number): void {
  if (since === arrivals) settled = member;
}

const buyersKey = 'purchase-buyers';

/** Who has paid for what the site still has to take, by transaction: kept for the next start of the app, too. */
const readBuyers = () =>
  JSON.parse(StorageManager.storage.get(buyersKey) ?? '{}') as Readonly<Record<string, string | number>>;

const ownersKey = 'purchase-owners';

/**
 * For whom the site took each product last: stores renew it for years, each time as a purchase of its own. It may have
 * been somebody else than the one who paid, who then restored it.
 */
const readOwners = () =>
  JSON.parse(StorageManager.storage.get(ownersKey) ?? '{}') as Readonly<Record<string, string>>;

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

type Askers = Readonly<Record<string, { member: string; time: number }>>;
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

/** What the app makes itself, for a free product or a test, has no transaction and is never followed. */
function note(purchase: StorePurchase, member: Member, stage: Stage): void {
  const { transactionId } = purchase;
  if (!transactionId) return;
  deliveries.set(transactionId, { purchase, member, stage });
  if (stage !== 'taken') unsettle();
  noteBuyer(transactionId, stage === 'taken' ? undefined : member);
  if (member !== undefined && askerOf(purchase) === member) noteAsker(purchase.productId, undefined);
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
    each => each.stage !== 'taken' && each.member === member && each.purchase.productId === productId,
  );

/** Whether the phone's store may hold something that this member has paid, and the site hasn't heard of. */
export const mayHavePaid = (member: Member): boolean =>
  [...Object.values(readBuyers()), ...Object.values(readAskers()).map(asker => asker.member)].some(
    buyer => String(buyer) === member,
  );

/** Who has paid for this very purchase, as far as this phone has noted it. */
function notedPayer(purchase: StorePurchase): Member {
  const { transactionId = '', appAccountToken } = purchase;
  const delivery = deliveries.get(transactionId);
  if (delivery) return delivery.member;
  const asker = appAccountToken ? undefined : askerOf(purchase);
  return (readBuyers()[transactionId] ?? asker)?.toString();
}

/** The same; of a renewal, whose the product has been so far. */
function notedBuyer(purchase: StorePurchase): Member {
  const isFollowed = deliveries.has(purchase.transactionId ?? '');
  return notedPayer(purchase) ?? (isFollowed ? undefined : readOwners()[ownedAs(purchase)]);
}

/** The same by the stores' name for them, which the purchase may tell itself: the store's account may serve a family. */
function buyerOf(purchase: StorePurchase): string | undefined {
  const noted = notedBuyer(purchase);
  return noted === undefined ? purchase.appAccountToken : accountOf(noted);
}

export const isOf = (purchase: StorePurchase, member: Member): boolean =>
  member !== undefined && buyerOf(purchase) === accountOf(member);

/** Whether somebody else has paid who uses the same phone: if the site still has to hear of it, then from them. */
export const isOfAnother = (purchase: StorePurchase, member: Member): boolean =>
  buyerOf(purchase) !== undefined && !isOf(purchase, member);

const deletedKey = 'purchase-deleted';
const readDeleted = () => JSON.parse(StorageManager.storage.get(deletedKey) ?? '[]') as readonly string[];

/** Nobody comes back for what this account has paid: whoever restores purchases gets it. */
export function noteDeleted(member: Member): void {
  if (member === undefined) return;
  StorageManager.storage.set(deletedKey, JSON.stringify([...readDeleted(), accountOf(member)]));
}

/** On whichever phone they paid, it has had its time to tell the site: by then the account may be no more. */
function markOf({ isRenewal, transactionDate = Date.now(), appAccountToken }: StorePurchase) {
  return isRenewal || transactionDate < Date.now() - longestWait ? undefined : appAccountToken;
}

/**
 * Whether another member has paid, and the site has never heard of it: nobody else gets that, whatever they press. Of
 * what it has had once, renewals too, the site itself decides who may move it to a new account.
 */
export function isKeptForAnother(purchase: StorePurchase, member: Member): boolean {
  if (purchase.isFinished || isTaken(purchase)) return false;
  const payer = notedPayer(purchase);
  const account = payer === undefined ? markOf(purchase) : accountOf(payer);
  const isOwn = member !== undefined && account === accountOf(member);
  return account !== undefined && !isOwn && !readDeleted().includes(account);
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
