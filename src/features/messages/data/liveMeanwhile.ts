import { filter, type Observable, scan, startWith } from 'rxjs';

import type { AnyAction } from '@/store/actions';
import { on } from '@/store/requests';

/** What comes live while the site answers may be missing in the answer: it is said once more after it. */
export const liveMeanwhile = (actions: Observable<AnyAction>): Observable<readonly AnyAction[]> =>
  actions.pipe(
    filter(on('LIVE_MESSAGE_RECEIVED_AFTER_AJAX')),
    scan((all: readonly AnyAction[], action) => [...all, action], []),
    startWith([]),
  );
