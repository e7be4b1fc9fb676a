import { registerEpics } from '@/store/epicMap';
import { registerPersistorTransforms } from '@/store/persistence/transforms';
import { registerReducers } from '@/store/reducerMap';

import {
  addPollOption,
  createPollService,
  deletePollOption,
  deletePollService,
  loadOptionVotes,
  updatePollOptionVote,
  updatePollService,
} from './pollEpics';
import { persistorTransform, pollReducer, pollsVotes } from './pollSlices';

export function register() {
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
