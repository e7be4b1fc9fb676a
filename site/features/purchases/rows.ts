/** What a product opens: an item of a course system, or the site's memberships. */
export type Opens = 'learndash-course' | 'tutor-lms-course' | 'memberpress';

export type ProductRow = {
  id: number;
  name: string;
  tagline: string;
  text: string;
  benefits: string[];
  picture: string; // empty: none
  opens: Opens;
  item: number; // the course; 0: none
  sku: string; // empty: the stores don't sell it
  kind: 'auto_renewable' | 'non_renewable' | 'consumable' | 'non_consumable';
  isFree: boolean;
  isApproved: boolean; // by the stores
  opensApp: boolean; // for whom the app is locked
  isForSignUp: boolean;
};

export type OrderRow = {
  id: number;
  member: number; // 0: of somebody who is still signing up
  email: string;
  product: number;
  storeProduct: string;
  purchase: string; // the store's number of it; empty for free products
  isTest: boolean;
  date: number; // ms
};

declare module '../../core/types' {
  interface Tables {
    products: ProductRow;
    orders: OrderRow;
  }
}
