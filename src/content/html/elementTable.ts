import { device } from '@/platform/device';

import type { HtmlStyle } from './htmlStyle';

const words = (text: string): ReadonlySet<string> => new Set(text.split(' '));

/** They stand on lines of their own; all others flow in a line of text unless they hold one of these. */
export const blockTags = words(
  'address article aside blockquote body caption center dd details div dl dt fieldset figcaption figure footer form h1 h2 h3 ' +
    'h4 h5 h6 header hgroup hr html img legend li main nav ol p pre section summary table tbody td tfoot th thead tr ul',
);

/** Nothing is drawn for these unless the caller brings a renderer. */
export const silentTags = words(
  'area audio base button canvas col colgroup embed head iframe input link map math meta noscript object option ' +
    'param script select source style svg template textarea title track video',
);

const code: HtmlStyle = { fontFamily: device.os === 'ios' ? 'Menlo' : 'monospace' };
const italic: HtmlStyle = { fontStyle: 'italic' };
const bold: HtmlStyle = { fontWeight: 'bold' };
const underlined: HtmlStyle = { textDecorationLine: 'underline' };
const struck: HtmlStyle = { textDecorationLine: 'line-through' };
const small: HtmlStyle = { fontSize: '0.83em' };
const list: HtmlStyle = { marginTop: '0.5em', marginBottom: '0.5em' };
const heading = (fontSize: string): HtmlStyle => ({
  ...bold,
  fontSize,
  marginTop: '0.5em',
  marginBottom: '0.4em',
});

/** How elements look before the app's and the site's own styles. */
export const usualStyles: Readonly<Record<string, HtmlStyle>> = {
  a: underlined,
  address: italic,
  b: bold,
  big: { fontSize: '1.2em' },
  blockquote: { marginTop: '0.5em', marginBottom: '0.5em', paddingStart: 12, borderStartWidth: 3 },
  center: { textAlign: 'center' },
  cite: italic,
  code,
  dd: { marginStart: 24 },
  del: struck,
  dfn: italic,
  dt: bold,
  em: italic,
  figcaption: small,
  figure: { marginTop: '0.5em', marginBottom: '0.5em' },
  h1: heading('1.8em'),
  h2: heading('1.5em'),
  h3: heading('1.25em'),
  h4: heading('1.1em'),
  h5: heading('1em'),
  h6: heading('0.9em'),
  i: italic,
  ins: underlined,
  kbd: code,
  // oxlint-disable-next-line app/no-raw-colors -- a marker pen; letters of both kinds can be read on it
  mark: { backgroundColor: 'rgba(255, 220, 80, 0.4)' },
  ol: list,
  p: { marginTop: 0, marginBottom: 0 },
  pre: { ...code, writingDirection: 'ltr', whiteSpace: 'pre', marginTop: '0.5em', marginBottom: '0.5em' },
  s: struck,
  samp: code,
  small,
  strike: struck,
  strong: bold,
  sub: small,
  sup: small,
  th: bold,
  tt: code,
  u: underlined,
  ul: list,
  var: italic,
};
