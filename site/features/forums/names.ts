/**
 * Fixed ids for the seeded forums and two seeded discussions, which the seed assigns explicitly.
 */
export const forums = {
  boats: 700_001,
  gardens: 700_002,
  ofHarbour: 700_003,
  ofChoir: 700_004,
  repairs: 700_005,
  weather: 700_006,
  market: 700_007,
  archive: 700_008,
} as const;
export const discussions = { replies50: 800_001, varnish: 800_002 } as const;
