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

  for (const [name, passed] of [
    ['after a while away', 2000],
    ['when the clock was set back meanwhile', -3_600_000],
  ] as const)
    await test.step(`and ${name}`, async () => {
      await page.waitForTimeout(1000); // the phone's own prompt sends the app away, too
      await page.evaluate(passed => {
        const { now } = Date;
        window.platformTest?.answer('biometrics', 'prompt', { success: false, error: 'user_cancel' });
        window.platformTest?.raise('appState', 'background');
        Date.now = () => now() + passed;
        window.platformTest?.raise('appState', 'active');
      }, passed);
      await expect(lock).toBeVisible();
      await letIn();
      await page.getByRole('button', { name: 'Try again' }).click();
      await expect(lock).toHaveCount(0);
    });
});
