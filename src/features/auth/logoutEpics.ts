import { filter, ignoreElements, tap } from 'rxjs';

import { cookies } from '@/platform/cookies';
import { quietly } from '@/platform/kit';
import type { Epic } from '@/store/epic';
import { changeMultiSiteSite } from '@/store/rebuild';
import { on } from '@/store/requests';
import { Features, isFeatureEnabled } from '@/store/site/features';
import type { RootState } from '@/store/state';
import { forgetPersonalTexts } from '@/store/storedTexts';

const afterLogout =
  (run: (state: RootState) => void): Epic =>
  (actions, store) =>
    actions.pipe(
      filter(on('LOGOUT_SUCCESS')),
      tap(() => run(store.getState())),
      ignoreElements(),
    );

/** Pages inside the app share its cookies. Texts between members go, too, unless their writer has to sign in anew. */
export const clearCookiesOnLogout = afterLogout(({ auth }) => {
  cookies.clearAll().catch(() => undefined);
  quietly('Removing opened documents', async () => {
    const { removeOpenedFiles } = await import('@/content/files/keptFiles');
    await removeOpenedFiles();
  });
  if (!auth.wasEnded) forgetPersonalTexts();
});

export const resetStateOnLogout = afterLogout(state => {
  const isOnNetwork =
    isFeatureEnabled(state)(Features.MULTISITE) ||
    Boolean(state.sites.selectedSite?.blog_id) ||
    typeof state.config.root_server_url === 'string';
  if (isOnNetwork) changeMultiSiteSite();
});
