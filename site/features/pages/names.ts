/** Pages of the site, and of the app. */
export const pages = {
  terms: 3_100_001,
  privacy: 3_100_002,
  about: 3_100_003,
  home: 3_150_001,
  blocks: 3_150_002,
  corner: 3_150_003,
  trades: 3_150_004,
} as const;
