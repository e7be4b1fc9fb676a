import { register as registerActivity } from '@/features/activity/register';
import { register as registerAuth } from '@/features/auth/register';
import { login } from '@/features/auth/signIn';
import { register as registerMembers } from '@/features/members/register';
import { register as registerPolls } from '@/features/polls/register';
import { register as registerComposer } from '@/kits/composer/register';
import { register as registerReactions } from '@/kits/posts/reactions/register';
import { register as registerLinks } from '@/navigation/links/register';
import type { AnyAction } from '@/store/actions';
import type { AppStore } from '@/store/configureStore';
import { register as registerSite } from '@/store/site/register';

import { createTestStore } from './createTestStore';

for (const register of [
  registerSite,
  registerAuth,
  registerLinks,
  registerActivity,
  registerComposer,
  registerMembers,
  registerPolls,
  registerReactions,
])
  register();

/** They hold live connections, which would outlast the tests. */
const stores: AppStore[] = [];
export const endStores = () => stores.splice(0).forEach(store => store.end());
afterAll(endStores);

/** A member's store, signed in at the site, and a way to wait for what happens in it. */
export async function createMemberStore(serverUrl: string, name: string) {
  const seen: AnyAction[] = [];
  const listeners = new Set<() => void>();
  const store = await createTestStore(serverUrl, action => {
    seen.push(action);
    for (const listener of listeners) listener();
  });
  stores.push(store);
  await store.dispatch(login({ username: name, password: `${name}-pw` }))?.request;

  /** Sends the action and resolves with the first of these that follows it. */
  const ask = (action: AnyAction, ...answers: string[]) =>
    new Promise<AnyAction>((resolve, reject) => {
      const from = seen.length;
      const timer = setTimeout(
        () => reject(new Error(`No ${answers}, only ${seen.slice(from).map(({ type }) => type)}`)),
        20_000, // ms; the machine may be busy
      );
      const look = () => {
        const answer = seen.slice(from).find(({ type }) => answers.includes(type));
        if (!answer) return;
        clearTimeout(timer);
        listeners.delete(look);
        resolve(answer);
      };
      listeners.add(look);
      store.dispatch(action);
    });

  return { store, ask };
}

export type MemberStore = Awaited<ReturnType<typeof createMemberStore>>;
