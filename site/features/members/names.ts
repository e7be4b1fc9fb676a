/** The members that tests name. Everybody's password is the sign-in name followed by "-pw". */
export const members = {
  admin: 1,
  tomas: 2,
  maya: 3,
  ben: 4,
  rosa: 5,
  sven: 6,
  nia: 7,
  layla: 8,
  pavel: 9,
  lea: 10,
  greta: 11,
  kurt: 12,
  yuki: 13,
  omar: 14,
  deleted: 15,
} as const;

/** Generated members fill the directory from here on. */
export const firstGenerated = 16;
export const lastGenerated = 120;
