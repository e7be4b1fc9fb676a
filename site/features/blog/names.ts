const first = 1_300_001;

export const posts = {
  withPicture: first,
  withoutPicture: first + 1,
  blocks: first + 2,
  closed: first + 3,
  guest: first + 4,
  teaser: first + 5,
  products: first + 6,
  product: first + 7,
  arabic: first + 8,
} as const;

/** The first is what every such site gives to posts without any. */
export const categories = {
  none: 1,
  harbour: 4_150_002,
  meetings: 4_150_003,
  garden: 4_150_004,
  boats: 4_150_005,
  music: 4_150_006,
} as const;
