/**
 * @jest-environment ./site/testing/environment.ts
 */

import { getApi } from '@/api/getApi';
import type { AppDispatch } from '@/store/epic';

import { createMemberStore } from './memberStore';

test('requests are those of the member whom a test has used last, whatever the others’ stores do', async () => {
  const site = await startSite();
  // Asks the site directly, past both stores, so the answer depends only on the headers that the
  // process holds at that moment.
  const whoAsks = async () => {
    const path = 'wp-json/fenwix/v1/members/me';
    const { data } = await getApi({ server_url: site.url }).customRequest<{ name: string }>(path, 'get')
      .promise;
    return data.name;
  };
  const maya = await createMemberStore(site.url, 'maya');
  // This thunk returns the dispatch it was given, so that an action can be sent later as a side
  // effect would send it.
  const dispatchLate = maya.store.dispatch((dispatch: AppDispatch) => dispatch);
  await createMemberStore(site.url, 'ben');

  // Ben's store was made last, so his sign-in must still stand after this action.
  dispatchLate({ type: 'LATE' });
  expect(await whoAsks()).toMatch(/^Ben/);
  maya.store.dispatch({ type: 'PRESSED' });
  expect(await whoAsks()).toMatch(/^Maya/);
});
