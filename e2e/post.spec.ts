import { posts } from '../site/features/activity/names';
import { expect, test } from '../site/testing/fixture';
import { loseAnswer, post, signIn, tapText } from './member';

const nets = 'sorting the net store';

test('a member reads a thread and answers in it', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByPlaceholder('Search').first().fill('net store');
  await post(page, nets)
    .getByRole('button', { name: /^\d+ comments$/ })
    .click();

  await test.step('more comments come at the end of the page', async () => {
    await expect(page.getByText('1. Photos will follow')).toBeVisible();
    await page.mouse.move(195, 500);
    await expect(async () => {
      await page.mouse.wheel(0, 2000);
      await expect(page.getByText(/^25\. /)).toBeVisible({ timeout: 300 });
    }).toPass();
  });

  await test.step('above the keyboard there is room for the last comment, and for those who may be named', async () => {
    await page.evaluate(() => window.platformTest?.raise('keyboard', 336));
    await page.mouse.move(195, 300);
    const end = async () => {
      await page.mouse.wheel(0, 2000);
      const box = await page.getByText(/^25\. /).boundingBox();
      return (box?.y ?? 0) + (box?.height ?? 0);
    };
    await expect.poll(end).toBeLessThan(844 - 336);
    await tapText(page);
    await page.keyboard.type('@be');
    await expect(page.getByText('@ben', { exact: true })).toBeVisible();
    await page.getByRole('button', { name: 'Send' }).click({ trial: true });
    await page.getByRole('button', { name: 'Show more' }).last().click();
    await expect(page.getByRole('button', { name: 'Show less' })).toBeInViewport();
    await page.getByRole('button', { name: 'Show less' }).click();
    await tapText(page);
    await page.keyboard.press('ControlOrMeta+A');
    await page.keyboard.press('Delete');
    await page.evaluate(() => window.platformTest?.raise('keyboard', 0));
  });

  await test.step('an answer to a comment stands below it', async () => {
    const second = page.getByText('2. Is there still room for two more?');
    await second.scrollIntoViewIfNeeded();
    await page
      .getByRole('button', { name: /^Reply, / })
      .nth(1)
      .click();
    await expect(page.getByText('Reply to Clara Vogel')).toBeVisible();
    const text = page.frameLocator('iframe').last().locator('.ql-editor');
    await expect(text).toHaveText('@Clara Vogel ');
    await page.keyboard.type('three, even');
    await page.getByRole('button', { name: 'Send' }).click();
    await expect(page.getByText(/^2\. |three, even|^3\. /)).toHaveText([/^2/, /three, even/, /^3/]);
    const [sent] = await site.control.log({
      match: { method: 'post', path: 'fenwix/v1/activity/:id/comment' },
    });
    expect(sent?.body).toMatchObject({
      content: expect.stringMatching(/href="[^"]+\/members\/clara[^"]*">@Clara/),
    });
    await expect(text).toHaveText('');
  });

  await test.step('it is put right without a title, which posts of this site must have', async () => {
    await page
      .getByText('three, even')
      .locator('xpath=ancestor::*[.//*[starts-with(@aria-label, "Options, ")]][1]')
      .getByRole('button', { name: 'Options' })
      .click();
    await page.getByText('Edit', { exact: true }).click();
    const text = page.frameLocator('iframe').last().locator('.ql-editor');
    await expect(text).toBeFocused();
    await expect(page.getByPlaceholder('Title')).toHaveCount(0);
    await page.keyboard.press('End');
    await page.keyboard.type('!');
    await page.getByRole('button', { name: 'Save', exact: true }).click();
    await expect(page.getByText('three, even!')).toBeVisible();
  });

  await test.step('a refused comment stays where it was written', async () => {
    const text = await tapText(page);
    await page.keyboard.type('No');
    await page.keyboard.press('ControlOrMeta+A');
    await page.keyboard.press('Delete');
    await page.keyboard.type('I keep the bell', { delay: 20 });
    await site.control.fault({
      match: { method: 'post', path: 'fenwix/v1/activity/:id/comment' },
      times: 1,
      answer: { status: 500 },
    });
    await page.getByRole('button', { name: 'Send' }).click();
    await expect(page.getByRole('button', { name: 'Send' })).toBeVisible();
    await expect(text).toHaveText('I keep the bell');
  });

  await test.step('also when the app ends there', async () => {
    await page.reload();
    await page.getByPlaceholder('Search').first().fill('net store');
    await post(page, nets)
      .getByRole('button', { name: /^\d+ comments$/ })
      .click();
    const text = page.frameLocator('iframe').last().locator('.ql-editor');
    await expect(text).toHaveText('I keep the bell');
  });

  await test.step('it waits for the member to come back, whomever it answers then, and goes out once', async () => {
    const text = page.frameLocator('iframe').last().locator('.ql-editor');
    await page.getByRole('button', { name: 'Back' }).last().click();
    await post(page, nets)
      .getByRole('button', { name: /^\d+ comments$/ })
      .click();
    await expect(text).toHaveText('I keep the bell');
    await page
      .getByRole('button', { name: /^Reply, / })
      .first()
      .click();
    await expect(text).toHaveText('@Thea Young I keep the bell');
    await page.getByText('Cancel', { exact: true }).last().click();
    await expect(text).toHaveText('I keep the bell');
    await page.getByRole('button', { name: 'Send' }).dblclick();
    await expect(text).toHaveText('');
    const match = { method: 'post', path: 'fenwix/v1/activity/:id/comment' };
    expect((await site.control.log({ match })).filter(({ status }) => status === 200)).toHaveLength(2);
  });

  await test.step('one that has arrived all the same is no longer unsent, and can be said once more', async () => {
    await page.getByRole('button', { name: 'Back' }).last().click();
    await page.getByPlaceholder('Search').first().fill('Regatta weekend');
    const open = () =>
      post(page, 'Regatta weekend')
        .getByRole('button', { name: /^\d+ comments?$/ })
        .click();
    const text = page.frameLocator('iframe').last().locator('.ql-editor');
    await open();
    await loseAnswer(page, /activity\/\d+\/comment/);
    await tapText(page);
    await page.keyboard.type('Thanks to all');
    await page.getByRole('button', { name: 'Send' }).click();
    await expect(page.getByText(/^No connection to the site/)).toBeVisible();
    await expect(text).toHaveText('Thanks to all');
    await page.reload();
    await page.getByPlaceholder('Search').first().fill('Regatta weekend');
    await open();
    await expect(page.getByText('Thanks to all', { exact: true })).toHaveCount(1);
    await expect(text).toHaveText('');
    await tapText(page);
    await page.keyboard.type('Thanks to all');
    await page.getByRole('button', { name: 'Send' }).click();
    await expect(page.getByText('Thanks to all', { exact: true })).toHaveCount(2);
  });
});

