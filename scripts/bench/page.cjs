/** What the measurements do with a page of the app. */
const feedRow = '[role="article"]';

async function openApp(page, url, selector) {
  const began = Date.now();
  await page.goto(url, { waitUntil: 'commit' });
  await page.waitForSelector(selector);
  return Date.now() - began;
}

async function signIn(page) {
  await page.getByPlaceholder('Username').fill('maya');
  await page.getByPlaceholder('Password').fill('maya-pw');
  const began = Date.now();
  await page.getByTestId('login_button').click();
  await page.waitForSelector(feedRow);
  return Date.now() - began;
}

async function slowDown(page, rate) {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate });
}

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

module.exports = { feedRow, openApp, signIn, slowDown, countBytes };
