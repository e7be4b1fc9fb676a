import type { Page } from '@playwright/test';

import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

async function startFirstAid(page: Page) {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Courses', { exact: true }).click();
  await page.getByText('First Aid on the Water').first().click();
  await page.getByText('What Comes First?').click();
  await page.getByRole('button', { name: 'Start Quiz', exact: true }).last().click();
}

test('a member takes a quiz, hands it in with a form, and finds the result in the profile', async ({
  page,
  site,
}) => {
  await page.goto('/');
  await signIn(page, 'lea');
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click();
  const begin = async () => {
    await page.getByRole('tab', { name: 'More' }).click();
    await page.getByText('Courses', { exact: true }).click();
    await page.getByText('Bread from the Harbour Oven').first().click();
    await page.getByText('Is It Done Yet?').click();
    await press('Start Quiz');
  };
  const hollow = page.getByRole('radio', { name: 'Hollow' }).last();
  const answer = page.getByPlaceholder('Write your answer here');
  await begin();
  await test.step('what was answered is there after a press on Back and the end of the app', async () => {
    await hollow.click();
    await press('Next');
    await press('Next');
    await answer.fill('Time');
    await press('Back');
    await expect(answer).toHaveCount(0);
    await page.reload();
    await begin();
    await expect(hollow).toBeChecked();
  });

  await test.step('answer', async () => {
    await page.getByText('Hollow', { exact: true }).click();
    await press('Review Question');
    await press('Next');
    for (const title of ['Flour', 'Water', 'Salt']) await page.getByText(title, { exact: true }).click();
    await press('Next');
    await expect(answer).toHaveValue('Time');
    await answer.click({ clickCount: 3 }); // what was there is chosen
    await page.keyboard.type('Patience');
    await expect(answer).toHaveValue('Patience');
    await press('Next');
    await expect(page.getByText('Question 4 of 4')).toBeVisible();
    await press('Summary');
    await expect(page.getByText('3 answered')).toBeVisible();
    await expect(page.getByText('1 to review')).toBeVisible();
    await press('Finish quiz');
  });

  await test.step('a form that misses something stays', async () => {
    await press('Finish');
    await expect(page.getByText('This field is required')).toBeVisible();
    await page.getByLabel('How shall we call you?').fill('Léa');
  });

  await test.step('what another phone has handed in meanwhile is told before this becomes another attempt', async () => {
    const [started] = await site.control.log({ match: { path: 'fenwix-app/learndash/v1/quiz/:id/start' } });
    const [, quiz = ''] = /(\d+)\/start/.exec(started?.url ?? '') ?? [];
    await site.control.as('lea').post(`fenwix-app/learndash/v1/quiz/${quiz}/save`, { answer: {} });
    await press('Finish');
    await expect(page.getByText('Handed in already')).toBeVisible();
    await press('Hand in again');
  });
  await expect(page.getByText('3 of 4 questions answered correctly')).toBeVisible();
  await expect(page.getByText('75%').first()).toBeVisible();
  await press('Add my result');
  await press('OK');
  await expect(page.getByText('Léa Fontaine').last()).toBeVisible();

  await press('Take again');
  await expect(page.getByText('Question 1 of 4')).toBeVisible();
  await expect(hollow).not.toBeChecked();

  await page.reload();
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('@lea', { exact: true }).click();
  await page.getByText('Quiz Results').click();
  await expect(page.getByText('3 of 4 correct').first()).toBeVisible();
});

test('a file that is still on its way is waited for, and one that got lost is told of', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'lea');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Courses', { exact: true }).click();
  await page.getByText('Welcome to the Harbour').first().click();
  await page.getByText('Do You Find Your Way?').click();
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click();
  await press('Start Quiz');
  for (let question = 1; question < 9; question++) {
    await expect(page.getByText(`Question ${question} of 9`)).toBeVisible();
    await press('Check');
  }

  let answer: 'late' | 'lost' = 'lost';
  await page.route(/\/upload\?question_id/, async route => {
    await new Promise(resolve => setTimeout(resolve, 1000));
    await (answer === 'late' ? route.continue() : route.abort());
  });
  const file = { name: 'knot.png', mimeType: 'image/png', buffer: Buffer.from('png') };
  const send = async (button: string) => {
    await press(button);
    const chooser = page.waitForEvent('filechooser');
    await page.getByText('Browse', { exact: true }).click();
    await (await chooser).setFiles(file);
    await press('Finish');
  };
  await send('Upload a file');
  await press('OK');
  await expect(page.getByText('Question 9 of 9')).toBeVisible();
  answer = 'late';
  await send('knot.png');
  await expect(page.getByText('1 of 9 questions answered correctly')).toBeVisible();
});

test('answers whose time ends without a connection are handed in as soon as there is one', async ({
  page,
  site,
  context,
}) => {
  const match = { path: 'fenwix-app/learndash/v1/quiz/:id', method: 'GET' };
  await site.control.fault({ match, change: { settings: { _timeLimit: 3 } } });
  await startFirstAid(page);
  await expect(page.getByText('Question 1 of 4')).toBeVisible();
  await context.setOffline(true);
  await page.waitForTimeout(4000);
  await context.setOffline(false);
  await expect(page.getByText('0 of 4 questions answered correctly')).toBeVisible();
});

