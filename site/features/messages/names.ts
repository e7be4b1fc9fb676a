/** Maya's conversations that tests name. */
export const threads = {
  ben: 1_000_001,
  four: 1_000_002,
  harbour: 1_000_003,
  kinds: 1_000_004,
  unread: 1_000_005,
  arabic: 1_000_006,
  longName: 1_000_007,
  photos: 1_000_008,
  kurt: 1_000_009,
  sven: 1_000_010,
  yuki: 1_000_011,
  deleted: 1_000_012,
  archived1: 1_000_013,
  archived2: 1_000_014,
  archived3: 1_000_015,
} as const;
