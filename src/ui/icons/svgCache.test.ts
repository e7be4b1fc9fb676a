/** @jest-environment ./site/testing/environment.ts */
import { fetchCached, updateColorInXml } from './svgCache';
import { svgSize, withViewBox } from './svgSize';

// The failures have to come before the success: once the drawing is stored, fetchCached answers
// from the cache and would no longer meet the faults.
test('a drawing is loaded once; what is no drawing is not kept', async () => {
  const site = await startSite();
  const uri = `${site.url}/wp-content/uploads/icon/boat.svg`;
  const match = { path: '/wp-content/uploads/icon/boat.svg' };

  // A sign-in page in place of the drawing, then a site that is down.
  await site.control.fault({ match, times: 1, answer: { html: true } });
  await expect(fetchCached(uri)).rejects.toThrow('no SVG');
  // Each fault holds for one request, so the next call gets through to the site again.
  await site.control.fault({ match, times: 1, answer: { status: 503 } });
  await expect(fetchCached(uri)).rejects.toThrow('503');

  // Both calls miss the cache; the first enters its request in the running map before the second
  // looks there.
  const [one, other] = await Promise.all([fetchCached(uri), fetchCached(uri)]);
  expect(one).toContain('<svg');
  expect(other).toBe(one);

  // With the site stopped, only the stored text can answer.
  await site.stop();
  expect(await fetchCached(uri)).toBe(one);
});

// Only fill attributes in double quotes are replaced, 'none' among them; without a colour the text
// comes back unchanged.
test.each([
  [
    'every fill in double quotes',
    '<path fill="none"/><path fill="#123"/>',
    'red',
    '<path fill="red"/><path fill="red"/>',
  ],
  [
    'no others',
    `<path fill='#123'/><path style="fill:#123"/>`,
    'red',
    `<path fill='#123'/><path style="fill:#123"/>`,
  ],
  ['nothing without a colour', '<path fill="#123"/>', undefined, '<path fill="#123"/>'],
])('colours %s', (_, text, color, colored) => expect(updateColorInXml(text, color)).toBe(colored));

// In the third case 100% is no number of points, so the width follows from the height and the view
// box: 100 * 20 / 10 = 200. In the last one stroke-width must not pass for a width, which leaves
// the usual 300 by 150.
test.each([
  ['<?xml?><svg width="640px" height="320" viewBox="0 0 10 5"><path/></svg>', 640, 320],
  ['<svg viewBox="0,0 1200 600"/>', 1200, 600],
  ['<svg width="100%" height="100" viewBox="0 0 20 10"/>', 200, 100],
  ['<svg stroke-width="7"/>', 300, 150],
])('%s has a size', (text, width, height) => {
  expect(svgSize(text)).toEqual({ width, height });
  expect(withViewBox(text)).toContain('viewBox=');
});
