/*
 * Turns requests for GIFs into a loading mark followed by an answer or a failure. Requests are
 * held back until typing rests, and a newer one drops whatever the last was still waiting for, so
 * late answers can't overwrite newer ones.
 */
import { concat, debounceTime, defer, filter, map, of, switchMap } from 'rxjs';

import { getApi } from '@/api/getApi';
import { gifServiceUrl } from '@/config/build/buildConfig';
import { isAction } from '@/store/actions';
import type { Epic } from '@/store/epic';
import { orFailure } from '@/store/orFailure';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';

import { gifsFetchFail, gifsFetchLoading, gifsFetchSuccess, gifsPaginationLoading } from './gifActions';

const pause = 300; // ms without another wish
const perPage = 20;

/** Asks the GIF service, with the site's own key there. */
export const loadGifs: Epic = (actions, store) =>
  actions.pipe(
    filter(action => isAction(action, 'GIFS_FETCH_REQUEST')),
    debounceTime(pause),
    switchMap(({ offset, searchQuery }) => {
      const state = store.getState();
      const api = getApi(state.config);
      const settings = getPlatformSettings(state);
      // An empty search sends no q, and below it picks getGifs instead of searchGifs.
      const query = { offset, limit: perPage, rating: 'PG-13', ...(searchQuery && { q: searchQuery }) };
      const options = { base_url: gifServiceUrl, api_key: String(settings[Settings.GIPHY_API_KEY] ?? '') };
      const begun = offset === 0 ? gifsFetchLoading(true) : gifsPaginationLoading(true);
      // The mark goes out first; defer starts the call only after it, and turns a throw there into
      // a stream error.
      return concat(
        of(begun),
        defer(() => api[searchQuery ? 'searchGifs' : 'getGifs'](query, options).promise).pipe(
          map(answer => gifsFetchSuccess(answer)),
          orFailure(gifsFetchFail),
        ),
      );
    }),
  );
