/*
 * Checks that refused addresses never reach window.open, and that sites do.
 */
import { links } from './index';

/**
 * Calls are cleared before each test, so that one case can't be blamed for another's.
 */
const opened = jest.spyOn(window, 'open').mockReturnValue(null);
beforeEach(() => opened.mockClear());

// Blanks, line breaks and letter case are no way round: "java\nscript:" is tested as
// "javascript:".
test.each([
  'javascript:alert(1)',
  ' JavaScript:alert(1)',
  'java\nscript:alert(1)',
  'data:text/html,x',
  'file:///etc/hosts',
  'blob:https://a.example/1',
  'content://media/1',
  'intent://a#Intent;end',
])('never opens %j', async url => {
  expect(await links.canOpen(url)).toBe(false);
  await expect(links.open(url)).rejects.toMatchObject({ code: 'refused' });
  await expect(links.openInBrowserTab(url)).rejects.toMatchObject({ code: 'refused' });
  expect(opened).not.toHaveBeenCalled();
});

test('opens sites in a window that knows nothing of the app', async () => {
  // The "data:" in the path does no harm, as only the beginning of an address is compared.
  await links.open('https://a.example/data:x');
  expect(opened).toHaveBeenCalledWith('https://a.example/data:x', '_blank', 'noopener,noreferrer');
});
