import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test('a member locks the app, and only the phone opens it again', async ({ page }) => {
  await page.addInitScript(() => {
    window.platformStart = {
      answers: {
        biometrics: {
          hasHardware: true,
          types: ['fingerprint'],
          isEnrolled: true,
          prompt: { success: false, error: 'user_cancel' },
        },
      },
    };
  });
  const letIn = () =>
    page.evaluate(() => window.platformTest?.answer('biometrics', 'prompt', { success: true }));
  const lock = page.getByTestId('app_lock');
  await page.goto('/');
  await signIn(page, 'ben');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Settings', { exact: true }).click();
  await page.getByRole('switch', { name: 'Unlock with fingerprint' }).click();

  await expect(lock).toBeVisible();
  await letIn();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(lock).toHaveCount(0);
  await page.getByRole('button', { name: 'Immediately' }).click();
  const hidden = await page.evaluate(() => window.platformTest?.calls('screen', 'hideInRunningApps'));
  expect(hidden?.at(-1)?.args).toEqual([true]);

  await page.reload();
  await expect(lock).toBeVisible();
  await expect(page.getByText('Unlock the app to go on.')).toBeVisible();
  await letIn();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(lock).toHaveCount(0);

  await test.step('and after a while away', async () => {
    await page.evaluate(() => window.platformTest?.raise('appState', 'background'));
    await page.waitForTimeout(1100); // it counts whole seconds
    await page.evaluate(() => {
      window.platformTest?.answer('biometrics', 'prompt', () => new Promise(() => undefined));
      window.platformTest?.raise('appState', 'active');
    });
    await expect(lock).toBeVisible();
  });
});
