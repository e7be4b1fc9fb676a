/*
 * Ties polls into the app: one call of register hands screens, pieces, reducers, toasts, the
 * persistence transform and epics to their registries. The form screen, the preview and the epics
 * sit behind dynamic imports, while Polls, the reducers and the toasts are imported outright.
 */
import { registerPieces } from '@/kits/pieces';
import { lazyPart, lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { lazyEpics } from '@/store/lazyEpics';
import { registerPersistorTransforms } from '@/store/persistence/transforms';
import { registerReducers } from '@/store/reducerMap';
import { registerToasts } from '@/ui/toasts/toastTable';

import { Polls } from './Polls';
import { persistorTransform, pollReducer, pollsVotes } from './pollSlices';
import { toasts } from './toasts';

const screens = {
  PollsFormScreen: lazyScreen(async () => ({
    default: (await import('./PollsFormScreen')).PollsFormScreen,
  })),
};

export function register() {
  registerScreens(screens);
  registerPieces({
    Polls: () => Polls,
    PollPreview: () => lazyPart(async () => (await import('./PollPreview')).PollPreview),
  });
  // The key polls names the state slice and comes back in the transform and the toast rows, so a
  // new name has to be given in all three.
  registerReducers({ polls: pollReducer, pollsVotes });
  registerToasts(toasts);
  registerPersistorTransforms({ polls: persistorTransform });
  registerEpics(
    lazyEpics(() => import('./pollEpics'), {
      createPollService: 'POLL_CREATION_REQUESTED',
      updatePollService: 'POLL_UPDATE_REQUESTED',
      deletePollService: 'POLL_DELETION_REQUESTED',
      updatePollOptionVote: 'POLL_OPTION_VOTE_UPDATE_REQUESTED',
      addPollOption: 'POLL_OPTION_ADD_REQUESTED',
      deletePollOption: 'POLL_OPTION_DELETE_REQUESTED',
      loadOptionVotes: 'POLL_OPTION_VOTED_USERS_REQUESTED',
    }),
  );
}
