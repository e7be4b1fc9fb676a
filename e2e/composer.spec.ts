/*
 * Drives the post composer in a browser against a test site that can be told to fail, delay or
 * hold its answers. A test signs in, opens the composer, types into an editor that lives in an
 * iframe, and then checks both the feed and the requests the site logged. Typing through
 * page.keyboard goes to whatever has the focus, so the order of clicks, fills and keys matters.
 * Faults are set before the request they are meant for, and waiters start before the click that
 * sets them off. Steps inside a test build on the posts and log entries that earlier steps left
 * behind.
 */
import { join } from 'node:path';

import type { Page } from '@playwright/test';

import { expect, test } from '../site/testing/fixture';
import { loseAnswer, post, signIn } from './member';

/**
 * Resolved from the folder of this spec, so the upload works from whatever directory the runner is
 * started in.
 */
const photo = join(__dirname, '..', 'src', 'assets', 'img', 'cover.png');

/** Pages inside the app get what the web view of Android 11 came with. */
function asOldWebView() {
  // An init script runs in the top page as well as in its frames. The app itself is the top page
  // and keeps the browser as it is; what follows changes the frames inside it.
  if (window === window.top) return;
  // A script in the frame that calls replaceAll now throws a TypeError, and the editor steps that
  // depend on it fail.
  Reflect.deleteProperty(String.prototype, 'replaceAll');
  // The trap receives the real function, the element it was called on and the arguments. Passing
  // the element on through call keeps plain selectors working as before.
  Element.prototype.querySelectorAll = new Proxy(Reflect.get(Element.prototype, 'querySelectorAll'), {
    apply(find, element, [selector]: [string]) {
      // An engine that doesn't know these pseudo-classes rejects the whole selector. So
      // "li:has(b)" throws here, while "li > b" goes through to the real function.
      if (/:(has|is|where)\(/.test(selector)) throw new SyntaxError(`${selector} is not a valid selector`);
      return find.call(element, selector);
    },
  });
}

/**
 * Returns once the editor has the focus, so that callers can type with page.keyboard at once;
 * without that wait the first letters could go elsewhere. The newest iframe is taken because an
 * older one may still be in the page. The locator is looked up anew at each use, so it still works
 * after the iframe has reloaded.
 */
async function openComposer(page: Page) {
  await page.getByRole('button', { name: 'Share what’s on your mind' }).click();
  const editor = page.frameLocator('iframe').last().locator('.ql-editor');
  await expect(editor).toBeFocused();
  return editor;
}

test('a member writes a post with a mention, bold words and a photo, and edits it', async ({
  page,
  site,
}) => {
  // Has to be registered before goto, since init scripts apply to documents that load afterwards.
  await page.addInitScript(asOldWebView);
  await page.goto('/');
  await signIn(page, 'maya');
  const editor = await openComposer(page);
  // Without exact, the name would match as a part of longer names and in any case of letters.
  const send = page.getByRole('button', { name: 'Post', exact: true });

  await page.keyboard.type('The jetty is painted, @be');
  await page.getByText('Ben Okafor', { exact: true }).filter({ visible: true }).last().click();
  await page.getByRole('button', { name: 'Text formats' }).click();
  const bold = page.getByRole('button', { name: 'Bold' });
  // With nothing selected, the button decides how the next letters look. The focus has to stay in
  // the editor when it is pressed, or "thank" would be typed somewhere else.
  await bold.click();
  await page.keyboard.type('thank');
  await expect(bold).toHaveAttribute('aria-pressed', 'true');
  await bold.click();
  await page.keyboard.type(' you');
  // Exactly "thank" is bold: the second press ended the format before " you" was typed.
  await expect(editor.locator('strong')).toHaveText('thank');
  await expect(editor).toHaveText('The jetty is painted, @ben thank you');
  await expect(send).toBeDisabled(); // this site wants a title
  await page.getByPlaceholder('Title').fill('Fresh paint');

  await page.getByRole('button', { name: 'Close' }).last().click();
  await page.getByRole('button', { name: 'Photo' }).click();
  // The wait begins before the click that opens the chooser and is awaited after it. Begun later,
  // it could miss the event.
  const chooser = page.waitForEvent('filechooser');
  await page.getByText('Choose from gallery').click();
  await (await chooser).setFiles(photo);
  await expect(page.getByRole('button', { name: 'Remove' })).toBeVisible();
  await send.click();

  const written = post(page, 'Fresh paint');
  await expect(written).toContainText('The jetty is painted, @ben thank you');
  await expect(written.getByRole('link', { name: '@ben' })).toBeVisible();
  // Accepts a bold element as well as plain text reading "thank you". Both may match at once, and
  // an assertion on a single element needs first() then.
  await expect(written.locator('strong, b').or(written.getByText('thank you')).first()).toBeVisible();

  await test.step('words from a dark page keep all but their colours', async () => {
    const begun = await openComposer(page);
    // Colours sit on the outer block, on the link and on the list item, so that they have to be
    // dropped at several depths while the address, the mention and the list survive.
    const copied = `<div style="color: white; background-color: black"><p><b>Ferry</b> ⛵ <a href="https://example.org/"
      style="color: #ffc">times</a> <a class="bp-suggestions-mention" href="/members/ben/">@ben</a></p>
      <ul><li style="color: white">Six</li></ul></div>`;
    // Runs inside the editor's frame, so the event is built from that frame's own classes. A
    // scripted paste event inserts nothing by itself: what appears afterwards was put there by the
    // editor's own handler.
    await begun.evaluate((field, html) => {
      const clipboardData = new DataTransfer();
      clipboardData.setData('text/html', html);
      field.dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true }));
    }, copied);
    await expect(begun.locator('p').first()).toHaveText('Ferry ⛵ times @ben');
    // The joined selector yields its matches in document order, and a list of texts demands the
    // same number of elements. So this checks that the bold word, the link with its address, the
    // mention and the list item are all there, in this order, with nothing more of their kind.
    await expect(begun.locator('strong, a[href="https://example.org/"], a[data-href], li')).toHaveText([
      'Ferry',
      'times',
      '@ben',
      'Six',
    ]);
    await expect(begun.locator('[style]')).toHaveCount(0);
    // The first Backspace deletes the selected text, the second takes away the list format that an
    // empty line can keep.
    for (const key of ['ControlOrMeta+A', 'Backspace', 'Backspace']) await page.keyboard.press(key);
    await page.getByRole('button', { name: 'Cancel' }).last().click();
  });

  // The poll is filled in and then left with Cancel. The edit further down compares the whole body
  // of its request, so a poll that went along with it would fail there.
  await test.step('a poll that was prepared for another post', async () => {
    const begun = await openComposer(page);
    // A hyphen and a space at the start of a line become a list item; the Arabic letters then have
    // to turn its direction.
    await page.keyboard.type('- خبز');
    await expect(begun.getByRole('listitem')).toHaveCSS('direction', 'rtl'); // its sign stands at the right
    for (const key of ['ControlOrMeta+A', 'Backspace', 'Backspace']) await page.keyboard.press(key);
    await page.getByRole('button', { name: 'Poll' }).click();
    await page.getByPlaceholder('Ask something…').fill('Who brings soup?');
    await page.getByLabel('Option 1', { exact: true }).fill('I do');
    await page.getByLabel('Option 2', { exact: true }).fill('Not me');
    await page.getByRole('button', { name: 'Done' }).click();
    await expect(page.getByText('Who brings soup?').filter({ visible: true })).toBeVisible();
    await page.getByRole('button', { name: 'Cancel' }).last().click();
  });

  await written.getByRole('button', { name: 'Options' }).click();
  await page.getByText('Edit', { exact: true }).click();
  await expect(page.getByPlaceholder('Title')).toHaveValue('Fresh paint');
  await expect(page.frameLocator('iframe').last().locator('[contenteditable=true]').first()).toBeFocused();
  await page.getByPlaceholder('Title').fill('Fresh paint on the jetty');
  await send.click();
  await expect(post(page, 'Fresh paint on the jetty')).toBeVisible();
  // Takes the first PATCH in the log, which is this edit. Its number n later marks where the
  // search for the next one starts.
  const [edit] = await site.control.log({ match: { method: 'PATCH' } });
  // What else may have changed elsewhere stays out; without a text sites refuse it.
  expect(edit?.body).toEqual({
    post_title: 'Fresh paint on the jetty',
    content: expect.any(String),
  });

  // A second client for the same member. It talks to the site without the page, which therefore
  // doesn't learn of these changes by itself.
  const otherPhone = site.control.as('maya');
  await test.step('a corrected word leaves alone what the editor can’t hold, and where a mention leads', async () => {
    const table = '<table><tbody><tr><th>Line</th></tr><tr><td>Ferry</td></tr></tbody></table>';
    const mention =
      '<a class="bp-suggestions-mention" data-value="@ben" data-denotation-char="" href="/members/ben/">@ben</a>';
    // The part that has to come back unchanged: a table, and a mention with its data attributes
    // and address. The wrong word stands in a paragraph of its own before it.
    const rest = `${table}<p>Ask ${mention}</p>`;
    const content = `<p>Tuesdy</p>${rest}`;
    await otherPhone.post('fenwix/v1/activity', { content, post_title: 'Times', component: 'activity' });
    // The post was made by the other client, so the page has to load again to show it.
    await page.reload();
    await post(page, 'Tuesdy').getByRole('button', { name: 'Options' }).click();
    await page.getByText('Edit', { exact: true }).click();
    // The click sets the caret somewhere in the word and End moves it behind the "y". One step
    // left gives "Tuesd|y", and the "a" makes "Tuesday".
    await page.frameLocator('iframe').last().getByText('Tuesdy').click();
    await page.keyboard.press('End');
    for (const key of ['ArrowLeft', 'a']) await page.keyboard.press(key);
    await send.click();
    await expect(post(page, 'Tuesday')).toBeVisible();
    // Entries up to the first edit are left out, so the first one found belongs to this
    // correction.
    const [corrected] = await site.control.log({ match: { method: 'PATCH' }, after: edit?.n });
    const { content: sent } = (corrected?.body ?? {}) as { content?: string };
    // Line breaks between the blocks may differ; apart from them the markup has to match to the
    // letter.
    expect(sent?.replaceAll('\n', '')).toBe(`<p>Tuesday</p>${rest}`);
  });

  await test.step('what has been deleted on another phone can’t be corrected, and goes here, too', async () => {
    // The site gave the post its id, so it is looked up by the corrected word. After the deletion
    // the page still shows the post, which makes the attempt to edit it possible.
    const [times] = (await otherPhone.get('fenwix/v1/activity?search=Tuesday')) as { id: number }[];
    await otherPhone.delete(`fenwix/v1/activity/${times?.id}`);
    await post(page, 'Tuesday').getByRole('button', { name: 'Options' }).click();
    await page.getByText('Edit', { exact: true }).click();
    await expect(page.getByText('This isn’t here any more')).toBeVisible();
    await page.getByRole('button', { name: 'Cancel' }).last().click();
    // Having learned that the post is gone, the app has to take it out of the feed without a
    // reload.
    await expect(post(page, 'Tuesday')).toHaveCount(0);
  });
});

