import type { OrderRecord } from '@/api/records/purchases';

import type { Feature } from '../../core/types';

type OrderRow = { id: number; member: number; product: number; storeProduct: string; date: number };

declare module '../../core/types' {
  interface Tables {
    orders: OrderRow;
  }
}

const order = ({ id, product, storeProduct, date }: OrderRow): OrderRecord => ({
  order_id: id,
  store_product_id: storeProduct,
  fxapp_product_id: product,
  transaction_date_ms: date,
  order_status: 'subscribed',
});

export const feature: Feature = {
  name: 'purchases',
  firstIds: { orders: 1_600_001 },
  routes(on) {
    // Asked at each start, to compare with what the phone's store knows.
    on.get('fenwix-app/iap/v1/order', 'member', ({ site, me }) =>
      site.db.orders.by('member', me?.id ?? 0).map(order),
    );
  },
};
