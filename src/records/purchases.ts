// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type { NumberText, OneOf } from './common';

export interface ProductRecord {
  product_id: number;
  product_name: string;
  product_desc?: string;
  product_tagline?: string;
  product_image?: string;
  benefits?: string[];
  has_access?: boolean;
  integration_type?: OneOf<'learndash-course' | 'tutor-lms-course' | 'memberpress'>;
  app_product_type?: OneOf<'free'>;
  fxapp_product_type?: OneOf<'free'>; // either one marks a free product
  ios?: StoreListingRecord;
  android?: StoreListingRecord;
}

export interface StoreListingRecord {
  store_product_id?: string;
  store_product_type?: string;
  store_product_status?: OneOf<'approved' | 'active'>;
  status?: boolean;
}

export interface OrderRecord {
  order_id: NumberText;
  store_product_id?: string;
  fxapp_product_id?: NumberText;
  transaction_date_ms?: NumberText;
  order_status?: string;
}