test('a refused post stays in the composer, and a failed list of audiences comes at the next try', async ({
  page,
  site,
}) => {
  const details = { path: 'fenwix/v1/activity/details' };
  // Set before the page opens, so that even the earliest request for the details meets it. After
  // two failures the fault is spent, and a later try gets the real list with "Only Me" in it.
  await site.control.fault({ match: details, times: 2, answer: { status: 500 } });
  await page.goto('/');
  await signIn(page, 'maya');
  const editor = await openComposer(page);
  await page.getByRole('button', { name: 'Public' }).click();
  await page.getByText('Try again').last().click();
  await page.getByText('Only Me').click();
  // A trial click checks that the button could be pressed but doesn't press it. It waits until the
  // button bears the new choice and nothing covers it, so the next click isn't caught by a sheet
  // that is still closing.
  await page.getByRole('button', { name: 'Only Me' }).click({ trial: true });
  await editor.click();
  await page.keyboard.type('Low tide at six');
  await page.getByPlaceholder('Title').fill('Tides');
  // Meets the first press on Post alone; the second goes through. In between, the text has to be
  // in the editor still.
  await site.control.fault({
    match: { method: 'post', path: 'fenwix/v1/activity' },
    times: 1,
    answer: { status: 500 },
  });
  const send = page.getByRole('button', { name: 'Post', exact: true });
  await send.click();
  await expect(editor).toHaveText('Low tide at six');
  await send.click();
  await expect(post(page, 'Low tide at six')).toBeVisible();
});

