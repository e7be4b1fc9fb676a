import type { AnyAction } from '@/store/actions';
import type { RootState } from '@/store/state';

export const helpOpened = { type: 'HELP_OPENED' };

/** How often the member has asked for help since the start. */
export const helpVisits = (count = 0, { type }: AnyAction): number =>
  type === helpOpened.type ? count + 1 : count;

export const selectHelpVisits = (state: RootState) =>
  (state as RootState & { helpVisits: number }).helpVisits;
