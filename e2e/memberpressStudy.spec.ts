/*
 * Follows a member through lessons, a quiz of nine questions and work to hand in, and breaks the
 * sending at chosen moments to see that nothing written is lost. Answers are typed in the page,
 * while the site's control refuses requests, holds them back, or posts as the same member from
 * elsewhere. The log of requests supplies the paths for those posts and the counts to wait for.
 * The quiz test is one long chain: its later steps rely on the answers given and the request
 * refused in the earlier ones.
 */
import type { Page } from '@playwright/test';

import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test.use({ siteOptions: { preset: 'memberpress' } });

/**
 * Names match by substring unless exact is set, so "Start" would also find "Start course". Hidden
 * matches are left out, and the last of the visible ones is pressed, because Playwright refuses to
 * click a locator that matches several elements.
 */
const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last().click();

/** A press that follows sooner on another is taken for the second half of a double one. */
async function read(page: Page, question: number) {
  // The pause counts from the moment the question shows, so the wait for its heading has to come
  // first.
  await expect(page.getByText(`Question ${question} of 9`)).toBeVisible();
  await page.waitForTimeout(300);
}

/**
 * Expects a quiz just opened at question 1 and ends on question 9 with the essay filled in but not
 * sent, so the caller decides what Submit meets. Two refusals are tried on the way: going on
 * without an answer, and an essay that is too short.
 */
async function answerEverything(page: Page) {
  await read(page, 1);
  await press(page, 'Next');
  await expect(page.getByText('Please answer before you go on.')).toBeVisible();
  await press(page, 'OK');
  await page.getByRole('radio', { name: 'Throw something that floats' }).click();
  await press(page, 'Next');
  for (const name of ['Foil blanket', 'Scissors', 'Elastic bandage'])
    await page.getByRole('checkbox', { name }).click();
  await press(page, 'Next');
  await page.getByRole('radio', { name: 'True' }).click(); // wrong
  await press(page, 'Next');
  await expect(page.getByText('Drag the rows')).toBeVisible();
  // Nothing is clicked between the Next that led here and the one that leaves, so the pause is
  // needed. The rows stay in the order they came in.
  await read(page, 4);
  await press(page, 'Next');
  for (const match of ['Cool water', 'Ice and rest', 'Pressure']) {
    // A box that has its match no longer reads "Choose a match", so first() moves on to the next
    // empty one with each pass.
    await page.getByRole('combobox').filter({ hasText: 'Choose a match' }).first().click();
    await page.getByRole('radio', { name: match }).click();
    // The choices of this box must be gone before the next one is opened, or the next pass could
    // click a radio of the old list.
    await expect(page.getByRole('radio')).toHaveCount(0);
  }
  await press(page, 'Next');
  // entries() counts from 0 and the labels from 1: "compressions" has index 0 and goes into "Gap 1
  // of 3".
  for (const [gap, word] of ['compressions', 'breaths', 'two'].entries())
    await page.getByLabel(`Gap ${gap + 1} of 3`).fill(word);
  await press(page, 'Next');
  await page.getByPlaceholder('Write your answer').fill('112');
  await press(page, 'Next');
  await page.getByRole('radio', { name: 'Fairly' }).click();
  await press(page, 'Next');
  const essay = page.getByPlaceholder('Write your answer here');
  // Nine characters, fewer than the 20 asked for, so Submit is turned down. The sentence filled in
  // afterwards has 35.
  await essay.fill('Too short');
  await press(page, 'Submit');
  await expect(page.getByText('Please write at least 20 characters.')).toBeVisible();
  await press(page, 'OK');
  await essay.fill('The engine died off the lighthouse.');
}

