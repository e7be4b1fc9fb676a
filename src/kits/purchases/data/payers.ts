import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

import { buildConfig } from '@/config/build/buildConfig';
import { StorageManager } from '@/config/storage';
import { toTokenRecord } from '@/kits/session/tokens';
import type { FormBody } from '@/platform/http/types';
import type { StoreAccess } from '@/store/epic';
import { getOwnId } from '@/store/ownId';
import { getSiteId } from '@/store/site/sites';
import type { RootState } from '@/store/state';

import type { StorePurchase } from './products';

declare const whose: unique symbol;
/** A member of one of the network's sites, as this phone notes them; somebody who signs up, by address and names. */
export type MemberKey = string & { readonly [whose]: 'member' };
/** The same member as the phones' stores know them. */
export type StoreAccount = string & { readonly [whose]: 'account' };
export type Member = MemberKey | undefined; // nobody: a guest

const digest = (text: string) => bytesToHex(sha256(utf8ToBytes(text)));

/** On a network each site sells for itself: what is paid on one is not for the same member's account on another. */
function keyOf(who: number | string, state: RootState): MemberKey {
  const site = String(getSiteId(state));
  return (site === '1' ? String(who) : `${who}/${site}`) as MemberKey;
}

const byAddress = (email: string) => `new-${digest(email.trim().toLowerCase())}`;

/** A provider's account is one of the site's before it has bought anything; a form becomes one after that. */
function newcomerIn({ signup: { isSocial, signupData, signupEmail } }: RootState) {
  if (isSocial && signupData) return toTokenRecord((signupData as { data?: unknown }).data).user_id;
  return signupEmail ? byAddress(signupEmail) : undefined;
}

const nameFields = new Set(['field_1', 'field_3']); // first name and nickname: a family shares the last name

/** Whoever corrects the address after the payment is still known by these. */
function namesIn(state: RootState): string[] {
  const { isSocial, signupData } = state.signup;
  if (isSocial || !signupData) return [];
  return (signupData as FormBody).form.flatMap(part => {
    const name = nameFields.has(part.name) && 'value' in part ? part.value.trim().toLowerCase() : '';
    return name ? [digest(`${getSiteId(state)}/${part.name}/${name}`)] : [];
  });
}

/** Whose order the site makes: a moderator's, too, in the name of the member whose eyes they look through. */
export function memberOf({ getState }: StoreAccess): Member {
  const state = getState();
  const own = getOwnId(state);
  if (own !== undefined) return keyOf(own, state);
  const newcomer = newcomerIn(state);
  return newcomer === undefined
    ? undefined
    : ([keyOf(newcomer, state), ...namesIn(state)].join(',') as MemberKey);
}

/**
 * By what the stores know a member: a phone without room forgets who has paid, and another has never known. The site's
 * address isn't part of it: it may move while its members' subscriptions go on.
 */
export function accountOf(member: MemberKey): StoreAccount {
  const [key] = member.split(',');
  const digits = digest(`${buildConfig.app_id}/${key}`);
  const kind = key?.startsWith('new-') ? signUpKind : 'a';
  // Marked as a UUID of the kind whose making is its maker's own affair.
  const uuid = `${digits.slice(0, 8)}-${digits.slice(8, 12)}-8${digits.slice(13, 16)}-${kind}${digits.slice(17, 20)}-${digits.slice(20, 32)}`;
  return uuid as StoreAccount;
}

const signUpKind = 'b';
/** Tells it on every phone: nobody can sign in again as who they were in a sign-up. */
const isSignUp = (account: StoreAccount) => account.charAt(19) === signUpKind;

const heirsKey = 'purchase-heirs';

/** Who has signed in here: each for themselves, and for what was paid in a sign-up with their address. */
const readHeirs = () =>
  JSON.parse(StorageManager.storage.get(heirsKey) ?? '{}') as Readonly<Record<string, StoreAccount>>;

/** For whom is by now what this one has paid. */
const heirOf = (account: StoreAccount): StoreAccount => readHeirs()[account] ?? account;

function isSameMember(payer: Member, member: Member): boolean {
  if (payer === undefined || member === undefined) return payer === member;
  const [paying, asking] = [accountOf(payer), accountOf(member)];
  if (heirOf(paying) === heirOf(asking)) return true;
  if (!isSignUp(heirOf(paying))) return false; // an account has paid, or has taken over that sign-up
  const [[, ...names], [, ...asked]] = [payer.split(','), member.split(',')];
  return asked.some(name => names.includes(name));
}

const writeHeirs = (heirs: Readonly<Record<string, StoreAccount>>) =>
  StorageManager.storage.set(heirsKey, JSON.stringify(heirs));

