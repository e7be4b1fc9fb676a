import { StyleSheet } from 'react-native';

import { isLostBeside } from '@/common/colors';

import type { HtmlElement } from './dom';
import { usualStyles } from './elementTable';
import type { HtmlStyle, HtmlStyles } from './htmlStyle';
import { inlineStyleOf } from './inlineStyles';

const sides = ['Top', 'End', 'Bottom', 'Start'];
const spread = (kind: string, end = '', which = sides) => which.map(side => `${kind}${side}${end}`);

/** Later styles win, however either of them says it: "margin: 0" also takes away an earlier top margin. */
const parts: Readonly<Record<string, readonly string[]>> = {
  borderColor: spread('border', 'Color'),
  borderWidth: spread('border', 'Width'),
  ...Object.fromEntries(
    ['margin', 'padding'].flatMap(kind => [
      [kind, spread(kind)],
      [`${kind}Vertical`, spread(kind, '', ['Top', 'Bottom'])],
      [`${kind}Horizontal`, spread(kind, '', ['Start', 'End'])],
      [`${kind}Left`, [`${kind}Start`]],
      [`${kind}Right`, [`${kind}End`]],
    ]),
  ),
};

export function mergeStyles(...styles: readonly unknown[]): HtmlStyle | undefined {
  const merged: Record<string, unknown> = {};
  for (const style of styles)
    for (const [name, value] of Object.entries(StyleSheet.flatten(style as object) ?? {}))
      if (value !== undefined) for (const each of parts[name] ?? [name]) merged[each] = value;
  return Object.keys(merged).length > 0 ? merged : undefined;
}

function remember<V>(compute: (name: string) => V): (name: string) => V {
  const known = new Map<string, V>();
  return name => {
    if (!known.has(name)) known.set(name, compute(name));
    return known.get(name) as V;
  };
}

export interface StyleSources {
  tagsStyles?: HtmlStyles;
  classesStyles?: HtmlStyles;
  ignoredStyles?: readonly string[]; // in the text's own styles
  textColor?: string; // what letters usually have
  isKnownFont(family: string): boolean;
}

/** Older pages say so in an attribute. Of tables and pictures it means their own place. */
const textAlignOf = ({ name, attribs }: HtmlElement) =>
  /^(?:p|div|h[1-6]|t[dhr])$/.test(name)
    ? /^(?:left|right|center|justify)$/.exec(attribs.align?.toLowerCase() ?? '')?.[0]
    : undefined;
const hasGround = (style: HtmlStyle | undefined) =>
  !/^(?:transparent|rgba\([^)]*,\s*0\s*\))?$/i.test(String(style?.backgroundColor ?? ''));

/** Gives what an element declares: its tag's style, those of its classes, its own. */
export function createStyleSheet(sources: StyleSources) {
  const { tagsStyles, classesStyles, ignoredStyles, textColor, isKnownFont } = sources;
  const ofTag = remember(name => mergeStyles(usualStyles[name], tagsStyles?.[name]));
  const ofClasses = remember(names => mergeStyles(...names.split(/\s+/).map(name => classesStyles?.[name])));
  const ofText = remember(css => {
    const style = { ...inlineStyleOf(css) };
    for (const name of ignoredStyles ?? []) delete style[name as keyof HtmlStyle];
    if (style.fontFamily && !isKnownFont(String(style.fontFamily))) delete style.fontFamily;
    return mergeStyles(style);
  });

  const isOnOwnGround = (element: HtmlElement): boolean =>
    hasGround(ofText(element.attribs.style ?? '')) ||
    (element.parent !== null && isOnOwnGround(element.parent));

  /** Letters pasted from a white page would be lost in a dark app, and the other way round. */
  const ownStyle = (element: HtmlElement) => {
    const style = ofText(element.attribs.style ?? '');
    if (!style?.color || !isLostBeside(String(style.color), textColor) || isOnOwnGround(element))
      return style;
    return { ...style, color: undefined };
  };

  return (element: HtmlElement): HtmlStyle | undefined => {
    const { name, attribs } = element;
    const tag = ofTag(name);
    if (!attribs.class && !attribs.style && !attribs.dir && !attribs.align) return tag;
    const own = attribs.style ? ownStyle(element) : undefined;
    const style = mergeStyles(
      tag,
      (attribs.dir === 'rtl' || attribs.dir === 'ltr') && { writingDirection: attribs.dir },
      attribs.align && { textAlign: textAlignOf(element) },
      attribs.class && ofClasses(attribs.class),
      own,
    );
    if (own?.fontSize !== undefined) delete style?.lineHeight; // it was made for other letters
    return style;
  };
}
