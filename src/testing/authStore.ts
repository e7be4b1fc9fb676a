import { register as registerAuth } from '@/features/auth/register';
import type { AnyAction } from '@/store/actions';
import { register as registerSite } from '@/store/site/register';

import { createTestStore } from './createTestStore';

registerSite();
registerAuth();

/** A store that signs in and out, and what has happened in it. */
export async function createAuthStore(serverUrl: string) {
  const seen: AnyAction[] = [];
  const store = await createTestStore(serverUrl, action => void seen.push(action));
  return {
    ...store,
    /** Types of the actions since the last look. */
    news: () =>
      seen
        .splice(0)
        .map(({ type }) => type)
        .filter(type => !type.startsWith('LOCAL_AUTH_')), // the phone tells of itself at any time
    auth: () => store.getState().auth,
  };
}

export type AuthStore = Awaited<ReturnType<typeof createAuthStore>>;
