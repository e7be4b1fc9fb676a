import type { ProductRecord, StoreListingRecord } from '@/records/purchases';

import type { Ask, Site } from '../../core/types';
import type { Opens, ProductRow } from './rows';

/** A used-up purchase opens nothing. */
const owns = ({ site, me }: Ask, { id, kind }: ProductRow): boolean =>
  kind !== 'consumable' &&
  me !== undefined &&
  site.db.orders.by('member', me.id).some(order => order.product === id);

export function showProduct(row: ProductRow, ask: Ask): ProductRecord {
  const listing = (live: string): StoreListingRecord => ({
    store_product_id: row.sku,
    store_product_type: row.kind,
    store_product_status: row.isApproved ? live : 'pending',
    status: true,
  });
  return {
    product_id: row.id,
    product_name: row.name,
    product_desc: row.text,
    product_tagline: row.tagline,
    product_image: row.picture && `${ask.site.url}/wp-content/uploads/photo/${row.picture}-1000x500.jpg`,
    benefits: row.benefits,
    has_access: owns(ask, row),
    integration_type: row.opens,
    ...(row.isFree && { app_product_type: 'free' }),
    ios: listing('approved'),
    android: listing('active'),
  };
}

const rowsFor = (site: Site, opens: Opens, item: number) =>
  site.db.products.by('item', item).filter(row => item > 0 && row.opens === opens);

export const hasProduct = (ask: Ask, id: number): boolean => owns(ask, ask.site.db.products.must(id));

/** What opens a course; its record embeds the list. */
export const productsFor = (ask: Ask, opens: Opens, item: number): ProductRecord[] =>
  rowsFor(ask.site, opens, item).map(row => showProduct(row, ask));

/** Whether the member has bought the way into a course. */
export const hasBought = (ask: Ask, opens: Opens, item: number): boolean =>
  rowsFor(ask.site, opens, item).some(row => owns(ask, row));

/** Whether a purchase of the member opens an app that is locked for others. */
export const hasPass = (ask: Ask): boolean =>
  ask.site.db.products.by('opensApp', true).some(row => owns(ask, row));

/** An order made while signing up becomes that of the new member. */
export function adoptOrder({ db }: Site, id: unknown, member: { id: number; email: string }): void {
  const order = db.orders.get(id);
  if (order?.member === 0 && order.email === member.email) db.orders.change(order.id, { member: member.id });
}
