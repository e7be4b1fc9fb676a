import { expect, test } from '../site/testing/fixture';

test('a member comments, reacts, writes a message and answers a quiz by keys alone', async ({ page }) => {
  const press = (key: string) => page.keyboard.press(key);
  const type = (text: string) => page.keyboard.type(text);
  /** As members do it: on to the next stop until the right one has the focus. */
  const reach = (stop: string, way = 'Tab') =>
    expect
      .poll(
        async () => {
          await press(way);
          // For a moment nothing may have it.
          return page
            .locator(':focus')
            .ariaSnapshot({ timeout: 300 })
            .catch(() => '');
        },
        { intervals: [0] },
      )
      .toMatch(stop);
  const open = async (stop: string, way?: string) => {
    await reach(stop, way);
    await press('Enter');
  };
  const write = async (words: string) => {
    const text = page.frameLocator('iframe').last().locator('.ql-editor');
    await expect(async () => {
      await press('Tab');
      await expect(text).toBeFocused({ timeout: 100 });
    }).toPass({ intervals: [0] });
    await type(words);
  };

  await page.goto('/');
  await reach('Username');
  await type('maya');
  await reach('Password');
  await type('maya-pw');
  await press('Enter');

  await test.step('a comment and a reaction', async () => {
    await expect(page.getByRole('article').first()).toBeVisible();
    await open('1 comment');
    await write('Without a mouse');
    await open('Send');
    await expect(page.getByText('Without a mouse').filter({ visible: true })).toBeVisible();
    await reach('Love', 'Shift+Tab');
    await press('Shift+F10'); // as holding the button does
    await expect(page.getByRole('menu')).toBeFocused();
    await open('Bravo');
    await expect(page.getByRole('button', { name: 'Bravo', pressed: true })).toBeFocused();
    await press('Escape');
    await expect(page.getByRole('button', { name: '2 comments' })).toBeFocused();
  });

  await test.step('a message', async () => {
    await open('tab "Messages', 'Shift+Tab');
    await open('"Ben Okafor, Unread');
    await write('Sent by keys');
    await open('Send');
    await expect(page.getByText('Sent by keys').filter({ visible: true })).toBeVisible();
    await press('Escape'); // out of the field
    await press('Escape');
    await expect(page.getByRole('button', { name: /You: Sent by keys/ })).toBeFocused();
  });

  await test.step('a question of a quiz', async () => {
    await open('tab "More"', 'Shift+Tab');
    await open('Courses');
    await open('Welcome to the Harbour');
    await open('Do You Find Your Way?');
    await open('Start Quiz');
    await reach('Bowline');
    await press('Space');
    await open('Check');
    await expect(page.getByRole('dialog', { name: 'Correct' })).toBeVisible();
    await open('Next');
    await expect(page.getByText('Question 2 of 9')).toBeVisible();
  });
});
