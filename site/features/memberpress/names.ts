/** Courses that tests name. */
export const mpCourses = {
  firstAid: 2_700_001, // half done by Maya, in order, with everything a course can hold
  weather: 2_700_002, // done by Maya, with a certificate
  knots: 2_700_003, // not begun
  sails: 2_700_004, // to buy
  repair: 2_700_005, // work that was sent back
  engine: 2_700_006, // to buy, done by nobody
  empty: 2_700_012,
} as const;