test('a post that was begun is there again after the member had to sign in anew, for the same people', async ({
  page,
  site,
}) => {
  await page.goto('/');
  await signIn(page, 'maya');
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  // The same words can also stand on a screen underneath, so this takes the last match that is
  // visible.
  const choose = (name: string) =>
    page.getByText(name, { exact: true }).filter({ visible: true }).last().click();

  await openComposer(page);
  await page.keyboard.type('The ferry runs late');
  await page.getByPlaceholder('Title').fill('Ferry');
  await press('Public');
  await choose('Only Me');
  await page.getByRole('button', { name: 'Only Me' }).click({ trial: true });
  // Withdrawn after the text, title and audience have been set, so that pressing Post is what
  // meets the refusal and leads to signing in again.
  await site.control.tokens({ member: 'maya', revoke: true });
  await press('Post');
  await signIn(page, 'maya');
  // Nothing is filled in or chosen anew from here on: text, title and audience all have to come
  // from what was kept. The check of the logged bodies below expects "onlyme" for this post.
  const editor = await openComposer(page);
  await expect(editor).toHaveText('The ferry runs late');
  await expect(editor).toBeFocused();
  await page.keyboard.type(' today'); // one goes on at the end
  await press('Post');
  await expect(post(page, 'Ferry')).toContainText('The ferry runs late today');

  await test.step('a group, when the app ends after a refusal', async () => {
    const match = { method: 'POST', path: 'fenwix/v1/activity' };
    await openComposer(page);
    await page.keyboard.type('For the crew');
    await page.getByPlaceholder('Title').fill('Crew');
    await press('Profile');
    await choose('Group');
    await press('Select a group');
    await choose('Boat Shed');
    await site.control.fault({ match, times: 1, answer: { status: 403 } });
    // Awaited before the reload, so that the refusal has reached the page. Reloading earlier would
    // cut the request off, which is a different case.
    const refusal = page.waitForResponse(answer => answer.status() === 403);
    await press('Post');
    await refusal;
    // The reload wipes the memory of the page, so the text and the chosen group have to come from
    // lasting storage.
    await page.reload();
    await openComposer(page);
    await press('Post');
    await expect(post(page, 'For the crew')).toContainText('Boat Shed');
    // The log also holds refused tries, which the status filter drops. What remains are the two
    // accepted posts in the order they were sent: first the private one, then the one for the
    // group.
    const sent = (await site.control.log({ match })).filter(({ status }) => status === 200);
    expect(sent.map(({ body }) => body)).toEqual([
      expect.objectContaining({ privacy: 'onlyme' }),
      expect.objectContaining({ component: 'groups' }),
    ]);
  });
});

