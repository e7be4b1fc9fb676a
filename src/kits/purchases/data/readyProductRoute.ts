import type { Chosen } from './purchaseActions';

/** Where the membership of a new account is confirmed and paid. */
export const readyProductRoute = ({ storeProduct, product, productLocation }: Chosen) => ({
  name: 'ProductSingleScreen' as const,
  params: {
    productId: product.product_id,
    productPair: [storeProduct, product] as const,
    productLocation,
    withSignup: true,
  },
});
