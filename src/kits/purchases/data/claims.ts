import { isTaken } from './deliveries';
import { hasSignedIn, heirOf, isDeleted, isSameMember, isSignUp, type Member } from './members';
import { longestWait, payerOrOwner } from './payers';
import type { StorePurchase } from './products';

/** What a member is to a payment that the phone's store holds: its account may serve a family. */
export type Claim =
  | 'own'
  | 'unknown' // nobody knows who has paid
  | 'abandoned' // its payer has deleted the account: for whoever wants the same
  | 'moved' // another has paid; the site has had it, and decides itself who may move it to a new account
  | 'signUp' // paid by somebody who signed up, from which no account has come here
  | 'left' // its payer has never signed in here, and the site hasn't heard of it for days
  | 'others'; // who may come back for it

export function claimOn(purchase: StorePurchase, member: Member): Claim {
  const payer = payerOrOwner(purchase);
  if (!payer) return 'unknown';
  if (member && isSameMember(payer, member)) return 'own';
  const account = heirOf(payer.account);
  if (isDeleted(account)) return 'abandoned';
  if (purchase.isFinished || isTaken(purchase)) return 'moved';
  if (isSignUp(account)) return 'signUp';
  const { transactionDate = Date.now() } = purchase;
  return transactionDate < Date.now() - longestWait && !hasSignedIn(account) ? 'left' : 'others';
}

/** Of which the site hears without being asked. */
export const plainClaims: readonly Claim[] = ['own', 'unknown'];

/** Of which it hears as well when a member asks for what they have paid. */
export const askedClaims: readonly Claim[] = [...plainClaims, 'abandoned', 'moved'];

/** Those that may be of a former account or a given-up sign-up of the same person: only they can say it. */
export const openClaims: readonly Claim[] = ['signUp', 'left'];

/** Whether another has paid, and the site has never heard of it: nobody else gets that by buying the same. */
export const isKeptForAnother = (purchase: StorePurchase, member: Member): boolean =>
  ['others', ...openClaims].includes(claimOn(purchase, member));
