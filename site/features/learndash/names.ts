export const courses = { knots: 1_700_001 } as const;