test('a post that was refused after the member had gone on waits, whatever else is sent meanwhile', async ({
  page,
  site,
}) => {
  const match = { method: 'POST', path: 'fenwix/v1/activity' };
  const send = page.getByRole('button', { name: 'Post', exact: true });
  await page.goto('/');
  await signIn(page, 'maya');
  await openComposer(page);
  await page.keyboard.type('A long letter');
  await page.getByPlaceholder('Title').fill('Letter');
  // The answer is held back until it is released by name. That fixes the order: the request goes
  // out, the member leaves the composer, and then the failure arrives.
  await site.control.fault({ match, times: 1, hold: 'letter', answer: { status: 500 } });
  const sent = page.waitForRequest(
    request => request.method() === 'POST' && request.url().includes('/activity'),
  );
  await send.click();
  // Without this wait, Cancel could come before the request has left.
  await sent;
  await page.getByRole('button', { name: 'Cancel', exact: true }).first().click();
  await site.control.release({ name: 'letter' });
  await expect(page.getByText('Something went wrong on the site.')).toBeVisible();

  await page.getByRole('tab', { name: 'Groups' }).click();
  await page.getByText('Harbour Life', { exact: true }).click();
  // The refused letter must not turn up in the group's composer, nor may sending this post use it
  // up: back under Activity, the composer has to offer it again. The fault is spent by now, so
  // this post goes through.
  await openComposer(page);
  await page.keyboard.type('Hello group');
  await page.getByPlaceholder('Title').fill('Hello');
  await send.click();
  await expect(post(page, 'Hello group')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('tab', { name: 'Activity' }).click();
  await expect(await openComposer(page)).toHaveText('A long letter');
});

test('a post for a group goes nowhere until the group is named', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await openComposer(page);
  await page.keyboard.type('Who has the long ladder?');
  await page.getByPlaceholder('Title').fill('Ladder');
  const send = page.getByRole('button', { name: 'Post', exact: true });
  const groups = page.getByPlaceholder('Search groups');
  // The pattern wants the path to end there or go on with a query. "fenwix/v1/activity?page=1"
  // matches, "fenwix/v1/activity/details" doesn't, so the composer can still load its details.
  await loseAnswer(page, /fenwix\/v1\/activity(\?|$)/);
  await send.click();
  await expect(page.getByText(/^No connection to the site/)).toBeVisible();

  await page.getByRole('button', { name: 'Profile' }).click();
  await page.getByText('Group', { exact: true }).last().click();
  // The whole button has to be in sight; being in the page isn't enough.
  await expect(page.getByRole('button', { name: 'Select a group' })).toBeInViewport({ ratio: 1 });
  // With no group chosen, Post brings up the list of groups. Choosing one closes the list, and
  // Post has to be pressed once more to send.
  await send.click();
  await page.getByText('Harbour Life', { exact: true }).filter({ visible: true }).last().click();
  await expect(groups).toHaveCount(0);
  // The same target once more begins with no group.
  await page.getByRole('button', { name: 'Group', exact: true }).click();
  await page.getByText('Group', { exact: true }).last().click();
  await send.click();
  await expect(groups).toBeVisible();
  await page.getByText('Harbour Life', { exact: true }).filter({ visible: true }).last().click();
  await expect(groups).toHaveCount(0);
  await send.click();
  const sent = post(page, 'Who has the long ladder?');
  // The first try and this one have the same words, so more than one post can match.
  await expect(sent.first()).toContainText('Harbour Life');

  await test.step('the first try went to everybody, and has arrived all the same', async () => {
    await expect(page.getByText('Your first try has arrived after all')).toBeVisible();
    await page.getByRole('button', { name: 'Open', exact: true }).click();
    await expect(page.getByRole('button', { name: 'Back' })).toBeVisible();
    await expect(page.getByText('Who has the long ladder?').last()).toBeVisible();
    await expect(page.getByRole('button', { name: 'Who can see this' }).last()).toBeVisible(); // groups decide for theirs
  });
});

