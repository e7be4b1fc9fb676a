/*
 * Studies one course on a `tutor` site and checks that nothing a member has written gets lost: not
 * when the site refuses it, the connection breaks, the app ends or a second device writes as well.
 * The helpers bring a page to the course and pick the button on the topmost screen, since earlier
 * screens can stay in the document. Faults hold back, cut or change an answer of the site, and its
 * log tells what has really arrived. Tests with two devices use two browser contexts and depend on
 * the order in which these act.
 */
import type { Page } from '@playwright/test';

import { expect, test } from '../site/testing/fixture';
import { drag, signIn } from './member';

test.use({ siteOptions: { preset: 'tutor' } });

/**
 * Ends on the course, with `section` unfolded if one is given. It goes through the sign-in, so it
 * suits a fresh context only: after a reload the assignment test walks the way back by itself.
 */
async function openCourse(page: Page, section?: string) {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Courses', { exact: true }).click();
  await page.getByRole('button', { name: 'Mending Sails by Hand' }).click();
  if (section) await page.getByRole('button', { name: section }).click();
}

/**
 * Accepts either role, so a test need not know whether a question takes one answer or several.
 */
const answer = (page: Page, name: string) =>
  page.getByRole('radio', { name }).or(page.getByRole('checkbox', { name }));
/**
 * Hidden screens are filtered out, and of the visible matches the last one lies on top. `exact`
 * has no effect when `name` is a regular expression.
 */
const seen = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last();

test('a lesson is talked about and completed', async ({ page, site }) => {
  await openCourse(page, '02. The First Patch');
  await page.getByRole('button', { name: 'Cutting Round Corners' }).click();
  // 3 / 7 = 42.9%, shown as 43%; one more lesson makes 4 / 7 = 57.1%, shown as 57%.
  await expect(page.getByText('My progress: 3 of 7 (43%)')).toBeVisible();
  await seen(page, 'Complete Lesson').click();
  await expect(page.getByText('My progress: 4 of 7 (57%)')).toBeVisible();

  // What the site refuses comes back to whoever wrote it.
  await page.getByRole('tab', { name: 'Comments' }).click();
  // `hold` keeps the refusal back until it is released under the same name. That leaves time to
  // type on while the first comment is still under way.
  await site.control.fault({
    match: { method: 'POST', path: 'fenwix-app/tutor/v1/lessons/:id/comments' },
    times: 1,
    hold: 'refusal',
    answer: { status: 500, code: 'x', message: 'Down' },
  });
  await page.getByPlaceholder('Write a comment').fill('Mine are');
  await seen(page, 'Submit').click();
  await page.getByPlaceholder('Write a comment').fill('square'); // meanwhile
  await site.control.release({ name: 'refusal' });
  await expect(page.getByText('Down', { exact: true })).toBeVisible();
  // `fill` had replaced the whole field with 'square', so 'Mine are' can only have come back with
  // the refusal. It goes in front, on a line of its own, and overwrites nothing.
  await expect(page.getByPlaceholder('Write a comment')).toHaveValue('Mine are\nsquare');
  await seen(page, 'Submit').click();
  await expect(page.getByText(/Mine are\s+square/).filter({ visible: true })).toBeVisible();
  await expect(page.getByPlaceholder('Write a comment')).toHaveValue('');
  await page.getByPlaceholder('Write a comment').fill('use the <b> tag');
  await seen(page, 'Submit').click();
  // The tag must appear as typed and not turn into bold text. The field itself is left out, since
  // it may hold the same words.
  await expect(page.locator(':not(textarea)', { hasText: 'use the <b> tag' }).last()).toBeVisible();
  await expect(seen(page, 'Submit')).toBeEnabled();
  await expect(page.getByPlaceholder('Write a comment')).toHaveValue('');
});

/** A press right after a question has opened is taken for the second of a double one. */
async function openLast(page: Page) {
  await seen(page, 'Question 10').click();
  await page.waitForTimeout(400);
}

