/*
 * Plays videos that sit in frames, as those of outside services do, by reaching into each frame
 * and working its `video` element directly. One test checks that a lesson can be completed only
 * after its video has ended, the other that starting a film stops the one before.
 */
import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test('a member watches a video of an outside service to its end, and completes the lesson', async ({
  page,
}) => {
  await page.goto('/');
  await signIn(page, 'ben');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Courses', { exact: true }).click();
  await page.getByText('Bread from the Harbour Oven').first().click();
  await page.getByRole('button', { name: 'A Jar That Lives', exact: true }).last().click();

  const complete = page.getByRole('button', { name: 'Complete lesson' });
  await expect(complete).toBeDisabled();
  const film = page.frameLocator('iframe[title="Video"]').locator('video');
  await film.evaluate((video: HTMLVideoElement) => {
    // Browsers may refuse to start a video with sound that nobody has clicked on.
    video.muted = true;
    return video.play();
  });
  await film.evaluate((video: HTMLVideoElement) => {
    video.currentTime = video.duration - 0.2;
  });
  // The click waits until the button is enabled, so it goes through only if the end of the video
  // has unlocked it.
  await complete.click();
  await expect(page.getByRole('button', { name: 'Completed', exact: true })).toBeVisible();
});

test('of the films on a page, whatever service they come from, one plays at a time', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Building Blocks', { exact: true }).click();
  for (const caption of ['The ferry’s last trip, on Vimeo', 'Painting a hull, on Wistia'])
    await page.getByText(caption).scrollIntoViewIfNeeded();
  const films = [0, 1, 2].map(at => page.frameLocator('iframe[title="Video"]').nth(at).locator('video'));
  for (const film of films) await expect(film).toBeAttached();
  const playing = () =>
    Promise.all(films.map(film => film.evaluate((video: HTMLVideoElement) => !video.paused)));
  for (const [at, film] of films.entries()) {
    await film.evaluate((video: HTMLVideoElement) => {
      video.muted = true;
      // A film that ends counts as paused; looping keeps that from being mistaken for having been
      // stopped.
      video.loop = true;
      return video.play();
    });
    // For the second film this expects `[false, true, false]`. It polls because stopping the
    // others takes a moment.
    await expect.poll(playing).toEqual([0, 1, 2].map(each => each === at));
  }
  await page.getByText('See the groups', { exact: true }).click();
  // Leaving for another page must silence the last film, too.
  await expect.poll(playing).toEqual([false, false, false]);
});