test('a member reads a lesson, takes the quiz after it, and hands in work', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('My Library').click();
  await page.getByRole('button', { name: 'First Aid Afloat' }).click();
  await page.getByRole('button', { name: 'Cold Water', exact: true }).click();
  // What comes next is open, also when the curriculum can't be loaded anew.
  const curriculum = { path: 'mp/v1/courses/:id/sections' };
  await site.control.fault({ match: curriculum, times: 1, answer: { status: 500 } });
  await press(page, 'Complete');
  await press(page, 'Next');
  // Complete finishes the lesson, Next leads on to the quiz, and Start opens question 1, where
  // answerEverything has to begin.
  await press(page, 'Start');
  await answerEverything(page);

  await test.step('a lost answer keeps the attempt', async () => {
    const match = { path: 'mp/v1/quizzes/:id/complete' };
    // Only the first attempt is refused, and with HTML in place of JSON, so the app also has to
    // cope with a body it can't parse.
    await site.control.fault({ match, times: 1, answer: { status: 502, body: '<html>Bad gateway' } });
    await press(page, 'Submit');
    await press(page, 'OK');
    await expect(page.getByPlaceholder('Write your answer here')).toHaveValue(/lighthouse/);
  });

  await test.step('so does leaving by mistake, and the end of the app', async () => {
    await press(page, 'When Something Happens'); // back to the course
    // A reload drops whatever the page held in memory, so the answers found below must have been
    // kept somewhere that outlasts it.
    await page.reload();
    await page.getByRole('tab', { name: 'More' }).click();
    await page.getByText('My Library').click();
    await page.getByRole('button', { name: 'First Aid Afloat' }).click();
    await press(page, 'What Would You Do?');
    await press(page, 'Start');
    // Runs from 1 to 8 and stops short of the essay. Question 1 refused Next without an answer
    // earlier on, so passing it here without a choice shows that its answer has come back too.
    for (let question = 1; question < 9; question++) {
      await read(page, question);
      await press(page, 'Next');
    }
    await read(page, 9);
    await expect(page.getByPlaceholder('Write your answer here')).toHaveValue(/lighthouse/);
  });

  await test.step('another phone has handed it in meanwhile', async () => {
    // The first entry is the attempt that was refused above. Its body holds the full set of
    // answers, so posting it again hands in the same quiz from outside the page.
    const [sent] = await site.control.log({ match: { path: 'mp/v1/quizzes/:id/complete' } });
    // Keeps what starts at "mp/v1", so "/wp-json/mp/v1/quizzes/7/complete" would become
    // "mp/v1/quizzes/7/complete". Without a match, exec gives null and the path falls back to an
    // empty string.
    const [path = ''] = /mp\/v1.*/.exec(sent?.url ?? '') ?? [];
    await site.control.as('maya').post(path, sent?.body as object);
    await press(page, 'Submit');
    await expect(page.getByText('Handed in already')).toBeVisible();
    await press(page, 'Hand in again');
  });

  await test.step('see what was wrong', async () => {
    await expect(page.getByText('Take the quiz again')).toBeVisible();
    const sentence = page.getByText('Rubbing sends cold blood to the heart.');
    // The wheel scrolls what lies under the pointer, so the pointer has to be over the results
    // first.
    await page.getByText('Question 1 of 9').hover();
    // Each try scrolls 400 pixels further and looks for 200 milliseconds, until the sentence has
    // come into view.
    await expect(async () => {
      await page.mouse.wheel(0, 400);
      await expect(sentence).toBeVisible({ timeout: 200 });
    }).toPass();
    await press(page, 'Continue');
  });

  await press(page, 'Complete');
  await press(page, 'Next');
  await test.step('hand in a link', async () => {
    await press(page, 'Start');
    await press(page, 'Complete');
    await expect(page.getByText('Please add a file or a link first.')).toBeVisible();
    const link = page.getByLabel('Or a link');
    await link.fill('https://harbour.example/box.jpg');
    await press(page, 'Show It'); // back to the course, and here again
    await press(page, 'Continue');
    await press(page, 'Start');
    // The link had not been handed in when the page was left, so it can only come from a kept
    // draft.
    await expect(link).toHaveValue('https://harbour.example/box.jpg');
    await press(page, 'Complete');
    await expect(page.getByText('Pending')).toBeVisible();
    // The course stood at 3 of 9. The lesson, the quiz, the item after it and this work make four
    // more, so work counts while it is still pending.
    await expect(page.getByText('7 of 9').last()).toBeVisible();
  });
});

