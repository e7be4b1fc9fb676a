/*
 * Draws a quote as a box with a side line and a quotation mark, or hands an embedded post to a web
 * view that is loaded on first use. The side styles are taken off the outer box and drawn anew
 * around the children, on the side where reading begins.
 */
import { lazy, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';

import { Icon } from '@/ui/icons/Icon';

import { isReadBackwards } from '../direction';
import type { HtmlRenderer } from '../renderer';
import { isLightText } from './isLightText';

const TikTokPost = lazy(() => import('./TikTokPost'));

/**
 * Matches border and padding names at the sides, but not margins, so the indent of the quote stays
 * on the outer box.
 */
const atSide = /^(?:border|padding)(?:Start|End)/;
const quoteMark = { fontIconName: 'quote-left', weight: 400 };

/** Quotes, and posts of TikTok, which the site embeds as quotes: `html` is then the text with its script. */
export const blockquoteTagRenderer: HtmlRenderer = ({ element, style, textStyle, options, children }) => {
  const { html, color } = options as { html?: string; color?: string };
  if (element.attribs.class === 'tiktok-embed' && html)
    return (
      <Suspense>
        <TikTokPost html={html} />
      </Suspense>
    );
  // The line stands at the text, not around the quotation mark.
  const box = Object.fromEntries(Object.entries(style).filter(([name]) => !atSide.test(name)));
  const isBackwards = isReadBackwards(element, { style: textStyle });
  const isOnDark = isLightText(textStyle);
  // The caller's colour comes first, then that of a light text, then black.
  const ink = color ?? (isOnDark ? (textStyle.color as string) : '#000000');
  const mark = (
    <Icon icon={quoteMark} tintColor={ink} styles={[styles.mark, isBackwards && styles.markBackwards]} />
  );
  // This id puts the mark above the text instead of below.
  const isMarkFirst = element.attribs.id === 'beforeChild';
  return (
    <View style={box}>
      {isMarkFirst ? mark : null}
      <View
        style={[
          isBackwards ? styles.textBackwards : styles.text,
          { borderColor: isOnDark ? 'rgba(255,255,255,0.3)' : 'rgba(0,0,0,0.3)' },
        ]}
      >
        {children}
      </View>
      {isMarkFirst ? null : mark}
    </View>
  );
};

const styles = StyleSheet.create({
  mark: { width: 30, height: 22, marginStart: -7 },
  markBackwards: { alignSelf: 'flex-end', marginStart: 0, marginEnd: -7 },
  text: { borderStartWidth: 3, paddingStart: 20 },
  textBackwards: { borderEndWidth: 3, paddingEnd: 20 },
});
