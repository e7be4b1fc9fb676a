import { filter, finalize, ignoreElements, tap } from 'rxjs';

import { beforeSessionEnd } from '@/api/session';
import { cookies } from '@/platform/cookies';
import { quietly } from '@/platform/kit';
import type { Epic } from '@/store/epic';
import { changeMultiSiteSite } from '@/store/rebuild';
import { on } from '@/store/requests';
import { Features, isFeatureEnabled } from '@/store/site/features';
import type { RootState } from '@/store/state';
import { forgetGuestsTexts, forgetPersonalTexts } from '@/store/storedTexts';

/** `before`: with the member who has signed out. */
const afterLogout =
  (run: (state: RootState, before: RootState) => void): Epic =>
  (actions, store) => {
    let before = store.getState();
    const stop = beforeSessionEnd(() => {
      before = store.getState();
    });
    return actions.pipe(
      filter(on('LOGOUT_SUCCESS')),
      tap(() => run(store.getState(), before)),
      ignoreElements(),
      finalize(stop),
    );
  };

/** Pages inside the app share its cookies. Texts between members go, too, unless their writer has to sign in anew. */
export const clearCookiesOnLogout = afterLogout(({ auth }, before) => {
  cookies.clearAll().catch(() => undefined);
  quietly('Removing opened documents', async () => {
    const { removeOpenedFiles } = await import('@/content/files/keptFiles');
    await removeOpenedFiles();
  });
  forgetGuestsTexts(before);
  if (auth.wasEnded) return;
  forgetPersonalTexts(before);
  quietly('Removing picked files', async () => {
    const { removeCopies } = await import('@/kits/composer/pickers/pickedCopies');
    await removeCopies();
  });
});

/** The rebuild ends the side effects of this store: first each of them hears of the sign-out, and clears up after it. */
export const resetStateOnLogout = afterLogout(state => {
  const isOnNetwork =
    isFeatureEnabled(state)(Features.MULTISITE) ||
    Boolean(state.sites.selectedSite?.blog_id) ||
    typeof state.config.root_server_url === 'string';
  if (isOnNetwork) queueMicrotask(() => changeMultiSiteSite());
});
