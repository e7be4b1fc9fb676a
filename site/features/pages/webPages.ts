/*
 * Builds small web pages, keyed by name, that each try one behaviour of a web view: sending forms,
 * following links, uploading, redirects, frames, storage and calls into the app. Each entry takes
 * the request and returns either a page or a whole answer with status and headers. Most go through
 * sitePage, and some hand it a script as text, which runs in the browser and not here. Such a
 * script finds its elements by id, so the ids in the body and in the script must stay the same.
 */
import { gonePage, sitePage } from '../../core/pages';
import { textOf } from '../../core/texts';
import type { Answer, Ask } from '../../core/types';

/**
 * A redirect needs the whole answer, since a plain string could carry no status or location. The
 * browser goes on to the location, so the body stays empty.
 */
const moved = (to: string): Answer => ({
  status: 302,
  headers: { 'content-type': 'text/html; charset=utf-8', location: to },
  body: '',
});

/** Reads what a page must never get at, and shows it. */
const readStorage = `
  const found = [];
  for (const name of ['localStorage', 'sessionStorage', 'indexedDB', 'parent'])
    try { const it = name === 'parent' ? parent.document : window[name]; found.push(name + ': ' + (it.length ?? 'open')); }
    catch { found.push(name + ': nothing'); }
  document.getElementById('found').textContent = found.join(', ');`;

/**
 * The app's functions are looked up on window at the click, not at load, so they may be put there
 * late. Where one is missing, as in an ordinary browser, the click does nothing instead of
 * throwing.
 */
const callApp = `
  const call = (name, ...args) => { const it = window[name]; if (typeof it === 'function') it(...args); };
  document.getElementById('send').onclick = () => call('sendMessageToRN', JSON.stringify({ type: 'greeting', text: 'Ahoy' }));
  document.getElementById('on').onclick = () => call('enablePullToRefresh');
  document.getElementById('off').onclick = () => call('disablePullToRefresh', true);
  document.getElementById('single').onclick = () => call('enableSingleWebViewNavigation');`;

/** Asks the site who is there, as contents do that keep what a member has answered. */
const greetMember = `
  const ask = new XMLHttpRequest();
  ask.open('GET', '/wp-json/fenwix/v1/members/me');
  ask.onload = () => {
    const { name } = JSON.parse(ask.responseText);
    document.getElementById('who').textContent = name ? 'Your answers are kept, ' + name + '.' : 'Sign in to keep your answers.';
  };
  ask.send();`;

/** Content in a frame tells the page around it how tall it is. */
const tellHeight = `
  const tell = action => parent.postMessage({ context: 'h5p', action, scrollHeight: document.body.scrollHeight, clientHeight: document.body.scrollHeight }, '*');
  addEventListener('message', ({ data }) => {
    if (data.action === 'ready') tell('hello');
    else if (data.action === 'hello' || data.action === 'resize') tell('prepareResize');
    else if (data.action === 'resizePrepared') tell('resize');
  });`;

/**
 * Question and answer go in as markup, so a literal < or & has to be written as an entity. The
 * details element folds and unfolds without a script.
 */
const unfolding = (questions: Readonly<Record<string, string>>) =>
  Object.entries(questions)
    .map(([question, answer]) => `<details><summary>${question}</summary><p>${answer}</p></details>`)
    .join('');

/** Pages that each prove one thing about the app's web views. */
export const webPages: Record<string, (ask: Ask) => string | Answer> = {
  // The form names no method, so the browser sends it by GET and the name comes back in the query
  // of this same page. An empty name is falsy and brings no thanks.
  form: ask =>
    sitePage(
      ask,
      'A form',
      '<form action="/web/form"><label>Your name<input name="name"></label><label>What for<textarea name="what"></textarea></label><button>Send</button></form>' +
        (ask.query.name ? '<p id="thanks">Thank you!</p>' : ''),
    ),
  links: ask => {
    const { url, outsideUrl } = ask.site;
    // The keys become the visible link texts. The last link would set the title to 'taken' if it
    // ran, so the title tells whether a view followed it.
    const links = {
      'same site': `href="${url}/groups/harbour/"`,
      'other site': `href="${outsideUrl}/page/tides"`,
      'new window': `href="${outsideUrl}/page/plain" target="_blank"`,
      mail: 'href="mailto:office@harbour.example"',
      phone: 'href="tel:+4912345678"',
      refused: `href="javascript:document.title='taken'"`,
    };
    const shown = Object.entries(links).map(([name, link]) => `<p><a ${link}>${name}</a></p>`);
    return sitePage(ask, 'Links', shown.join(''));
  },
  // Sixty paragraphs, with keys from 'long 0' to 'long 59', so that each asks textOf for a text
  // under its own key.
  long: ask =>
    sitePage(
      ask,
      'A long page',
      Array.from({ length: 60 }, (_, part) => `<p>${textOf(`long ${part}`, 60)}</p>`).join(''),
    ),
  messages: ask =>
    sitePage(
      ask,
      'Messages to the app',
      '<button id="send">Send a message</button><button id="on">Allow pulling</button><button id="off">Forbid pulling</button><button id="single">Stay in one view</button>',
      { script: callApp },
    ),
  upload: ask => sitePage(ask, 'Upload', '<form><label>A file<input type="file" name="file"></label></form>'),
  // The empty paragraph must be in the body, because the script writes its greeting there once the
  // members request has loaded.
  h5p: ask =>
    sitePage(
      ask,
      'Which knot holds?',
      unfolding({
        'A boat at a ring': 'The bowline: it never slips, and opens again.',
        'Two ropes of one kind': 'The reef knot, when nobody’s life hangs on it.',
        'A rope around a post': 'The clove hitch, with a second turn in wind.',
      }) + '<p id="who"></p>',
      { script: greetMember },
    ),
  'h5p-frame': ask =>
    sitePage(
      ask,
      'True or false?',
      unfolding({
        'High water comes every twelve hours': 'False: it takes some 25 minutes more.',
        'The lighthouse is older than the church': 'True, by forty years.',
      }),
      { script: tellHeight },
    ),
  // Two hops: the first request has no again and is sent to /web/moved?again=1, and the second is
  // sent on to /about/. The call reaches the function above, not this entry of the same name.
  moved: ({ query }) => moved(query.again ? '/about/' : '/web/moved?again=1'),
  gone: gonePage,
  frame: ask =>
    sitePage(
      ask,
      'A foreign frame',
      `<iframe title="Elsewhere" width="100%" height="300" src="${ask.site.outsideUrl}/page/plain"></iframe>`,
    ),
  'app-storage': ask =>
    sitePage(ask, 'What this page can reach', '<p id="found"></p>', { script: readStorage }),
};