test('a post that was begun outlives a press on Cancel and the end of the editor’s page', async ({
  page,
}) => {
  await page.goto('/');
  await signIn(page, 'maya');
  const editor = await openComposer(page);
  const cancel = page.getByRole('button', { name: 'Cancel', exact: true }).first(); // a closing sheet has one, too
  const question = page.getByText('Leave without posting?');
  await page.keyboard.type('Meet at ');
  await page.getByRole('button', { name: 'Text formats' }).click();
  const code = page.getByRole('button', { name: 'Code', exact: true });
  // Switches the format on and off again, so what follows is plain text. The attribute is compared
  // as a string.
  for (const isCode of [true, false]) {
    await code.click();
    await expect(code).toHaveAttribute('aria-pressed', String(isCode));
  }
  await page.getByRole('button', { name: 'Link', exact: true }).click();
  await page.getByPlaceholder('Address').fill('example.org/pier');
  await page.getByText('OK', { exact: true }).click();
  await page.keyboard.type('at noon');
  await expect(editor).toHaveText('Meet at http://example.org/pier at noon');
  await expect(editor.getByRole('link')).toHaveText('http://example.org/pier');

  const title = page.getByPlaceholder('Title');
  await title.click();
  // Goes to the background and back while the title has the focus, which must not move to the
  // editor on return.
  for (const state of ['background', 'active'] as const)
    await page.evaluate(next => window.platformTest?.raise('appState', next), state);
  // The pauses leave time for late work in the app to pull the focus away between letters. This
  // call focuses the title itself, so the final "r" is sent through the page's keyboard: "Pier"
  // comes about just when the focus has stayed.
  await title.pressSequentially('Pie', { delay: 400 });
  await page.keyboard.type('r'); // into the field that has the focus
  await expect(title).toHaveValue('Pier');

  await cancel.click();
  await expect(question).toBeVisible();
  await page.getByText('No', { exact: true }).click();
  // Reloads the editor's frame alone. The app around it keeps running and has to hand the text,
  // link included, to the fresh editor.
  await editor.evaluate(({ ownerDocument }) => ownerDocument.defaultView?.location.reload());
  await expect(editor).toHaveText('Meet at http://example.org/pier at noon');

  await cancel.click();
  await page.getByText('Yes', { exact: true }).click();
  // After "Yes" the text is given up, so the new composer is empty and Cancel closes it without a
  // question.
  await openComposer(page);
  await cancel.click(); // nothing written: nothing asked
  await expect(page.getByRole('button', { name: 'Share what’s on your mind' })).toBeVisible();
});

