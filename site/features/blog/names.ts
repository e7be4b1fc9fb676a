export const posts = { withPicture: 1_300_001, withoutPicture: 1_300_002 } as const;