test('a post opened from a link stays there when the site can’t send it anew', async ({ page, site }) => {
  const path = 'fenwix/v1/activity';
  const link = `${site.url}/activity/${posts.photoMissing}/`;
  await site.control.as('ben').post(path, { content: `<a href="${link}">A foggy one</a>` });
  const match = { path: `${path}/${posts.photoMissing}` };
  await site.control.fault({ match, times: 1, answer: { status: 500 } });
  await page.goto('/');
  await signIn(page, 'maya');
  const comments = page.waitForResponse(/\/comment\?/);
  await site.control.fault({ match: { path: `${path}/:id/comment` }, delay: 3000 });
  await page.getByText('A foggy one').click();
  // Before the comments have come, writing begins with a press on its place: in one go, since the place goes then.
  await page.getByRole('button', { name: 'Write a comment' }).dispatchEvent('click');
  await page.keyboard.type('What a night');
  await expect(page.frameLocator('iframe').last().locator('.ql-editor')).toHaveText('What a night');
  await comments;
  await expect(page.getByText('No comments yet')).toBeVisible();
  await expect(page.getByText('You will have to imagine the boats')).toBeVisible();

  // It is deleted while a comment is written: the words can still be copied.
  await site.control.as('admin').delete(`${path}/${posts.photoMissing}`);
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByRole('heading', { name: 'This isn’t here any more' })).toBeVisible();
  await expect(page.getByText('This isn’t here any more')).toHaveCount(1); // said by the page alone
  await expect(page.getByText('What a night')).toBeVisible();
});

test('reactions: chosen by holding the button, taken back by a tap, and listed', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  const varnish = post(page, 'smelling fresh varnish');
  const like = varnish.getByRole('button', { name: 'Like', exact: true });
  await like.scrollIntoViewIfNeeded();
  const box = (await like.boundingBox())!;
  await page.mouse.move(box.x + 20, box.y + 20);
  await page.mouse.down();
  await expect(page.getByRole('menu')).toBeVisible();
  await page.mouse.up();
  await page.getByRole('menuitem', { name: 'Bravo' }).click();
  await expect(page.getByRole('menu')).toHaveCount(0);
  const bravo = varnish.getByRole('button', { name: 'Bravo', exact: true });
  await expect(bravo).toBeVisible();
  await expect(varnish).toContainText('You');
  await varnish.getByText('You', { exact: true }).click();
  await expect(page.getByRole('dialog').getByText('Maya Lindqvist')).toBeVisible();
  await page.goBack();
  await bravo.click();
  await expect(like).toBeVisible();
});