test('a quiz is answered, handed in, looked at and given up', async ({ page, site }) => {
  await openCourse(page);
  await page.getByRole('button', { name: 'What Do You Know by Now?' }).click();
  await seen(page, 'Start Quiz').click();
  await seen(page, 'Question 10').waitFor(); // the page before has a "Next", too
  // Pressed without an answer on purpose: the quiz must stay on the question and say so.
  await seen(page, 'Next').click();
  await page.getByText('Please answer before you go on.').waitFor();
  await seen(page, 'OK').click();
  await answer(page, 'True').click();
  const main = () => page.getByRole('button', { name: 'Next', exact: true }).last();
  await main().click();
  await answer(page, 'Number 14').click();
  // Skips no question. Both in the page: a busy machine sends a double click's second half when the question is there.
  await main().evaluate(button => [button, button].forEach(each => (each as HTMLElement).click()));
  // Had the second press counted, the quiz would be one question further on and this answer would
  // not be found.
  await answer(page, 'Beeswax').click();
  await main().click();
  await page.getByLabel('Gap 1 of 2').fill('bigger');
  await page.getByLabel('Gap 2 of 2').fill('round');
  // "Next" insists on an answer, but a question's own button does not, so those in between stay
  // open.
  await seen(page, 'Question 7').click();
  await drag(page, page.getByText('Flat stitch: seams'), page.getByText('Drag an answer here').last());
  await seen(page, 'Herringbone: tears').click();
  // The button's name tells its place and what lies there, so finding it proves that the drag has
  // filled the third place. The press then puts the herringbone there instead, this time without
  // dragging.
  await seen(page, 'Put the answer here, 3: Flat stitch: seams').click();
  await openLast(page);
  // The site takes the answers once, and its own answer gets lost.
  const match = { path: 'fenwix-app/tutor/v1/quiz/:id/complete' };
  await site.control.fault({ match, times: 1, answer: { cut: 'within' }, done: true });
  // The result must come up although the answer to this request was cut off. Both totals that pass
  // are out of 13: 3 / 13 = 23% and 4 / 13 = 31%.
  await seen(page, 'Hand in').click();
  // The things to put in order may have been shuffled into the right one.
  await expect(page.getByText(/^(3 \(23%\)|4 \(31%\))$/)).toBeVisible();
  await seen(page, 'View details').first().click();
  await expect(page.getByText('Number 14').first()).toBeVisible();
  await page.getByTestId('back_button').last().click();

  await seen(page, 'Start Quiz').click();
  await answer(page, 'True').click();
  await page.getByTestId('back_button').last().click();
  // Staying must keep the attempt as it was, with its answer still checked.
  await seen(page, 'Stay').click();
  await expect(answer(page, 'True')).toBeChecked();
  await page.context().setOffline(true); // the site doesn't hear of it: the attempt goes on
  await page.getByTestId('back_button').last().click();
  await seen(page, 'Leave').click();
  await expect(seen(page, 'Complete course')).toBeVisible();
  await page.context().setOffline(false);
  await page.getByRole('button', { name: 'What Do You Know by Now?' }).last().click();
  await seen(page, 'Start Quiz').click();
  // The site never heard that the attempt was left, so starting again leads back into it, answer
  // included.
  await expect(answer(page, 'True')).toBeChecked();
  // Left with a connection this time, so the attempt is given up and the step below begins a new
  // one.
  await page.getByTestId('back_button').last().click();
  await seen(page, 'Leave').click();
  await expect(seen(page, 'Complete course')).toBeVisible();

  await test.step('without a connection the time runs on, and the answers go when it is back', async () => {
    const path = 'fenwix-app/tutor/v1/quiz/:id/start';
    // Shortens the time in the site's own answer to 8 seconds, so the test can wait for its end.
    const change = { settings: { time_limit: { time_value: '8', time_type: 'seconds' } } };
    await site.control.fault({ match: { path }, change });
    await page.getByRole('button', { name: 'What Do You Know by Now?' }).last().click();
    await seen(page, 'Start Quiz').click();
    await seen(page, 'Question 10').waitFor();
    await page.context().setOffline(true); // before anything else: with a connection it hands itself in
    await openLast(page);
    await seen(page, 'Hand in').click();
    await expect(page.getByText('Your time is up.')).toBeVisible();
    // Nothing is pressed from here on: the answers must go by themselves once the connection is
    // back, and the quiz can then be started anew.
    await page.context().setOffline(false);
    await expect(seen(page, 'Start Quiz')).toBeVisible();
  });
});

