/*
 * Turns a string of HTML into React nodes. The string is parsed into a tree, which the caller's
 * visitors and filters, the spelling out and the removal of silent tags then change in place, one
 * after the other. Styles are settled next, from the ground up to the caller's base style, and a
 * painter made for this one call draws the children of the document.
 */
import type { ReactNode } from 'react';
import type { StyleProp, TextProps, TextStyle } from 'react-native';

import { BLACK_COLOR } from '@/config/theme/fixedColors';
import { ownSide } from '@/platform/texts';

import type { DomVisitors, HtmlElement, HtmlNode } from './dom';
import { silentTags } from './elementTable';
import { embeddedClasses } from './embeddedClasses';
import { type HtmlStyles, lookOf } from './htmlStyle';
import { createPainter, type PaintSettings } from './painter';
import { parseHtml } from './parseHtml';
import { openSanitiser, usualSanitiser } from './sanitiser';
import { spellOut } from './spellOut';
import { createStyleSheet, mergeStyles } from './styleSheet';
import { drop, visit } from './visit';

/** How callers want their text drawn. */
export interface HtmlOptions {
  tagsStyles?: HtmlStyles; // "rawtext": of what stands outside any element
  classesStyles?: HtmlStyles;
  baseStyle?: StyleProp<TextStyle>;
  ignoredStyles?: readonly string[]; // what the text's own styles may not set, such as "fontFamily"
  allowedAllTags?: boolean;
  domVisitors?: DomVisitors;
  ignoredDomTags?: readonly string[];
  ignoreDomNode?(node: HtmlNode, parent: HtmlElement): boolean | void;
  textProps?: TextProps; // of every run of text
}

/**
 * The three omitted settings are worked out for each call from the options, so callers can't hand
 * them in here.
 */
interface Surroundings extends Omit<PaintSettings, 'declaredStyle' | 'rootSize' | 'textProps'> {
  ground: TextStyle; // under the caller's base style
  contentWidth: number;
  isKnownFont(family: string): boolean;
}

const usualSize = 14;

export function drawHtml(html: string, options: HtmlOptions, around: Surroundings): ReactNode {
  const { tagsStyles, classesStyles, ignoredStyles, textProps } = options;
  const { ground, contentWidth, isKnownFont, ...settings } = around;
  const document = parseHtml(html, options.allowedAllTags ? openSanitiser : usualSanitiser);
  visit(document, {
    visitors: options.domVisitors,
    ignoredTags: options.ignoredDomTags,
    isIgnored: options.ignoreDomNode,
  });
  spellOut(document);
  // Runs after the caller's visitors, which can therefore still read a tag such as "iframe" that
  // has no renderer. A tag with a renderer stays for the painter.
  drop(document, name => silentTags.has(name) && !settings.renderers[name]);

  const rootSize = ground.fontSize ?? usualSize;
  // What is cut off stands in a list, between other texts.
  const style = textProps?.numberOfLines ? ground : { ...ground, ...ownSide };
  const outer = { style, fontSize: rootSize, keepsBlanks: false };
  // Each look builds on the one before: relative sizes in the base style refer to the ground,
  // those of "rawtext" to the base style.
  const look = lookOf(mergeStyles(options.baseStyle), outer, rootSize).text;
  const raw = lookOf(mergeStyles(tagsStyles?.rawtext), look, rootSize).text;
  // React Native also has colours that are no strings, such as the platform's own. Shades are
  // computed from this value, so those give way to black.
  const textColor = typeof look.style.color === 'string' ? look.style.color : BLACK_COLOR;
  // The caller's classes come last and replace an embedded class of the same name as a whole;
  // their properties aren't merged.
  const painter = createPainter({
    ...settings,
    declaredStyle: createStyleSheet({
      tagsStyles,
      classesStyles: { ...embeddedClasses(textColor), ...classesStyles },
      ignoredStyles,
      textColor,
      isKnownFont,
    }),
    rootSize,
    textProps,
  });
  return painter.drawPieces(document.children, { look, width: contentWidth, depth: 0 }, raw);
}
