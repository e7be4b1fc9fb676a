import type { ProductPair } from '../data/products';

const wholePrice = ([entry]: ProductPair) => parseInt(entry.price, 10);

/** The lowest price of a course, by whole numbers: of 9.99 and 9.49 the first one counts. */
export function getProductLowestPrice(pairs: readonly ProductPair[]): string | undefined {
  let [lowest] = pairs;
  for (const pair of pairs) if (lowest && wholePrice(pair) < wholePrice(lowest)) lowest = pair;
  return lowest && lowest[0].type !== 'dummy' ? lowest[0].localizedPrice : undefined;
}