// The text passes through three stages: a draft before the start, the form after it, and the work
// handed in. It must survive each change from one to the next, and the file must be listed once
// throughout.
test('an assignment keeps what was written before it began, and takes a file once', async ({
  page,
  site,
}) => {
  await openCourse(page, '02. The First Patch');
  await page.getByRole('button', { name: 'Sew a Patch' }).click();
  const editor = () => page.frameLocator('iframe').last().locator('[contenteditable]');
  await editor().fill('The corners were hardest.');
  await page.getByTestId('back_button').last().click(); // by mistake
  await page.getByRole('button', { name: 'Sew a Patch' }).click();
  await expect(editor()).toHaveText('The corners were hardest.');
  // Differs from the first text, so that after the reload an older draft could not pass for the
  // latest.
  await editor().fill('The corners were the hardest part.');
  await page.reload(); // phones end apps in the background
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Courses', { exact: true }).click();
  await page.getByRole('button', { name: 'Mending Sails by Hand' }).click();
  await page.getByRole('button', { name: '02. The First Patch' }).click();
  await page.getByRole('button', { name: 'Sew a Patch' }).click();
  await expect(editor()).toHaveText('The corners were the hardest part.');
  await seen(page, 'Start the assignment').click();
  await expect(page.getByText('Change your answer')).toBeVisible();
  await expect(editor()).toHaveText('The corners were the hardest part.');
  const chooser = page.waitForEvent('filechooser');
  await seen(page, 'Choose a file').click();
  await (await chooser).setFiles({ name: 'patch.txt', mimeType: 'text/plain', buffer: Buffer.from('sewn') });
  // Counts instead of looking for visibility, since a file listed twice must fail the test.
  await expect(page.getByText('patch.txt')).toHaveCount(1);
  await page.getByTestId('back_button').last().click(); // by mistake
  await page.getByRole('button', { name: 'Sew a Patch' }).click();
  await seen(page, 'Edit').click();
  await expect(page.getByText('patch.txt')).toHaveCount(1);
  const match = { path: 'fenwix-app/tutor/v1/assignments/:id/submit/:submission' };
  // The site carries the request out, but its answer breaks off, so the page has to report a lost
  // connection. Handing in again then repeats something already done, and the file must not
  // double.
  await site.control.fault({ match, times: 1, answer: { cut: 'within' }, done: true });
  await seen(page, 'Hand in').click();
  await expect(page.getByText('No connection to the site. Please try again later.')).toBeVisible();
  await seen(page, 'Hand in').click();
  await expect(page.getByText('Your work has been handed in.')).toBeVisible();
  await expect(page.getByText('patch.txt')).toHaveCount(1);
  await seen(page, 'Delete patch.txt').click();
  await seen(page, 'Confirm').click();
  await expect(page.getByText('patch.txt')).toHaveCount(0);
});

// Each device must notice when the text on the site is no longer the one it started from, show it,
// and let the member choose: put both together, replace it or use it.
test('an answer that another device has handed in stays', async ({ browser, page, site }) => {
  // A new context has cookies and storage of its own, so it acts as a second device of the same
  // member.
  const other = await (await browser.newContext({ baseURL: site.url })).newPage();
  const editorOf = (phone: Page) => phone.frameLocator('iframe').last().locator('[contenteditable]');
  // Both drafts are written before either device starts. The second one to start then finds an
  // answer on the site that it knows nothing of.
  for (const phone of [page, other]) {
    await openCourse(phone, '02. The First Patch');
    await phone.getByRole('button', { name: 'Sew a Patch' }).click();
    await editorOf(phone).fill(phone === page ? 'The corners were hardest.' : 'The thread tore.');
  }
  await seen(page, 'Start the assignment').click();
  await expect(page.getByText('Change your answer')).toBeVisible();
  await seen(page, 'Hand in').click();
  await expect(page.getByText('Your work has been handed in.')).toBeVisible();

  await seen(other, 'Start the assignment').click();
  await expect(other.getByText('“The corners were hardest.”')).toBeVisible();
  await seen(other, 'Put together').click();
  await expect(other.getByText('Change your answer')).toBeVisible();
  // What was handed in comes first, the device's own text after it. The `s` flag lets `.` match
  // the line break that may lie between them.
  await expect(editorOf(other)).toHaveText(/The corners were hardest\..*The thread tore\./s);
  await seen(other, 'Hand in').click();
  await expect(other.getByText('Your answer has been changed.')).toBeVisible();
  await other.getByTestId('back_button').last().click();
  await other.getByRole('button', { name: 'Sew a Patch' }).click();
  await expect(seen(other, 'Edit')).toBeVisible();

  await editorOf(page).fill('The corners were the hardest part.');
  await seen(page, 'Hand in').click();
  await seen(page, 'Replace it').click();
  const match = { path: 'fenwix-app/tutor/v1/assignments/:id/submit/:submission' };
  // The third request is the replacement, after the first answer and the one put together. Without
  // the wait, the other device could open the form before the new text has arrived.
  await site.control.wait({ match, count: 3 });
  await seen(other, 'Edit').click();
  await expect(editorOf(other)).toHaveText(/The corners were the hardest part\./);

  await test.step('also when both were writing in its form, and when one left a draft', async () => {
    // Both forms are open on the same text now, so whichever hands in second must be stopped.
    await editorOf(page).fill('Wax helps.');
    await editorOf(other).fill('Needles break.');
    await seen(page, 'Hand in').click();
    await site.control.wait({ match, count: 4 });
    await seen(other, 'Hand in').click();
    await expect(other.getByText('“Wax helps.”')).toBeVisible();
    // Cancelling keeps the device's own text as a draft, so the choice comes up again at the next
    // "Edit".
    await seen(other, 'Cancel').click();
    await other.getByTestId('back_button').last().click();
    await other.getByRole('button', { name: 'Sew a Patch' }).click();
    await seen(other, 'Edit').click();
    await seen(other, 'Use that one').click();
    await expect(editorOf(other)).toHaveText('Wax helps.');
    await editorOf(other).fill('Wax and thimbles help.');
    await seen(other, 'Hand in').click();
    // Just one more than before: the attempt that was stopped for the other's text does not count
    // among the requests.
    await site.control.wait({ match, count: 5 });
    // This form still holds 'Wax helps.' and dates from before the other's change, so it must be
    // shown the newer text.
    await seen(page, 'Hand in').click();
    await expect(page.getByText('“Wax and thimbles help.”')).toBeVisible();
  });
});

