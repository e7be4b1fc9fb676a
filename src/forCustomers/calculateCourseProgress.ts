interface Step {
  completed?: boolean;
}

/** In percent, of the lessons' topics and the quizzes. Lessons don't count; the app shows the site's own figure. */
export function calculateCourseProgress(
  lessons: readonly { topics?: readonly Step[] }[],
  quizzes: readonly Step[],
): number {
  const steps = [...lessons.flatMap(({ topics }) => topics ?? []), ...quizzes];
  const done = steps.filter(({ completed }) => completed === true);
  return steps.length > 0 ? (100 * done.length) / steps.length : 0;
}
