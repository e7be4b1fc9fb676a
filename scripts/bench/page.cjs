/** What the measurements do with a page of the app. */
const feedRow = '[role="article"]';

async function signIn(page) {
  await page.getByPlaceholder('Username').fill('maya');
  await page.getByPlaceholder('Password').fill('maya-pw');
  await page.getByTestId('login_button').click();
  await page.locator(feedRow).first().waitFor();
}

/** Milliseconds from a press until the words are painted somewhere. */
const pressAndSee = (button, wanted) =>
  button.evaluate(
    (element, words) =>
      new Promise(resolve => {
        const began = performance.now();
        const look = () => {
          const seen = [...document.querySelectorAll('[dir=auto]')].find(
            each =>
              each.childElementCount === 0 && each.textContent.includes(words) && each.checkVisibility(),
          );
          if (seen) resolve(performance.now() - began);
          else requestAnimationFrame(look);
        };
        element.click();
        requestAnimationFrame(look);
      }),
    wanted,
  );

/** In the page: milliseconds from a press on a tab until its screen has been painted. */
const switchTo = tab =>
  new Promise(resolve => {
    const began = performance.now();
    const look = () => {
      if (tab.getAttribute('aria-selected') !== 'true') return requestAnimationFrame(look);
      return requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - began)));
    };
    tab.click();
    look();
  });

module.exports = { feedRow, signIn, pressAndSee, switchTo };
