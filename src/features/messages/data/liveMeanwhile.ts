import { filter, type Observable, scan, startWith } from 'rxjs';

import type { Id } from '@/common/records';
import type { AnyAction } from '@/store/actions';
import { on } from '@/store/requests';

/** What comes live while the site answers may be missing in the answer: it is said once more after it. */
export const liveMeanwhile = (
  actions: Observable<AnyAction>,
  concerns: (threadId: Id) => boolean = () => true,
): Observable<readonly AnyAction[]> =>
  actions.pipe(
    filter(on('LIVE_MESSAGE_RECEIVED_AFTER_AJAX', ({ threadId }) => concerns(threadId))),
    scan((all: readonly AnyAction[], action) => [...all, action], []),
    startWith([]),
  );
