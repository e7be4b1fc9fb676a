import { scriptLiteral } from '@/platform/webView/script';

/** What the page's script asks the app for. */
export const tokenQuestion = 'h5p:token';

/** The app's answer, for a page that is the site's own by then. */
export const tokenAnswer = (token: string): string =>
  `if (window.takeMemberToken) window.takeMemberToken(${scriptLiteral(token)}); true;`;

/**
 * Signs the page's own requests to the site in, which keep what the member has answered. They wait for the token,
 * which the script doesn't hold: phones may run it late, and in a page from elsewhere.
 */
export const getInjectedJavaScriptBeforeContentLoaded = (serverUrl: string): string =>
  `(function (site) {
  var home = new URL(site);
  function isHome(address) {
    try {
      var url = new URL(address, document.baseURI);
      return url.host === home.host && (url.protocol === 'https:' || url.protocol === home.protocol);
    } catch (error) {
      return false;
    }
  }
  if (!isHome(document.baseURI)) return;
  var request = XMLHttpRequest.prototype;
  var open = request.open;
  var send = request.send;
  var addresses = new WeakMap();
  var waiting = [];
  var token;
  function ask() {
    if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(${scriptLiteral(tokenQuestion)});
  }
  window.takeMemberToken = function (given) {
    token = given;
    waiting.splice(0).forEach(function (go) { go(); });
  };
  request.open = function (method, address) {
    addresses.set(this, address);
    return open.apply(this, arguments);
  };
  request.send = function () {
    var that = this;
    var body = arguments;
    function go() {
      if (that.readyState !== 1) return; // given up meanwhile
      that.setRequestHeader('accesstoken', token);
      send.apply(that, body);
    }
    if (!isHome(addresses.get(this))) return send.apply(this, body);
    if (token !== undefined) return go();
    waiting.push(go);
    ask();
  };
  ask();
})(${scriptLiteral(serverUrl)}); true;`;

/** Makes the frames of H5P contents as tall as what they hold; they say so themselves. */
export const resizingScript = `<script charset="UTF-8">(function () {
  if (!window.postMessage || !window.addEventListener || window.h5pResizerInitialized) return;
  window.h5pResizerInitialized = true;

  var actions = {
    hello: function (frame, data, reply) {
      frame.style.width = '100%';
      frame.getBoundingClientRect();
      function resized() {
        if (frame.contentWindow) reply('resize');
        else window.removeEventListener('resize', resized);
      }
      window.addEventListener('resize', resized);
      reply('hello');
    },
    prepareResize: function (frame, data, reply) {
      if (frame.clientHeight === data.scrollHeight && data.scrollHeight === data.clientHeight) return;
      frame.style.height = data.clientHeight + 'px';
      reply('resizePrepared');
    },
    resize: function (frame, data) {
      frame.style.height = data.scrollHeight + 'px';
    }
  };

  window.addEventListener('message', function (event) {
    var data = event.data;
    if (!data || data.context !== 'h5p' || !Object.prototype.hasOwnProperty.call(actions, data.action)) return;
    var frame = Array.from(document.getElementsByTagName('iframe')).find(function (one) {
      return one.contentWindow === event.source;
    });
    if (!frame) return;
    var target = event.origin === 'null' ? '*' : event.origin; // a sandboxed frame has no address
    actions[data.action](frame, data, function (action) {
      event.source.postMessage({ action: action, context: 'h5p' }, target);
    });
  });

  document.querySelectorAll('iframe[src*="h5p"]').forEach(function (frame) {
    frame.contentWindow.postMessage({ context: 'h5p', action: 'ready' }, '*');
  });
})();</script>`;

/** After the page has loaded: fits it to the phone, and adds its own resizer or ours. */
export const getInjectedStringStr = (resizerUrl: string | undefined): string =>
  `(function (url, usual) {
  var view = document.createElement('meta');
  view.name = 'viewport';
  view.content = 'width=device-width, initial-scale=1.0, maximum-scale=1.0, user-scalable=0';
  document.head.appendChild(view);
  if (!url) {
    document.head.appendChild(document.createRange().createContextualFragment(usual));
    return;
  }
  var script = document.createElement('script');
  script.charset = 'UTF-8';
  script.src = url;
  document.head.appendChild(script);
})(${scriptLiteral(resizerUrl || null)}, ${scriptLiteral(resizingScript)}); true;`;
