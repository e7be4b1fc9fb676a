/**
 * The state of the whole app. Each feature adds the slices it owns:
 *
 *     declare module '@/store/state' {
 *       interface RootState { activities: ActivitiesState }
 *     }
 *
 * A slice that a build may lack (a course system's) is declared optional.
 */
// oxlint-disable-next-line typescript/no-empty-interface -- filled by declaration merging
export interface RootState {}

export type SliceKey = keyof RootState;
