/** What the measurements do with a page of the app. */
const feedRow = '[role="article"]';

/**
 * In the page: notes when something that the selector finds has been painted, uncovered. A test tool that asks from
 * outside has to wait for the app's quiet moments.
 */
function watchFor({ selector, name }) {
  const isSeen = () => {
    const element = document.querySelector(selector);
    const box = element?.getBoundingClientRect();
    if (!box?.height) return false;
    const top = document.elementFromPoint(box.x + box.width / 2, box.y + Math.min(20, box.height / 2));
    return element.contains(top);
  };
  const look = () => {
    if (!isSeen()) return requestAnimationFrame(look);
    // Comes right after the frame, before anything that waits.
    return scheduler.postTask(() => console.debug(name, performance.now()), { priority: 'user-blocking' });
  };
  requestAnimationFrame(look);
}

/** The page tells by itself: to be asked costs it a tenth of a second. */
async function seenAt(page, name) {
  const message = await page.waitForEvent('console', each => each.text().startsWith(`${name} `));
  return Number(message.text().slice(name.length));
}

async function openApp(page, url, selector) {
  await page.addInitScript(watchFor, { selector, name: 'opened' });
  const opened = seenAt(page, 'opened');
  await page.goto(url, { waitUntil: 'commit' });
  return opened;
}

async function signIn(page) {
  await page.getByPlaceholder('Username').fill('maya');
  await page.getByPlaceholder('Password').fill('maya-pw');
  await page.evaluate(watchFor, { selector: feedRow, name: 'signed in' });
  const signedIn = seenAt(page, 'signed in');
  const began = await page.getByTestId('login_button').evaluate(button => {
    button.click();
    return performance.now();
  });
  return (await signedIn) - began;
}

async function slowDown(page, rate) {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate });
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

/** Bytes as they came over the line, headers included. */
async function countBytes(page) {
  let bytes = 0;
  const session = await page.context().newCDPSession(page);
  session.on('Network.loadingFinished', ({ encodedDataLength }) => {
    bytes += encodedDataLength;
  });
  await session.send('Network.enable');
  return () => bytes;
}

module.exports = { feedRow, openApp, signIn, slowDown, countBytes, pressAndSee, switchTo };
