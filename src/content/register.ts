/*
 * Hands the content's reducers, epics, components and link handling to registries elsewhere in the
 * app, all in one call of `register`. Reducers and the video epic go in as functions that import
 * their code, so it needn't load at this point.
 */
import { getExternalCodeSetup } from '@/hooks/registry';
import { setPageLeaving } from '@/platform/webView/filter';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';
import { setOptionHtml } from '@/ui/inputs/optionHtml';
import { registerListParts } from '@/ui/lists/listParts';

import { TrackPlayerControllerMini } from './audio/TrackPlayerControllerMini';
import { createOptionRenderers, OptionText } from './html/optionDrawing';
import { openFromPage } from './webViews/otherApps';

export function register() {
  registerLateReducers(() => import('./lateSlices'));
  registerEpics(
    lazyEpics(async () => ({ loadVideoApi: (await import('./video/videoApi')).loadVideoApi }), {
      loadVideoApi: 'VIDEO_API_FETCH_REQUESTED',
    }),
  );
  // Titles of options are drawn by a floor below this one.
  setOptionHtml({ Component: OptionText, createRenderers: createOptionRenderers });
  setPageLeaving(openFromPage);
  registerListParts({ TrackPlayerControllerMini });
  // Nobody waits for this import: `register` returns before the player is set up. With the setting
  // off, it isn't requested here.
  if (getExternalCodeSetup().configApi.trackPlayerEnabled)
    void import('./audio/trackPlayer').then(({ setUpTrackPlayer }) => setUpTrackPlayer());
}