/** What was paid in a sign-up is for the account with its address, wherever and whenever that signs in. */
export function adoptSignUp(store: StoreAccess): void {
  const state = store.getState();
  const member = memberOf(store);
  if (member === undefined) return;
  const [account, email, known] = [accountOf(member), state.auth.user?.user_email, readHeirs()];
  const signUp = email ? accountOf(keyOf(byAddress(email), state)) : account;
  if (known[account] === account && known[signUp] === account) return;
  const corrected = Object.keys(known).filter(earlier => known[earlier] === signUp);
  writeHeirs({
    ...known,
    ...Object.fromEntries([...corrected, account, signUp].map(each => [each, account])),
  });
}

/** The purchase may tell it itself. */
const accountIn = ({ appAccountToken }: StorePurchase) =>
  appAccountToken ? heirOf(appAccountToken as StoreAccount) : undefined;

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
export const longestWait = 7 * 24 * 60 * 60 * 1000; // ms; cash is paid and parents consent within days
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
  if (member !== undefined && isSameMember(askerOf(purchase), member)) noteAsker(productId, undefined);
}

/** As whom this member may have paid for something that the phone's store holds, and the site hasn't heard of. */
function paidAs(member: Member): readonly MemberKey[] {
  const buyers = Object.values(readBuyers()).map(buyer => String(buyer) as MemberKey);
  const askers = Object.values(readAskers()).filter(({ time }) => time > Date.now() - longestWait);
  return [...buyers, ...askers.map(asker => asker.member)].filter(buyer => isSameMember(buyer, member));
}

export const mayHavePaid = (member: Member): boolean => paidAs(member).length > 0;

/** The account that comes of a sign-up has no names to compare: what was paid before a correction goes along by these. */
export function followCorrection(newcomer: Member): void {
  if (newcomer === undefined) return;
  const account = accountOf(newcomer);
  const earlier = paidAs(newcomer)
    .map(accountOf)
    .filter(each => each !== account);
  if (earlier.length > 0)
    writeHeirs({ ...readHeirs(), ...Object.fromEntries(earlier.map(each => [each, account])) });
}

/** Who has paid for this very purchase, as far as this phone has noted it. */
function payerOf(purchase: StorePurchase): Member {
  const { transactionId = '', appAccountToken } = purchase;
  if (payers.has(transactionId)) return payers.get(transactionId);
  const asker = askerOf(purchase);
  const isAskers = !appAccountToken || (asker !== undefined && accountOf(asker) === appAccountToken);
  return (readBuyers()[transactionId] ?? (isAskers ? asker : undefined))?.toString() as Member;
}

export const isPaidBy = (purchase: StorePurchase, member: Member): boolean =>
  isSameMember(payerOf(purchase), member);

/** The same as `payerOf`; of a renewal, whose the product has been so far. */
function payerOrOwner(purchase: StorePurchase): Member {
  const isFollowed = payers.has(purchase.transactionId ?? '');
  return payerOf(purchase) ?? (isFollowed ? undefined : readOwners()[ownedAs(purchase)]);
}

/** The same by the stores' name for them: the store's account may serve a family. */
function accountBehind(purchase: StorePurchase): StoreAccount | undefined {
  const payer = payerOrOwner(purchase);
  return payer === undefined ? accountIn(purchase) : heirOf(accountOf(payer));
}

export function isOf(purchase: StorePurchase, member: Member): boolean {
  if (member === undefined) return false;
  const payer = payerOrOwner(purchase);
  return payer === undefined
    ? accountIn(purchase) === heirOf(accountOf(member))
    : isSameMember(payer, member);
}

/** Whether somebody else has paid who uses the same phone: if the site still has to hear of it, then from them. */
export const isOfAnother = (purchase: StorePurchase, member: Member): boolean =>
  accountBehind(purchase) !== undefined && !isOf(purchase, member);

/** Whether it was paid in a sign-up from which, as far as this phone knows, no account has come. */
export function isOfSignUp(purchase: StorePurchase): boolean {
  const account = accountBehind(purchase);
  return account !== undefined && isSignUp(account);
}

const deletedKey = 'purchase-deleted';
const readDeleted = () =>
  JSON.parse(StorageManager.storage.get(deletedKey) ?? '[]') as readonly StoreAccount[];

/** Nobody comes back for what this account has paid: it is for whoever wants the same. */
export function noteDeleted(member: Member): void {
  if (member === undefined) return;
  StorageManager.storage.set(deletedKey, JSON.stringify([...readDeleted(), accountOf(member)]));
}

export function isOfDeleted(purchase: StorePurchase): boolean {
  const account = accountBehind(purchase);
  return account !== undefined && readDeleted().includes(account);
}

/**
 * Members of this phone may come back at any time. Of others it can't tell whether their account is no more, or their
 * sign-up was given up: whoever then asks for it in so many words gets it.
 */
export function mayBeLeft(purchase: StorePurchase): boolean {
  const account = accountBehind(purchase);
  const isOld = (purchase.transactionDate ?? Date.now()) < Date.now() - longestWait;
  return isOld && account !== undefined && readHeirs()[account] !== account;
}
