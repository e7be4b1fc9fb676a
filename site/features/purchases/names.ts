/**
 * Fixes the ids of the products that the seed adds.
 */
export const products = {
  pass: 1_650_001,
  year: 1_650_002,
  key: 1_650_003,
  regatta: 1_650_004,
  friend: 1_650_005,
  lantern: 1_650_006,
  workshop: 1_650_007,
} as const;
