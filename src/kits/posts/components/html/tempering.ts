/*
 * Restyles single elements of a post's parsed markup in place and returns nothing. The style an
 * element gets hangs on its tag and on the class of its parent, with colour and font sizes taken
 * from the theme that is passed in.
 */
import { StyleSheet, type TextStyle } from 'react-native';

import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import type { HtmlElement } from '@/content/html/dom';
import { iframeDomTempering, videoHeight } from '@/content/html/domTempering';

interface Look {
  width: number;
  colors: Pick<ThemeColors, 'textColor'>;
  global: Pick<GlobalStyles, 'regularText' | 'itemMeta'>;
}

/**
 * Theme styles may be nested arrays, so they are flattened before the size is read; a style
 * without a size counts as 15.
 */
const sizeOf = (style: unknown) => (StyleSheet.flatten(style) as TextStyle).fontSize ?? 15;

/** The site's own markup in posts comes without a look: its style sheet isn't here. Classes count as a whole. */
export function temperActivity(element: HtmlElement, { width, colors, global }: Look) {
  const { name, attribs, parent } = element;
  if (name === 'iframe') iframeDomTempering(element, width, videoHeight(width));
  // The assignments below replace the whole style attribute, so without this return a hidden
  // element could become visible.
  if (/display: ?none/.test(attribs.style ?? '')) return;

  const around = parent?.attribs.class;
  const color = `color: ${colors.textColor};`;
  const meta = `${color} font-size: ${sizeOf(global.itemMeta)}px;`;
  if (name === 'img' && parent?.parent?.attribs.class === 'activity-link-preview-image')
    attribs.style = 'border-radius:0; margin-top:0; margin-bottom:0;';
  else if (name === 'a' && around === 'activity-discussion-title-wrap')
    attribs.style = `${color} font-weight: bold; font-size: ${sizeOf(global.regularText)}px;`;
  else if (name === 'p' && around === 'fx-content-inr-wrap') attribs.style = meta;
  else if (around === 'fx-content-wrp')
    attribs.style = name === 'p' && !attribs.class ? `${meta} margin-top: 16px;` : meta;
}
