import type { RootState } from '@/store/state';

import { getTutor } from './tutorSlice';

/** What every request to the course plugin carries beside the app's own headers. */
export const getTutorHeaders = (state: RootState, bypass = false): Readonly<Record<string, string>> => ({
  ...(bypass && { 'Bypass-Tutor': 'true' }),
  Authorization: ['Basic', getTutor(state).auth.secret].filter(Boolean).join(' '),
});
