/*
 * One call enters the link reducer, its storage transform and two epics in the store's registries,
 * both state entries under the key `urls`.
 */
import { registerEpics } from '@/store/epicMap';
import { registerPersistorTransforms } from '@/store/persistence/transforms';
import { registerReducers } from '@/store/reducerMap';

import { bulkResources, navigateToRoute } from './epics';
import { persistorTransform, urls } from './reducer';

export function register() {
  registerReducers({ urls });
  registerPersistorTransforms({ urls: persistorTransform });
  registerEpics({ bulkResources, navigateToRoute });
}
