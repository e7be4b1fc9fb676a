import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

import { buildConfig } from '@/config/build/buildConfig';
import { keptRecord } from '@/config/storage';
import { checkedSignUp } from '@/kits/session/checkedSignUp';
import type { StoreAccess } from '@/store/epic';
import { getOwnId } from '@/store/ownId';
import { getSiteId } from '@/store/site/sites';
import type { RootState } from '@/store/state';

declare const whose: unique symbol;
/** A member as the phones' stores know them: a UUID, which they keep with each purchase. */
export type StoreAccount = string & { readonly [whose]: 'account' };

/** Who buys on this phone: a member of one of the network's sites, or somebody who signs up there. */
export interface Buyer {
  account: StoreAccount;
  names: readonly string[]; // digests; whoever corrects the address of a sign-up is still known by these
}
export type Member = Buyer | undefined; // nobody: a guest

const digest = (text: string) => bytesToHex(sha256(utf8ToBytes(text)));

const signUpKind = 'b';
/** Tells it on every phone: nobody can sign in again as who they were in a sign-up. */
export const isSignUp = (account: StoreAccount): boolean => account.charAt(19) === signUpKind;

/**
 * On a network each site sells for itself: what is paid on one is not for the same member's account on another. The
 * site's address isn't part of it: it may move while its members' subscriptions go on.
 */
export function accountOf(who: number | string, siteId = '1', kind = 'a'): StoreAccount {
  const digits = digest(`${buildConfig.app_id}/${siteId === '1' ? who : `${who}/${siteId}`}`);
  // Marked as a UUID of the kind whose making is its maker's own affair.
  const uuid = `${digits.slice(0, 8)}-${digits.slice(8, 12)}-8${digits.slice(13, 16)}-${kind}${digits.slice(17, 20)}-${digits.slice(20, 32)}`;
  return uuid as StoreAccount;
}

export const signUpAccountOf = (email: string, siteId?: string): StoreAccount =>
  accountOf(`new-${digest(email.trim().toLowerCase())}`, siteId, signUpKind);

const siteIn = (state: RootState) => String(getSiteId(state));

const nameFields = new Set(['field_1', 'field_3']); // first name and nickname: a family shares the last name

const namesIn = (state: RootState): readonly string[] =>
  (checkedSignUp(state)?.form?.form ?? []).flatMap(part => {
    const name = nameFields.has(part.name) && 'value' in part ? part.value.trim().toLowerCase() : '';
    return name ? [digest(`${siteIn(state)}/${part.name}/${name}`)] : [];
  });

/** Whose order the site makes: a moderator's, too, in the name of the member whose eyes they look through. */
export function memberOf({ getState }: StoreAccess): Member {
  const state = getState();
  const id = getOwnId(state) ?? checkedSignUp(state)?.account?.user_id;
  if (id !== undefined) return { account: accountOf(id, siteIn(state)), names: [] };
  const { signupEmail } = state.signup;
  return signupEmail
    ? { account: signUpAccountOf(signupEmail, siteIn(state)), names: namesIn(state) }
    : undefined;
}

export const isActing = (member: Member, store: StoreAccess): boolean =>
  member?.account === memberOf(store)?.account;

/** Where each has become another: what was paid in a sign-up is its account's. */
const heirs = keptRecord<Readonly<Record<string, StoreAccount>>>('purchase-heirs', {});
const signedIn = keptRecord<readonly StoreAccount[]>('purchase-members', []);
const deleted = keptRecord<readonly StoreAccount[]>('purchase-deleted', []);

/** For whom is by now what this one has paid. */
export const heirOf = (account: StoreAccount): StoreAccount => heirs.read()[account] ?? account;

/** Also what had come to these from others before. */
export function handOver(from: readonly StoreAccount[], heir: StoreAccount): void {
  const known = heirs.read();
  const earlier = Object.keys(known).filter(each => from.includes(known[each]!)) as StoreAccount[];
  const moved = [...from, ...earlier].filter(each => each !== heir && known[each] !== heir);
  if (moved.length > 0) heirs.write({ ...known, ...Object.fromEntries(moved.map(each => [each, heir])) });
}

export function isSameMember(payer: Member, member: Member): boolean {
  if (payer === undefined || member === undefined) return payer === member;
  const paying = heirOf(payer.account);
  if (paying === heirOf(member.account)) return true;
  // An account has paid, or has taken over that sign-up: names are no longer needed.
  return isSignUp(paying) && member.names.some(name => payer.names.includes(name));
}

/** What was paid in a sign-up is for the account with its address, wherever and whenever that signs in. */
export function adoptSignUp(store: StoreAccess): void {
  const member = memberOf(store);
  if (!member) return;
  const state = store.getState();
  const email = state.auth.user?.user_email;
  if (email) handOver([signUpAccountOf(email, siteIn(state))], member.account);
  if (!hasSignedIn(member.account)) signedIn.write([...signedIn.read(), member.account]);
}

/** Members of this phone may come back at any time. */
export const hasSignedIn = (account: StoreAccount): boolean => signedIn.read().includes(account);

export function noteDeleted(member: Member): void {
  if (member) deleted.write([...deleted.read(), member.account]);
}
export const isDeleted = (account: StoreAccount): boolean => deleted.read().includes(account);