test('work that is handed in again replaces the earlier one only when it has arrived', async ({
  page,
  site,
}) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('My Library').click();
  await page.getByRole('button', { name: 'First Aid Afloat' }).click();
  await page.getByRole('button', { name: 'Before You Cast Off' }).click();
  await page.getByRole('button', { name: 'Your Own Checklist' }).click();
  await press(page, 'Hand in again');
  await press(page, 'Yes');
  // A locator is looked up anew at each use, so this one also serves after the form has been
  // closed and opened again.
  const editor = page.frameLocator('iframe').last().locator('[contenteditable]');
  await editor.fill('Radio first.');
  const match = { path: 'mp/v1/assignments/:id/complete' };
  await site.control.fault({ match, times: 1, answer: { status: 502, body: '<html>Bad gateway' } });
  await press(page, 'Hand in again');
  await expect(page.getByRole('alert')).toHaveText('Something went wrong. Please try again.');
  // The old grade still shows after the refusal: the earlier work is given up only once the new
  // one has arrived, when "Pending" takes its place.
  await expect(page.getByText('9/10 (90%)')).toBeVisible();
  await press(page, 'Hand in again');
  await expect(page.getByText('Pending')).toBeVisible();
  await expect(editor).toHaveText('Radio first.');

  await test.step('what another device has handed in meanwhile is what the form begins with', async () => {
    await press(page, 'Before You Cast Off'); // back to the course
    await page.getByRole('button', { name: 'Your Own Checklist' }).filter({ visible: true }).last().click();
    await expect(page.getByText('Pending')).toBeVisible();
    // The entry is wanted only for its path, which carries the id of the assignment.
    const [handedIn] = await site.control.log({ match: { ...match, method: 'POST' } });
    const path = handedIn?.url.replace('/wp-json/', '') ?? '';
    await site.control.as('maya').post(path, { text: '<p>Life jackets first.</p>' });
    await press(page, 'Hand in again');
    await press(page, 'Yes');
    await expect(editor).toHaveText('Life jackets first.');
    await editor.fill('Flares first.');
    // Posted while the form is open and changed. The form began with the life jackets, the site
    // now has the oars and the member wrote of flares, so neither text can simply win.
    await site.control.as('maya').post(path, { text: '<p>Check the oars.</p>' });
    await press(page, 'Hand in again');
    await expect(page.getByText('“Check the oars.”')).toBeVisible();
    await press(page, 'Put together');
    // The other device's text comes first and the member's after it. The s flag lets the dot match
    // line breaks, as the two may stand in separate paragraphs.
    await expect(editor).toHaveText(/Check the oars\..*Flares first\./s);
    await press(page, 'Hand in again');
    // Five in all: the refused one, its repeat, the two posted as maya, and the text put together.
    await site.control.wait({ match: { ...match, method: 'POST' }, count: 5 });
  });
});

test('work that is refused while another page lies above is still there', async ({ page, site }) => {
  // Raises a url event inside the running app, as a link opened from outside would. If
  // platformTest is missing nothing is raised, and the failure shows only at the next wait.
  const open = (path: string) =>
    page.evaluate(url => window.platformTest?.raise('url', url), `${site.url}/classes/${path}/`);
  await page.goto('/');
  await signIn(page, 'ben');
  // The app must be up and signed in before a link is raised, as nothing else here waits for that.
  await page.getByRole('tab', { name: 'More' }).waitFor();
  await open('reading-the-weather/a-week-of-notes');
  await press(page, 'Start');
  const editor = page.frameLocator('iframe').last().locator('[contenteditable]');
  await editor.fill('Monday: rain.');
  const match = { path: 'mp/v1/assignments/:id/complete' };
  const answer = { status: 502, body: '<html>Bad gateway' };
  // The answer is kept back until "refusal" is released, which leaves time to lay another page on
  // top first.
  await site.control.fault({ match, times: 1, hold: 'refusal', answer });
  await press(page, 'Complete');
  await expect(page.getByRole('button', { name: 'Complete' })).toBeDisabled(); // it is on its way
  await open('first-aid-afloat');
  await expect(page.getByRole('tab', { name: 'Curriculum' })).toBeVisible();
  await site.control.release({ name: 'refusal' });
  await expect(page.getByText('Something went wrong. Please try again.')).toBeVisible();

  const loaded = { path: 'mp/v1/assignments/:id', method: 'GET' };
  // The assignment has been loaded before, so the wait below must ask for one more than now: with
  // 2 in the log, it waits for the third. A fixed count could be met by an old request.
  const before = (await site.control.log({ match: loaded })).length;
  await page.keyboard.press('Escape'); // back, as phones do it
  await site.control.wait({ match: loaded, count: before + 1 });
  // Checked after the fresh load, so the button is seen to be usable again with the new data in
  // place.
  await expect(page.getByRole('button', { name: 'Complete' })).toBeEnabled();
  await page.keyboard.press('Escape');
  await open('reading-the-weather/a-week-of-notes');
  await press(page, 'Start');
  // The page was left and opened anew, so the refused text has outlived the form it was written
  // in.
  await expect(editor).toHaveText('Monday: rain.');
});
