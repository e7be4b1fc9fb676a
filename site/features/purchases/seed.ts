/*
 * Puts the site's own products on sale, each chosen to show a different state: renewing, bought
 * for good, used up, free, without a store listing or waiting for approval. The helper fills in
 * what a product leaves out, so an entry names just what sets it apart. It is exported, so other
 * seeds can add products the same way.
 */
import type { Site } from '../../core/types';
import { products } from './names';
import type { ProductRow } from './rows';

/** Puts a product on sale; of a course system's own seed it says what it opens. */
export const sell = (
  site: Site,
  product: Partial<ProductRow> & Pick<ProductRow, 'name' | 'opens'>,
): ProductRow =>
  site.db.products.add({
    tagline: '',
    text: '',
    benefits: [],
    picture: '',
    item: 0,
    sku: '',
    kind: 'non_consumable',
    isFree: false,
    isApproved: true,
    opensApp: false,
    isForSignUp: false,
    ...product,
  });

export function seed(site: Site): void {
  // These have no course, so item stays 0 and the lookup by course passes them over.
  const membership = { opens: 'memberpress' } as const;
  sell(site, {
    ...membership,
    id: products.pass,
    name: 'Harbour Pass',
    tagline: 'Everything the harbour has, for as long as you like.',
    text: 'The pass opens the slipway, the workshop and every evening course. It renews each month until you cancel it.',
    benefits: ['Use of the slipway', 'All evening courses', 'A mooring for visitors', 'Soup on Fridays'],
    picture: 'harbour-pass-21',
    sku: 'harbour.pass.monthly.trial',
    kind: 'auto_renewable',
    opensApp: true,
    isForSignUp: true,
  });
  // Like the monthly pass, one order of this opens a locked app, as both have opensApp set.
  sell(site, {
    ...membership,
    id: products.year,
    name: 'Harbour Pass, a Whole Year',
    tagline: 'Twelve months for the price of ten.',
    text: 'The same pass, paid once a year.',
    benefits: ['All of the Harbour Pass', 'Two months for nothing', 'Your name on the pier'],
    picture: 'harbour-year-4',
    sku: 'harbour.pass.yearly',
    kind: 'auto_renewable',
    opensApp: true,
    isForSignUp: true,
  });
  // Takes the default kind, non_consumable, so a single order gives lasting access.
  sell(site, {
    ...membership,
    id: products.key,
    name: 'Key to the Boat Shed',
    tagline: 'Yours for good.',
    text: 'Tools, workbench and a dry place for one small boat.',
    benefits: ['Open day and night', 'Tools for wood and metal'],
    picture: 'boat-shed-12',
    sku: 'harbour.shed.key',
  });
  // A consumable never counts as owned: has_access stays false even after the member has ordered
  // it.
  sell(site, {
    ...membership,
    id: products.regatta,
    name: 'Place in the Summer Regatta',
    tagline: 'One start for one boat.',
    picture: 'regatta-start-8',
    sku: 'harbour.regatta.start',
    kind: 'consumable',
  });
  // Without a sku it can be ordered by its id alone. It still has opensApp, so claiming it is
  // enough to get into a locked app.
  sell(site, {
    ...membership,
    id: products.friend,
    name: 'Friend of the Harbour',
    tagline: 'Costs nothing, and helps us count heads.',
    text: 'You get the harbour letter four times a year.',
    benefits: ['The harbour letter'],
    isFree: true,
    opensApp: true,
    isForSignUp: true,
  });
  sell(site, {
    ...membership,
    id: products.lantern,
    name: 'Lantern Evening',
    tagline: 'The stores have no listing of it yet.',
    picture: 'lantern-evening-3',
  });
  // Not being approved turns the listing's status to 'pending' for both stores, while the product
  // itself stays in the list.
  sell(site, {
    ...membership,
    id: products.workshop,
    name: 'Winter Workshop',
    tagline: 'Still waits for the stores’ approval.',
    sku: 'harbour.workshop.winter',
    isApproved: false,
  });
}
