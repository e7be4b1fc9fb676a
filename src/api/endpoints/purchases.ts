import type { Id } from '@/common/records';
import { device } from '@/platform/device';
import type { OrderRecord, ProductRecord } from '@/records/purchases';

import { type Query, type Token, app } from '../endpoint';

/** Products that open content, and the orders made from the store's purchases. */
export const purchases = {
  createOrder: app
    .post('iap/v2/order')
    .with(
      (
        testMode: 0 | 1,
        receiptToken: string | null | undefined,
        platform: string,
        productId: Id,
        storeProductId: string,
        extraFields: object = {},
        email?: string,
        accessToken?: Token,
      ) => ({
        data: {
          test_mode: testMode,
          device_platform: platform,
          fxapp_product_id: productId,
          store_product_id: storeProductId,
          email,
          iap_receipt_token: receiptToken,
          ...extraFields,
        },
        headers: { accessToken },
      }),
    )
    .record<OrderRecord>('order_id'),
  purchase: app.post<[order: object]>('iap/v1/order').record<OrderRecord>('order_id'),
  refreshOrder: app
    .post('iap/v1/refresh_order')
    .with((orderId: Id) => ({ data: { order_id: orderId } }))
    .record<OrderRecord>('order_id'),
  getOrders: app
    .get('iap/v1/order')
    .with((query?: Query) => ({ data: { ...query, device_platform: device.os } }))
    .list<OrderRecord>(),
  getProducts: app.get('iap/v1/products').list<ProductRecord>(),
  getProductsByIds: app.get<[query: Query]>('iap/v1/products').list<ProductRecord>(),
  getProductsForItem: app
    .get<[integrationType: string, itemId: Id]>('iap/v1/products/:/:')
    .list<ProductRecord>(),
};