test('a look from another device ends no attempt, and the end of its time leaves room for a new one', async ({
  browser,
  page,
  site,
}) => {
  const settings = { path: 'fenwix-app/tutor/v1/settings' };
  // Has an attempt abandoned when its time runs out. The 20 seconds set below bring that about
  // within the test.
  await site.control.fault({ match: settings, change: { quiz_when_time_expires: 'auto_abandon' } });
  const limit = { settings: { time_limit: { time_value: '20', time_type: 'seconds' } } };
  await site.control.fault({ match: { path: 'fenwix-app/tutor/v1/quiz/:id/start' }, change: limit });
  const other = await (await browser.newContext({ baseURL: site.url })).newPage();
  // Both wait on the quiz before anyone starts, so `other` has a page that knows of no attempt.
  for (const phone of [other, page]) {
    await openCourse(phone);
    await phone.getByRole('button', { name: 'What Do You Know by Now?' }).click();
    await seen(phone, 'Start Quiz').waitFor();
  }
  await seen(page, 'Start Quiz').click();
  await answer(page, 'True').click();
  await seen(other, 'Start Quiz').click();
  // The answer was given on the first device and does not show on this one.
  await expect(answer(other, 'True')).not.toBeChecked();
  await other.getByTestId('back_button').last().click();
  await expect(seen(other, 'Complete course')).toBeVisible();
  const ended = { match: { path: 'fenwix-app/tutor/v1/quiz/:id/complete' } };
  // Leaving without having answered must send nothing, or it would end the attempt that is running
  // on the first device.
  expect(await site.control.log(ended)).toHaveLength(0);

  // The limit is 20 seconds, so 40 leave room for a slow machine.
  await site.control.wait({ ...ended, timeout: 40_000 });
  await seen(page, 'Start Quiz').click();
  await expect(answer(page, 'True')).not.toBeChecked();
  // Passes from 10 to 20 seconds. A clock carried over from the expired attempt would show less.
  await expect(page.getByRole('timer').last()).toContainText(/1\ds|20s/);

  await test.step('the device that was answered on last hands in', async () => {
    await answer(page, 'True').click();
    await other.getByRole('button', { name: 'What Do You Know by Now?' }).last().click();
    await seen(other, 'Start Quiz').click();
    await answer(other, 'False').click();
    // Three in all: one from the expired attempt, then one from each device.
    await expect.poll(async () => (await site.control.log(ended)).length, { timeout: 40_000 }).toBe(3);
    const given = (await site.control.log(ended)).map(({ status, body }) => [status, JSON.stringify(body)]);
    // Skips the expired attempt. The order matters: the device answered on last comes first and is
    // accepted, and the other's request, with a different answer in its body, is refused after it.
    expect(given.slice(1)).toEqual([
      [200, expect.stringContaining('"101":"1012"')],
      [400, expect.stringContaining('"101":"1011"')],
    ]);
  });
});
