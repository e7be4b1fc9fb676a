/*
 * Runs the page screen with faked network answers and drives it by posting the messages that a
 * page in its iframe would send. The helper `open` renders one screen and returns functions that
 * read the frames or speak for the newest one. The first test follows a chain of pages forward and
 * back again; the second watches what a customer's request rule is told.
 */
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { initLanguage } from '@/config/languages/i18n';
import { register } from '@/content/register';
import { getExternalCodeSetup } from '@/hooks/registry';
import { register as registerLinks } from '@/navigation/links/register';
import { platformTest } from '@/platform/testing/observe';
import { createSimpleStore } from '@/store/configureStore';
import { noNavigation } from '@/testing/navigation';
import { renderInApp } from '@/testing/renderInApp';

import { PageScreen } from './PageScreen';

register();
registerLinks();

const site = 'https://club.example';

beforeAll(() => initLanguage());
// The reset comes first, so an answer that one test has changed does not reach the next. The fixed
// uuid 'mark' is the value that `tell` puts in its messages.
beforeEach(() => {
  platformTest.reset();
  platformTest.answer('random', 'uuid', 'mark');
  // The body repeats the requested address, which is how `shown` can tell the page in a frame. An
  // address with .docx is answered with a Word type instead of HTML.
  platformTest.answer('http', 'send', ({ url }) =>
    Promise.resolve({
      status: 200,
      url,
      headers: { 'content-type': url.includes('.docx') ? 'application/msword' : 'text/html' },
      data: `<p>${url}</p>`,
    }),
  );
});

function open(path: string) {
  // Stands for leaving the whole screen, so a test can tell that apart from a step back within the
  // page.
  const goingBack = jest.fn(() => undefined);
  const navigation = { ...noNavigation, goBack: goingBack, canGoBack: () => true };
  const { config, auth } = createSimpleStore({}).getState();
  const state = { config: { ...config, server_url: site }, auth: { ...auth, token: 'secret' } };
  renderInApp(
    <NavigationContainer>
      <PageScreen navigation={navigation} route={{ name: 'PageScreen', params: { url: site + path } }} />
    </NavigationContainer>,
    state,
  );
  const frames = () => screen.queryAllByTitle<HTMLIFrameElement>('Page');
  const shown = () => frames().map(({ srcdoc }) => /<p>https:..club.example(.*)\?mobile/.exec(srcdoc)?.[1]);
  // The message names the last frame as its source, so with two frames open it speaks for the
  // later one. Wrapping it in act lets React finish its updates before the test goes on.
  const tell = (message: object) =>
    act(async () => {
      const data = { mark: 'mark', ...message };
      window.dispatchEvent(new MessageEvent('message', { source: frames().at(-1)?.contentWindow, data }));
    });
  const send = (data: string) => tell({ kind: 'message', data });
  const press = (path: string) => send(JSON.stringify({ shell: 'link', url: site + path, target: '' }));
  return { goingBack, frames, shown, tell, send, press };
}

test('links of a page in one view lead on from wherever it has got to, and the way back is its own', async () => {
  const { goingBack, frames, shown, tell, send, press } = open('/shop');
  let now = Date.now();
  jest.spyOn(Date, 'now').mockImplementation(() => now);
  const goBack = () => {
    // The mocked clock moves on by a second before each press, so code that reads Date.now sees
    // two presses of Back as 1000 ms apart.
    now += 1000;
    fireEvent.click(screen.getAllByRole('button', { name: 'Back' }).at(-1)!);
  };

  await waitFor(() => expect(shown()).toEqual(['/shop']));
  // Sent before any link is followed. From here the expected lists have one entry each, as the new
  // page takes the old one's place in the same view.
  await send('action:enable-single-webview-navigation');
  await tell({ kind: 'go', how: 'formsubmit', url: `${site}/basket?mobile` });
  await waitFor(() => expect(shown()).toEqual(['/basket']));
  await press('/shop');
  await waitFor(() => expect(shown()).toEqual(['/shop']));
  await press('/help');
  await waitFor(() => expect(shown()).toEqual(['/help']));

  // Cancelling the prompt for the document must leave /help where it was.
  await press('/plan.docx');
  fireEvent.click(await screen.findByRole('button', { name: 'Cancel' }));
  await waitFor(() => expect(shown()).toEqual(['/help']));

  // The PDF opens as a second frame. The first Back removes it and shows /help again, the second
  // goes to /shop within the view, and the screen's own goBack stays uncalled.
  await send(JSON.stringify({ type: 'pdf_url', url: `${site}/rules.pdf` }));
  await waitFor(() => expect(frames()).toHaveLength(2));
  goBack();
  await waitFor(() => expect(shown()).toEqual(['/help']));
  goBack();
  await waitFor(() => expect(shown()).toEqual(['/shop']));
  expect(goingBack).not.toHaveBeenCalled();
});

test("a customer's rule for requests knows the page's own loading from a press", async () => {
  const asked: boolean[] = [];
  const hooks = getExternalCodeSetup().pageScreenHooksApi;
  // The rule notes what it is told and returns true, so it turns no request away.
  hooks.setOnShouldStartLoadWithRequest(({ isLoading }) => {
    asked.push(isLoading);
    return true;
  });
  const { shown, tell } = open('/shop');
  await waitFor(() => expect(shown()).toEqual(['/shop']));
  const go = () => tell({ kind: 'go', how: 'formsubmit', url: `${site}/basket` });
  // This promise never settles, so the first `go` is still loading when the second arrives. That
  // is why the flags are false and then true; the opening of /shop adds no entry.
  platformTest.answer('http', 'send', () => new Promise(() => undefined)); // a slow site
  await go();
  await go();
  // The hooks object is shared, so the rule is taken off before the expectation, which could end
  // the test early.
  hooks.shouldStartLoadWithRequest = null;
  expect(asked).toEqual([false, true]);
});
