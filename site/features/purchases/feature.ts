/*
 * Sells the site's products: it lists them, takes orders with a store receipt and shows a member
 * the orders made so far. An order may come from a guest who is still signing up; it is then
 * stored under member 0 with the email from the request. When the same purchase comes in again,
 * the stored order is answered instead of a second one, and one that has no member yet goes to the
 * sender.
 */
import type { OrderRecord } from '@/records/purchases';

import { ids, isTrue, number, refuse, text } from '../../core/manners';
import type { Ask, Feature } from '../../core/types';
import type { Opens, OrderRow, ProductRow } from './rows';
import { productsFor, showProduct } from './rules';
import { seed } from './seed';

const showOrder = ({ id, product, storeProduct, date }: OrderRow): OrderRecord => ({
  order_id: id,
  store_product_id: storeProduct,
  fxapp_product_id: product,
  transaction_date_ms: date,
  order_status: 'subscribed',
});

/** All of the site, those that open the app, or those for new members. */
function wanted({ site, query }: Ask): readonly ProductRow[] {
  const rows = site.db.products.all();
  // The first filter that applies wins: sign-up products, then the ids asked for, then those that
  // open the app. Listed ids keep the order of the request, and unknown ones drop out.
  if (isTrue(query.registration_products)) return rows.filter(row => row.isForSignUp);
  const included = ids(query.include);
  if (included.length > 0) return included.flatMap(id => site.db.products.get(id) ?? []);
  return isTrue(query.global_subscription) ? rows.filter(row => row.opensApp) : rows;
}

function order({ site, me, body }: Ask): OrderRecord {
  const sku = text(body.store_product_id);
  // The site's own id counts before the store's. The check for an empty sku matters because
  // several products have none, and a request without a store id would otherwise match the first
  // of them.
  const product =
    site.db.products.get(body.fxapp_product_id) ??
    site.db.products.all().find(row => row.sku !== '' && row.sku === sku) ??
    refuse(404, 'fxapp_iap_product_invalid', 'This product is no longer on sale.');
  const email = me?.email ?? text(body.email).trim().toLowerCase();
  if (!email) refuse(401, 'rest_not_logged_in', 'You are not currently logged in.');
  const receipt = text(body.iap_receipt_token);
  // Nothing has been stored up to here, so a refused receipt leaves the orders as they were.
  if (receipt === '' || receipt === 'bad')
    refuse(400, 'fxapp_iap_receipt_invalid', 'The store does not confirm this purchase.');
  const purchase = text(body.purchase_id);
  // Free products come without a purchase number. Looking up the empty text would make one such
  // order pass for another, so each of these requests adds a row.
  const known = purchase === '' ? undefined : site.db.orders.by('purchase', purchase)[0];
  if (known && known.member !== 0 && known.email !== email)
    refuse(400, 'fxapp_iap_order_exists', 'This purchase belongs to another account.');
  // An order that no account has taken yet goes with its receipt.
  if (known?.member === 0) site.db.orders.change(known.id, { member: me?.id ?? 0, email });
  return showOrder(
    known ??
      site.db.orders.add({
        member: me?.id ?? 0,
        email,
        product: product.id,
        storeProduct: sku,
        purchase,
        isTest: number(body.test_mode) === 1,
        date: site.now().getTime(),
      }),
  );
}

function refreshed({ site, me, body }: Ask): OrderRecord {
  const row = site.db.orders.must(body.order_id);
  // Somebody else's order gets a 404 with the same code as if it didn't exist, and so does one
  // still under member 0.
  if (row.member !== me?.id) refuse(404, 'fxapp_iap_order_invalid', 'There is no such order.');
  return showOrder(row);
}

export const feature: Feature = {
  name: 'purchases',
  firstIds: { orders: 1_600_001, products: 1_650_101 },
  seed,
  routes(on) {
    const path = 'fenwix-app/iap';
    // Asked at each start, to compare with what the phone's store knows.
    on.get(`${path}/v1/order`, 'member', ({ site, me }) =>
      site.db.orders.by('member', me?.id ?? 0).map(showOrder),
    );
    on.post(`${path}/v1/order`, 'anyone', order);
    on.post(`${path}/v2/order`, 'anyone', order);
    on.post(`${path}/v1/refresh_order`, 'member', refreshed);
    on.get(`${path}/v1/products`, 'anyone', ask => wanted(ask).map(row => showProduct(row, ask)));
    on.get(`${path}/v1/products/:type/:item`, 'anyone', ask =>
      productsFor(ask, ask.params.type as Opens, number(ask.params.item)),
    );
  },
};
