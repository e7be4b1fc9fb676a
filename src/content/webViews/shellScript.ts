import { scriptLiteral } from '@/platform/webView/script';

import { watchHeight } from './pageHeight';

export interface LinkReport {
  url: string;
  target: string;
  isHandled: boolean; // by a script of the page
  isInFrame: boolean;
}

/** What the app's own script in a page tells the view around it. */
export type ShellReport = { shell: 'height'; height: number } | ({ shell: 'link' } & LinkReport);

interface ShellSettings {
  css: string;
  height: string; // of the page's body, as style sheets write it
  width: string;
  scrolls?: boolean; // by itself, in a view that doesn't follow its height
}

export const isShellReport = (message: string): boolean => message.startsWith('{"shell":');

const asText = (value: unknown) => (typeof value === 'string' ? value : '');

/** Nothing for one that says nothing: any script of the page can send what looks like a report. */
export function readShellReport(message: string): ShellReport | undefined {
  try {
    const report = Object(JSON.parse(message)) as Record<string, unknown>;
    const height = Number(report.height);
    if (report.shell === 'height')
      return height > 0 && height < Infinity ? { shell: 'height', height } : undefined;
    const url = asText(report.url) || asText(report.href);
    if (report.shell !== 'link' || !url) return undefined;
    return {
      shell: 'link',
      url,
      target: asText(report.target),
      isHandled: report.isHandled === true,
      isInFrame: report.isInFrame === true,
    };
  } catch {
    return undefined;
  }
}

/** A page that keeps its margins would else be wider than the screen. */
const besideMargins = 'width: -webkit-fill-available !important;';

/**
 * Fits a page into the app: as wide as the view, without zoom. Reports its height and every pressed link. Links
 * to a place in the page, and from one page of an article to the next, stay with the page.
 */
export const shellScript = ({ css, height, width, scrolls }: ShellSettings): string => `
(function () {
  var tell = function (report) { window.ReactNativeWebView.postMessage(JSON.stringify(report)); };

  var viewport = document.querySelector('meta[name="viewport"]') || document.createElement('meta');
  viewport.name = 'viewport';
  viewport.content = 'width=device-width, initial-scale=1, maximum-scale=1';
  var style = document.createElement('style');
  style.appendChild(document.createTextNode(${scriptLiteral(
    `body { height: ${height} !important; width: ${width} !important; ${width === '100%' ? besideMargins : ''} } ${css}`,
  )}));
  var head = document.head || document.documentElement;
  head.appendChild(viewport);
  head.appendChild(style);

  var listen = function (page, isInFrame) {
    var hear = function (event) {
      var link = event.target && event.target.closest && event.target.closest('a[href]');
      if (!link) return;
      var href = link.getAttribute('href');
      var isPlace = href.charAt(0) === '#' || (link.hash && link.href.split('#')[0] === page.baseURI.split('#')[0]);
      var target = link.getAttribute('target') || '';
      if (isPlace || (target !== '_blank' && link.classList.contains('post-page-numbers'))) return;
      var isHandled = event.defaultPrevented;
      event.preventDefault();
      tell({
        shell: 'link', url: link.href, href: href, target: target,
        isHandled: isHandled, isInFrame: isInFrame
      });
    };
    // With each press ours goes behind the page's own handlers, which may have come later.
    page.addEventListener('click', function () {
      page.removeEventListener('click', hear);
      page.addEventListener('click', hear);
    }, true);
  };
  listen(document, false);
  var listenInFrame = function (frame) {
    try {
      if (frame.contentDocument) listen(frame.contentDocument, true);
    } catch (error) { /* a page of another site */ }
  };
  document.querySelectorAll('iframe').forEach(function (frame) {
    listenInFrame(frame);
    frame.addEventListener('load', function () { listenInFrame(frame); });
  });
})();
${watchHeight("function (height) { window.ReactNativeWebView.postMessage(JSON.stringify({ shell: 'height', height: height })); }", !scrolls)}
true;`;
