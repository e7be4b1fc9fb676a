import { scriptLiteral } from '@/platform/webView/script';

// Pages for what only a browser engine draws. They are put together as text and shown in a web view.

/** Content type and size of the page. A capped zoom keeps the page as wide as the screen. */
export const getDefaultHtmlMetaTags = (isZoomCapped = true): string[] => [
  '<meta http-equiv="content-type" content="text/html; charset=utf-8">',
  `<meta name="viewport" content="width=device-width, initial-scale=1 ${isZoomCapped ? 'maximum-scale=1.0' : ''}">`,
];

const styleElement = (css: string) => `<style type="text/css">${css}</style>`;

const page = (head: readonly string[], body: string) =>
  `<!DOCTYPE html><html><head>${head.join('')}</head><body>${body}</body></html>`;

const content = (html: string) => `<div class="content">${html}</div>`;
const contentCss = '.content { width: 100%; overflow: hidden; padding-bottom: 4px; }';
const mediaCss = '.wp-video, video { max-width: 100% !important; height: auto; }';
const lastChildCss = '.content > :last-child { margin-bottom: 0 !important; }';

export const wrapHtml =
  (css = '', isZoomCapped = true, head = '') =>
  (html: string): string =>
    page(
      [
        '<title>WebView</title>',
        ...getDefaultHtmlMetaTags(isZoomCapped),
        head,
        styleElement(css + contentCss + mediaCss + lastChildCss),
      ],
      content(html),
    );

/** A quiz question, before a customer's code has seen it. */
export const questionPage = (html: string, css = '', isZoomCapped = true): string =>
  page(
    ['<title>Topic Content</title>', ...getDefaultHtmlMetaTags(isZoomCapped), styleElement(css + contentCss)],
    content(html),
  );

/** For a page that exists already. For customers' code. */
export const wrapHtmlWeb = (css: string, html: string): string =>
  styleElement(
    `.content { width: 100%; overflow: hidden; } .content :last-child { margin-bottom: 0; }${css}`,
  ) + content(html);

/** `head`: elements behind the style sheets. */
export const buildHtml = (
  html: string,
  css: readonly string[] = [],
  head: readonly string[] = getDefaultHtmlMetaTags(),
): string => page([...css.map(styleElement), ...head], html);

let font = { data: '', extension: '', format: '', css: '' };

/** The whole page in one font, which travels along. The last one is kept: it is a long text. For customers' code. */
export function getFontCss(data: string, extension = 'ttf', format = 'truetype'): string {
  if (font.data !== data || font.extension !== extension || font.format !== format) {
    const source = `url("data:font/${extension};charset=utf-8;base64,${data}") format("${format}")`;
    const face = `font-family: "Default"; src: ${source}; font-style: normal; font-weight: 400;`;
    font = { data, extension, format, css: `@font-face { ${face} } body { font-family: "Default"; }` };
  }
  return font.css;
}

/** A script that adds style sheets to a loaded page. For customers' code. */
export const injectCss = (...css: readonly string[]): string =>
  `;(function (css) {
  var style = document.createElement('style');
  style.type = 'text/css';
  style.appendChild(document.createTextNode(css));
  document.head.appendChild(style);
})(${scriptLiteral(css.map(text => `\n${text}`).join(''))});`;