test('a link shows what it leads to; once taken away, that stays away', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  const editor = await openComposer(page);
  const remove = page.getByRole('button', { name: 'Remove' });
  // The space at the end finishes the address.
  await page.keyboard.type('Sing along: https://www.youtube.com/watch?v=dQw4w9WgXcQ&t=43 ');
  await expect(remove).toBeVisible();
  // The address has to arrive whole as one parameter. If its "&" weren't encoded, "t=43" would
  // become a parameter of its own and the match would fail.
  const match = {
    path: 'fenwix/v1/activity/link-preview',
    query: { url: 'https://www.youtube.com/watch?v=dQw4w9WgXcQ&t=43' },
  };
  // One request, although the address was typed letter by letter.
  expect(await site.control.log({ match })).toHaveLength(1);
  // Measures the element around the button, again and again, as the preview may still be growing
  // when the button appears.
  await expect
    .poll(async () => (await remove.locator('xpath=..').boundingBox())?.height)
    .toBeGreaterThan(150);
  await remove.click();
  await editor.click();
  await page.keyboard.press('End');
  await page.keyboard.type('tonight');
  // That something stays away can't be waited for: a count of zero would hold at once, even if the
  // preview came back a moment later.
  await page.waitForTimeout(2000); // the text is searched after a second
  await expect(editor).toContainText('tonight');
  await expect(remove).toHaveCount(0);
});

test('a post waits for the preview of its link, but not for ever', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  // Each row holds a name, the delay of the preview in milliseconds and the link_embed expected.
  // After 2.5 seconds the preview still goes along; at 20 seconds the post leaves without it. The
  // name is also part of the address and the title, which keeps the rounds apart.
  for (const [name, delay, embedded] of [
    ['tide', 2500, 1],
    ['ebb', 20_000, undefined],
  ] as const) {
    const match = {
      path: 'fenwix/v1/activity/link-preview',
      query: { url: `https://www.youtube.com/watch?v=${name}` },
    };
    await site.control.fault({ match, times: 1, delay });
    const asked = page.waitForRequest(new RegExp(`link-preview.*${name}`));
    await openComposer(page);
    await page.keyboard.type(`Look: ${match.query.url} `);
    await page.getByPlaceholder('Title').fill(name);
    // Post is pressed after the preview has been asked for and before it has come, which is the
    // case in question.
    await asked;
    await page.getByRole('button', { name: 'Post', exact: true }).click();
    await expect(post(page, name)).toBeVisible();
    // The log grows with each round, so the newest entry is this round's post.
    const sent = await site.control.log({ match: { method: 'POST', path: 'fenwix/v1/activity' } });
    expect((sent.at(-1)?.body as { link_embed?: number } | undefined)?.link_embed).toBe(embedded);
  }
});

