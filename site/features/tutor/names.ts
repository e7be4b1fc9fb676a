const first = 2_500_001;

/** Each shows another state of a course, as Maya sees it. */
export const courses = {
  sails: first, // half done: a lesson, a quiz that waits for its marks, an assignment
  dinghy: first + 1, // free to join
  soup: first + 2, // open to all, not joined
  radio: first + 3, // one product of the phone's store
  ferry: first + 4, // no seats
  charts: first + 5, // after the sails
  firstAid: first + 6, // done, with certificate, may be taken again
  lanterns: first + 7, // without tabs
  nightWatch: first + 8, // denied to some
  songs: first + 9, // joined, not begun, no marks yet
} as const;

export const categories = { boats: 2_510_001, kitchen: 2_510_002, safety: 2_510_003, music: 2_510_004 };
export const tags = { handicraft: 2_510_011, evening: 2_510_012, outdoors: 2_510_013, family: 2_510_014 };

/** Of the course about sails. */
export const items = {
  canvas: 2_530_001, // a lesson with a video, files and comments
  quiz: 2_530_003, // a question of every kind
  patch: 2_530_006, // the assignment
};
