const first = 1_700_001;

/** Each shows another state of a course; Maya and Léa have begun some. */
export const courses = {
  knots: first, // half done by Maya, step by step
  bread: first + 1, // free to join
  skipper: first + 2, // one product
  fleet: first + 3, // three products
  guild: first + 4, // closed, joined on the site
  engines: first + 5, // after the knots
  pilot: first + 6, // for enough points
  swimming: first + 7, // no seats
  firstAid: first + 8, // done, with certificate
  welcome: first + 9, // open to guests
  nightSailing: first + 10, // denied to some
  shed: first + 11, // empty
  weather: first + 12, // a lesson that opens later
  songs: first + 13, // joined, not begun
  garden: first + 14,
  photos: first + 15,
  arabic: first + 16,
} as const;

export const courseCategories = {
  boats: 1_750_001,
  kitchen: 1_750_002,
  music: 1_750_003,
  safety: 1_750_004,
} as const;

/** Lessons, topics and quizzes of the n-th course have the numbers n01, n02 … in their ranges. */
const numbered = (range: number) => (course: number, place: number) =>
  range + (course - first + 1) * 100 + place;
export const lessonId = numbered(1_800_000);
export const learnTopicId = numbered(1_900_000);
export const quizId = numbered(2_000_000);

export const quizzes = {
  bends: quizId(courses.knots, 1), // of a topic
  harbour: quizId(courses.knots, 2), // of a lesson
  knots: quizId(courses.knots, 3), // at the end of the course
  bread: quizId(courses.bread, 1),
  firstAid: quizId(courses.firstAid, 1),
  welcome: quizId(courses.welcome, 1), // open to guests
  weather: quizId(courses.weather, 1),
} as const;
