import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerPersistorTransforms } from '@/store/persistence/transforms';
import { registerReducers } from '@/store/reducerMap';

import { registerActivityPieces } from '../activity/components/pieces';
import {
  addPollOption,
  createPollService,
  deletePollOption,
  deletePollService,
  loadOptionVotes,
  updatePollOptionVote,
  updatePollService,
} from './pollEpics';
import { Polls } from './Polls';
import { persistorTransform, pollReducer, pollsVotes } from './pollSlices';

const screens = {
  PollsFormScreen: lazyScreen(async () => ({
    default: (await import('./PollsFormScreen')).PollsFormScreen,
  })),
};

export function register() {
  registerScreens(screens);
  registerActivityPieces({ Polls });
  registerReducers({ polls: pollReducer, pollsVotes });
  registerPersistorTransforms({ polls: persistorTransform });
  registerEpics({
    createPollService,
    deletePollService,
    updatePollService,
    updatePollOptionVote,
    addPollOption,
    deletePollOption,
    loadOptionVotes,
  });
}
