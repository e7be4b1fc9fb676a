import { scriptLiteral } from '@/platform/webView/script';

import { services } from '../services';
import { sendMessageToRN } from './bridge';
import { setTimeoutBlock } from './scripts';

const longPress = 800; // ms
const addressCheck = 500; // ms

const pressedImages = `
(function () {
  var timer;
  var stop = function () { clearTimeout(timer); };
  document.addEventListener('touchstart', function (event) {
    var image = event.target;
    stop();
    if (!image || image.tagName !== 'IMG') return;
    timer = setTimeout(function () {
      ${sendMessageToRN()}
      sendMessageToRN('image:' + image.src);
    }, ${longPress});
  });
  document.addEventListener('touchend', stop);
  document.addEventListener('touchmove', stop);
})();`;

const pullToRefresh = `
window.enablePullToRefresh = function () { sendMessageToRN('action:enable-pull-refresh'); };
window.disablePullToRefresh = function (isForced) {
  sendMessageToRN(isForced === true ? 'action:force-disable-pull-refresh' : 'action:disable-pull-refresh');
};`;

/** The document viewer's button that would open the document in a window of its own. */
const popOutButton = [
  `a[target="_blank"][href*="${services.documentViewer}"]`,
  '.ndfHFb-c4YZDc-Wrql6b',
  'a[aria-label="Pop-out"]',
  'a[aria-label="Open in new window"]',
].join(', ');

const hiddenPopOut = `
(function () {
  var buttons = ${scriptLiteral(popOutButton)};
  var style = document.createElement('style');
  style.appendChild(document.createTextNode(buttons + ' { display: none !important; }'));
  if (document.head) document.head.appendChild(style);
  new MutationObserver(function () {
    document.querySelectorAll(buttons).forEach(function (button) { button.style.display = 'none'; });
  }).observe(document.body || document.documentElement, { childList: true, subtree: true });
})();`;

/** A web view shows no PDF: the page that leads to one stays, and the app opens the document. */
const pdfMonitor = `
(function () {
  var last = '';
  var check = function () {
    var address = window.location.href;
    if (address === last) return;
    last = address;
    var name = address.toLowerCase();
    if (!/\\.pdf$/.test(name) && name.indexOf('.pdf?') < 0) return;
    sendMessageToRN(JSON.stringify({ type: 'pdf_url', url: address }));
    window.history.back();
  };
  ['pushState', 'replaceState'].forEach(function (name) {
    var change = window.history[name];
    window.history[name] = function () {
      var result = change.apply(window.history, arguments);
      check();
      return result;
    };
  });
  window.addEventListener('popstate', check);
  setInterval(check, ${addressCheck});
  check();
})();`;

const singleView = `
window.enableSingleWebViewNavigation = function () {
  sendMessageToRN('action:enable-single-webview-navigation');
};`;

/** Runs in every page of the page screen, behind the sender of messages. */
export const pageScreenJS = [pressedImages, pullToRefresh, hiddenPopOut, pdfMonitor, singleView].join('\n');

interface PageScripts {
  opener?: string; // of whoever opened the page; runs once the title is sent
  theme?: string; // the site's own for the app
}

/** All that the page screen runs in a page after it has loaded. */
export const composePageScript = ({ opener = '', theme = '' }: PageScripts = {}): string =>
  [
    sendMessageToRN(),
    pageScreenJS,
    setTimeoutBlock(`
      document.body.style.height = '';
      var title = document.getElementById('norvel-title');
      sendMessageToRN(title ? title.innerHTML : document.title);
      ${opener}`),
    theme,
  ].join('\n');