test('what is begun for one place goes to no other, though a link leads away meanwhile', async ({
  page,
  site,
}) => {
  // Hands the app a link as an event. The page itself doesn't load anew, so the composer that is
  // open stays alive.
  const follow = (path: string) =>
    page.evaluate(url => window.platformTest?.raise('url', url), `${site.url}${path}`);
  const removes = page.getByRole('button', { name: 'Remove' }).filter({ visible: true });
  const addPhoto = async () => {
    // Counted first, since a link's preview has a Remove button as well: in the first composer the
    // photo takes the number from 1 to 2. The count is read at once without waiting, so the
    // preview must have come before.
    const before = await removes.count();
    await page.getByRole('button', { name: 'Photo', exact: true }).last().click();
    const chooser = page.waitForEvent('filechooser');
    await page.getByText('Choose from gallery').click();
    await (await chooser).setFiles(photo);
    await expect(removes).toHaveCount(before + 1);
  };
  await page.goto('/');
  await signIn(page, 'maya');
  await openComposer(page);
  await page.keyboard.type('For everybody: https://www.youtube.com/watch?v=dQw4w9WgXcQ ');
  await page.getByPlaceholder('Title').fill('All');
  await expect(removes).toHaveCount(1); // on the link's preview
  await addPhoto();

  await follow('/groups/boat-shed/');
  await page.getByRole('button', { name: 'Share what’s on your mind' }).last().click();
  const editor = page.frameLocator('iframe').last().locator('.ql-editor');
  // The group's composer has to begin empty, although another one with a text, a preview and a
  // photo is still open.
  await expect(editor).toHaveText('');
  await expect(editor).toBeFocused();
  await page.keyboard.type('For the crew');
  await page.getByPlaceholder('Title').last().fill('Crew');
  await addPhoto();
  await page.getByRole('button', { name: 'Post', exact: true }).last().click();
  await expect(post(page, 'For the crew').last()).toContainText('Boat Shed');
  // Leads back from the group to the first composer, which is sent without being touched again.
  await page.getByRole('button', { name: 'Back', exact: true }).last().click();
  await page.getByRole('button', { name: 'Post', exact: true }).click();
  await expect(post(page, 'For everybody')).toBeVisible();
  const sent = await site.control.log({ match: { method: 'POST', path: 'fenwix/v1/activity' } });
  // The group's post was sent first. A list with a single matcher fits exactly one photo, so one
  // that strayed into the other post would fail both.
  expect(sent.map(({ body }) => body)).toEqual([
    expect.objectContaining({ component: 'groups', bp_media_ids: [expect.any(Number)] }),
    expect.objectContaining({ link_embed: 1, bp_media_ids: [expect.any(Number)] }),
  ]);

  await test.step('a link opens in sight, whatever lies over the screen', async () => {
    await post(page, 'For everybody').getByRole('button', { name: 'Options' }).click();
    await expect(page.getByRole('dialog')).toBeVisible();
    await follow('/forums/discussion/talk-800018/');
    // The dialog has to go, or the discussion would open underneath it.
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await expect(page.getByText('A bench for the south side').last()).toBeVisible();
  });
});

test('posts are written in the font of the site, and in its face for plain letters', async ({
  page,
  site,
}) => {
  const host = 'https://fonts.test/';
  // The form of a font: the page has to ask for it, whatever it then draws.
  const body = 'AAEAAAAP'.repeat(20);
  // Browsers fetch fonts from another origin under CORS rules, so the answer needs this header.
  await page.route(`${host}*`, route =>
    route.fulfill({ body, headers: { 'access-control-allow-origin': '*' } }),
  );
  // Loading a face succeeds at once, whatever the body holds. This runs in the editor's frame as
  // well.
  await page.addInitScript(() => {
    FontFace.prototype.load = async function (this: FontFace) {
      return this;
    };
  });
  // Bold stands first, so that taking simply the first file would give the wrong face.
  const files = ['Harbour-Bold', 'Harbour-Regular'].map(name => ({ name, ext: 'ttf', base64: host + name }));
  // Set before the page opens, so the app starts with this font.
  await site.control.settings({
    settings: {
      branding: {
        styles: { typography: { bodyText: { family: 'Harbour', scale: 100 } } },
        fonts: { Harbour: files },
      },
    },
  });
  await page.goto('/');
  await signIn(page, 'maya');
  const editor = await openComposer(page);
  await expect(editor).toHaveCSS('font-family', 'Harbour-Regular, sans-serif');
});