test('a quiz that went on on another phone goes on here with the answers of both', async ({
  page,
  site,
  browser,
}) => {
  const other = await (await browser.newContext({ baseURL: site.url })).newPage();
  const press = (phone: Page, name: string) =>
    phone.getByRole('button', { name, exact: true }).last().click();
  const begin = async (phone: Page, button: string) => {
    await phone.goto('/');
    await signIn(phone, 'maya');
    await phone.getByRole('tab', { name: 'More' }).click();
    await phone.getByText('Courses', { exact: true }).click();
    await phone.getByText('First Aid on the Water').first().click();
    await phone.getByText('What Comes First?').click();
    await press(phone, button);
  };
  /** The site shuffles the questions. */
  const answer = async (phone: Page) => {
    const choice = phone.getByRole('radio').or(phone.getByRole('checkbox')).first();
    const text = phone.getByPlaceholder('Write your answer here');
    const sorted = phone.getByText('Hold it up');
    await expect(choice.or(text).or(sorted).first()).toBeVisible();
    if (await text.isVisible()) await text.fill('112');
    else if (await choice.isVisible()) await choice.click();
  };
  /** How many answers the site has. */
  const saved = async () => {
    const sent = await site.control.log({ match: { path: 'fenwix-app/learndash/v1/quiz/:id/cookies' } });
    const { results = {} } = (sent.at(-1)?.body ?? {}) as { results?: Record<string, unknown> };
    return Object.keys(results).filter(name => Number(name) > 0).length;
  };
  await begin(page, 'Start Quiz');
  await answer(page);
  await expect.poll(saved).toBe(1);
  await begin(other, 'Continue Quiz');
  await expect(other.getByText('Question 1 of 4')).toBeVisible(); // before, the only "Next" is the header's
  for (let question = 2; question <= 3; question++) {
    await press(other, 'Next');
    await expect(other.getByText(`Question ${question} of 4`)).toBeVisible();
    await answer(other);
  }
  await expect.poll(saved).toBe(3);

  await press(page, 'Next');
  await expect(page.getByText('You have gone on with this on another device.')).toBeVisible();
  await expect(page.getByText('Question 2 of 4')).toBeVisible(); // the last one that was left behind there
  for (let question = 3; question <= 4; question++) {
    await press(page, 'Next');
    await expect(page.getByText(`Question ${question} of 4`)).toBeVisible();
  }
  await press(page, 'Finish');
  const [sent] = await site.control.wait({ match: { path: 'fenwix-app/learndash/v1/quiz/:id/save' } });
  const given: unknown = expect.anything();
  expect(sent?.body).toMatchObject({ answer: { 1: given, 2: given, 3: given } });
});

test('a phone that lies aside ends nothing that goes on on another one', async ({ page, site }) => {
  const match = { path: 'fenwix-app/learndash/v1/quiz/:id', method: 'GET' };
  await site.control.fault({ match, times: 50, change: { settings: { _timeLimit: 12 } } });
  await startFirstAid(page);
  const to = (what: string) => ({ path: `fenwix-app/learndash/v1/quiz/:id/${what}` });
  await site.control.wait({ match: to('cookies') });

  const [started] = await site.control.log({ match: to('start') });
  const quiz = /fenwix-app.*\/quiz\/\d+/.exec(started?.url ?? '')?.[0] ?? '';
  const other = site.control.as('maya');
  const questions = (await other.post(`${quiz}/start`, {})) as { id: number; question_type: string }[];
  const { id } = questions.find(question => question.question_type === 'free_answer') ?? {};
  await other.post(`${quiz}/cookies`, {
    results: { [Number(id)]: { value: 'from there' }, lastQuestion: id, nextQuestion: id, reviewBox: [] },
  });
  await expect(page.getByText('You have gone on with this on another device.')).toBeVisible();
  await expect(page.getByRole('timer')).toHaveText('00:00:00');
  expect(await site.control.log({ match: to('save') })).toHaveLength(0);

  await other.post(`${quiz}/save`, { answer: {} });
  await page.getByRole('button', { name: 'Finish', exact: true }).last().click();
  await expect(page.getByText('Handed in already')).toBeVisible();
  const before = await site.control.log({ match: to('start') });
  await page.getByRole('button', { name: 'Hand in again', exact: true }).click();
  await expect(page.getByText('0 of 4 questions answered correctly')).toBeVisible();
  const [again] = (await site.control.log({ match: to('start') })).slice(before.length);
  expect(again?.body).toMatchObject({ random_order: questions.map(each => each.id) }); // forgotten there
  const handedIn = (await site.control.log({ match: to('save') })).at(-1);
  expect(JSON.stringify(handedIn?.body)).toContain('from there');
});

test('a form before the questions is asked for again on another attempt', async ({ page, site }) => {
  const match = { path: 'fenwix-app/learndash/v1/quiz/:id', method: 'GET' };
  await site.control.fault({ match, times: 50, change: { settings: { _formShowPosition: 0 } } });
  await page.goto('/');
  await signIn(page, 'lea');
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click();
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Courses', { exact: true }).click();
  await page.getByText('Bread from the Harbour Oven').first().click();
  await page.getByText('Is It Done Yet?').click();
  const begin = async (name: string) => {
    await press('Start Quiz');
    await expect(page.getByText('This field is required')).toBeVisible();
    await page.getByLabel('How shall we call you?').fill(name);
    await press('Start Quiz');
    await expect(page.getByText('Question 1 of 4')).toBeVisible();
  };
  await begin('Léa');
  await test.step('another quiz of the same title is handed in meanwhile', async () => {
    const other = 2_000_901;
    await site.control.row({ table: 'quizzes', id: other, change: { title: 'Is It Done Yet?' } });
    await site.control.as('lea').post(`fenwix-app/learndash/v1/quiz/${other}/save`, { answer: {} });
  });
  for (let question = 1; question < 4; question++) await press('Next');
  await press('Summary');
  await press('Finish quiz');
  await press('Take again');
  await begin('Léa again');
});
