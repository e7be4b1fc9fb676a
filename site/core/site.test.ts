/**
 * @jest-environment ./site/testing/environment.ts
 */
test('starts', async () => {
  const site = await startSite();
  const answer = await site.control.as('maya').get('fenwix/v1/activity?per_page=2');
  expect(answer).toHaveLength(2);
});
test('unused fault fails', async () => {
  const site = await startSite();
  // Nothing in this test requests that path after the fault is set, so the fault stays unused.
  await site.control.fault({ match: { path: 'x' } });
});
