export type TabKey = ReturnType<typeof tabKeys>[number];

/** Whoever has begun finds first what there is to do, others what the course is about. */
export function tabKeys(isStarted: boolean, hasGrades: boolean) {
  const study = ['curriculum', 'resources', ...(hasGrades ? ['grades' as const] : [])] as const;
  return isStarted ? [...study, 'info' as const] : ['info' as const, ...study];
}
