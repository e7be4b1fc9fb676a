import type { AxiosApi } from '@/api/AxiosApi';
import { isSameId } from '@/common/records';
import type { OrderRecord } from '@/records/purchases';
import type { Dependencies, StoreAccess } from '@/store/epic';

import { askedClaims, type Claim, claimOn, openClaims, plainClaims } from './claims';
import { dropPromises, isTaken } from './deliveries';
import type { Member } from './members';
import type { StorePurchase } from './products';
import type { SyncMessage } from './purchaseActions';
import { loadPurchaseHistory } from './storeConnection';

const orderTime = ({ transaction_date_ms: time }: OrderRecord) => Number(time ?? 0);

/** What the site has still to hear of, and what it knows, of those that are the member's. */
export interface Found {
  held: readonly StorePurchase[] | undefined; // undefined: the store was too slow
  orders: readonly OrderRecord[];
  claimOf(purchase: StorePurchase): Claim;
  isMeant(purchase: StorePurchase): boolean;
}

/** Whoever was told to press "Buy" again pays anew once neither the store nor the site knows of that payment. */
function dropVoidPromises(member: Member, { held, orders }: Found): void {
  const isKnown = (productId: string, time: number) =>
    held?.some(purchase => !purchase.isUnpaid && purchase.productId === productId) ||
    orders.some(order => order.store_product_id === productId && orderTime(order) >= time);
  if (held) dropPromises(member, (productId, time) => !isKnown(productId, time));
}

/** Reads what the phone's store holds, and decides what of it the site may hear of in this member's name. */
export async function findPurchases(
  api: AxiosApi,
  store: StoreAccess,
  { inApp, t }: Dependencies,
  member: Member,
  isManual: boolean,
): Promise<Found> {
  const [held, orders] = await Promise.all([loadPurchaseHistory(inApp), api.getOrders().promise]);
  const claimOf = (purchase: StorePurchase) => claimOn(purchase, member);
  const isPaid = (purchase: StorePurchase) => !purchase.isUnpaid;
  const claimsThatCount = async (): Promise<readonly Claim[]> => {
    // What a moderator has paid is never the member's whose eyes they look through.
    if (store.getState().user.isViewingAsUserId) return ['own'];
    if (!isManual) return plainClaims;
    const isOpen = (purchase: StorePurchase) => isPaid(purchase) && openClaims.includes(claimOf(purchase));
    if (!held?.some(isOpen)) return askedClaims;
    const { askWhetherPaid } = await import('./purchaseNotices');
    return (await askWhetherPaid(t)) ? [...askedClaims, ...openClaims] : askedClaims;
  };
  const counting = await claimsThatCount();
  const isMeant = (purchase: StorePurchase) => isPaid(purchase) && counting.includes(claimOf(purchase));
  const found = { held, orders, claimOf, isMeant };
  dropVoidPromises(member, found);
  return found;
}

/** The newest entry of each product. */
function latest<T>(list: readonly T[], productOf: (item: T) => unknown, timeOf: (item: T) => number) {
  const byProduct = new Map<string, T>();
  for (const item of list) {
    const product = String(productOf(item));
    const known = byProduct.get(product);
    if (!known || timeOf(item) > timeOf(known)) byProduct.set(product, item);
  }
  return byProduct;
}

/**
 * Those that the site has still to hear of, and those that it knows. Its orders don't tell for which payment they are:
 * it is asked for each that isn't finished, and makes no second order for the same one. Of the others, and of what is
 * renewed, the newest of each product counts.
 */
export function sortOut({ held = [], orders, isMeant }: Found, isManual: boolean) {
  const purchases = held.filter(isMeant);
  const ordered = latest(orders, order => order.store_product_id, orderTime);
  const bought = latest(
    purchases,
    purchase => purchase.productId,
    purchase => purchase.transactionDate ?? 0,
  );
  const [unknown, known]: [StorePurchase[], StorePurchase[]] = [[], []];
  for (const purchase of purchases) {
    const isOpen = !purchase.isFinished && !purchase.isRenewal && !isTaken(purchase);
    if (!isOpen && bought.get(purchase.productId) !== purchase) continue;
    const order = ordered.get(purchase.productId);
    const isMissing = !order || orderTime(order) < (purchase.transactionDate ?? 0);
    const isNews = isManual
      ? isMissing || order.order_status === 'cancelled'
      : isMissing && !isTaken(purchase);
    (isOpen || isNews ? unknown : known).push(purchase);
  }
  return { unknown, known };
}

/**
 * Whether the site had given what was bought before it answered with this order. A later order of the same product tells
 * so too, unless that gets used up.
 */
export const wasGiven = ({ orders }: Found, purchase: StorePurchase, made: OrderRecord, isUsedUp: boolean) =>
  orders.some(
    order =>
      isSameId(order.order_id, made.order_id) ||
      (!isUsedUp &&
        order.store_product_id === purchase.productId &&
        orderTime(order) >= (purchase.transactionDate ?? Infinity)),
  );

/** Why a member who asked for it has got nothing. */
export function nothingNew({ held = [], orders, claimOf, isMeant }: Found): SyncMessage {
  const isKept = (purchase: StorePurchase) =>
    !purchase.isUnpaid && !isMeant(purchase) && ['others', ...openClaims].includes(claimOf(purchase));
  if (held.some(isKept)) return 'syncKept';
  const isOwn = (purchase: StorePurchase) => isMeant(purchase) && plainClaims.includes(claimOf(purchase));
  return orders.length > 0 || held.some(isOwn) ? 'syncKnown' : 'syncNothing';
}
