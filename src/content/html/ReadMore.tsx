/*
 * Decides whether a text is short enough to show whole, and otherwise shows a preview with a way
 * to the rest. Words and pictures are counted apart, and both counts must be low for the whole
 * text. The preview is cut from a sanitised tree that is written back to HTML, while the full
 * content goes to the caller's drawing function as it came. Two states steer the drawing: one
 * holds it back for a frame, the other tells whether the text is unfolded in place.
 */
import { type ComponentType, type ReactNode, useEffect, useMemo, useState } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { truncateHtml } from '@/common/html';
import { decodeHtmlEntities, stripHTMLTags, type Translate } from '@/common/text';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { motion } from '@/platform/motion';
import { ActionSheetButtonWrapper } from '@/ui/actions/ActionSheetButtonWrapper';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';

import type { HtmlNode } from './dom';
import { parseHtml } from './parseHtml';
import { inlineSize } from './pictures';
import { previewSanitiser } from './sanitiser';
import { visit } from './visit';
import { writeHtml } from './writeHtml';

interface WrapperProps {
  style?: StyleProp<ViewStyle>;
  onPress?(): void;
  children?: ReactNode;
}

export interface ReadMoreProps {
  content: string;
  children(html: string, isInSheet?: boolean): ReactNode;
  size: number; // characters of the preview
  renderFullContent?: boolean;
  showModalOnMore?: boolean; // the whole text opens in a sheet
  showMoreButton?: boolean;
  skipLoading?: boolean;
  shouldShowLoadingIndicator?: boolean;
  WrapperComponent?: ComponentType<WrapperProps>;
  onPress?(): void;
  containerStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<TextStyle>;
  t: Translate;
  global: GlobalStyles;
  colors: ThemeColors;
}

const excerpt = 'activity-link-preview-excerpt';

/** A text with a link's preview is judged up to the end of what the preview says. */
function limitOf(content: string, size: number): number {
  // The size gives way once a preview is found: if its excerpt's closing tag begins at 200, the
  // limit is 206, whatever the caller asked for.
  const start = content.indexOf(excerpt);
  const end = start < 0 ? -1 : content.indexOf('</div>', start);
  return end < 0 ? size : end + '</div>'.length;
}

function hasFewWords(content: string, size: number): boolean {
  const limit = limitOf(content, size);
  // Taking tags off is spared when the markup itself fits. The limit is exclusive: with 100,
  // markup of 99 characters has few words and markup of 100 does not.
  if (content.length <= limit) return content.length < limit;
  return decodeHtmlEntities(stripHTMLTags(content)).length < limit; // counted as the preview counts: "&#8217;" is one
}

const isPictureApart = (node: HtmlNode) =>
  node.type === 'tag' && node.name === 'img' && !inlineSize(node, undefined, 0);

const mostPictures = 4; // of a text that is shown whole

function withPictures(content: string, most: number) {
  const document = parseHtml(content, previewSanitiser);
  let count = 0;
  // Counting goes on after the limit, so the count tells how many there were and not how many were
  // kept: with a limit of 4, the fifth is left out and the count is 5.
  visit(document, { isIgnored: node => isPictureApart(node) && ++count > most });
  return { document, count };
}

/**
 * Four "<img" split a text into five pieces, which settles it without parsing. With more, the text
 * is parsed, because icons in a line don't count; the split stops at six pieces.
 */
const hasFewPictures = (content: string) =>
  content.split('<img', mostPictures + 2).length <= mostPictures + 1 ||
  withPictures(content, mostPictures).count <= mostPictures;

/** The beginning of a text: its words and the icons among them, without frames. Pictures show where words are few. */
export function previewOf(content: string, size: number): string {
  // A text with few words gets here when it has too many pictures, and keeps the first four. One
  // with many words keeps none of those that stand apart.
  const { document } = withPictures(content, hasFewWords(content, size) ? mostPictures : 0);
  return truncateHtml(writeHtml(document.children), size);
}

/** Shows the beginning of a long text and lets people read on. The caller draws the HTML. */
export function ReadMore(props: ReadMoreProps) {
  const { content, children, size, renderFullContent, showModalOnMore, showMoreButton = true } = props;
  const { skipLoading = false, shouldShowLoadingIndicator = true, WrapperComponent = View } = props;
  const { onPress, containerStyle, style, t, global, colors } = props;
  const [isLoading, setLoading] = useState(!skipLoading);
  const [isExpanded, setExpanded] = useState(false);
  // Lists show their rows first, and then the texts in them.
  useEffect(() => {
    // The cancelling keeps a row that is gone before the next frame from setting its state.
    const frame = requestAnimationFrame(() => setLoading(false));
    return () => cancelAnimationFrame(frame);
  }, []);

  const isWhole = useMemo(
    () => renderFullContent || (hasFewWords(content, size) && hasFewPictures(content)),
    [renderFullContent, content, size],
  );
  // A whole text is its own preview, which spares parsing and writing it again.
  const preview = useMemo(() => (isWhole ? content : previewOf(content, size)), [content, size, isWhole]);
  // This return has to stay below the hooks, which must run in the same order at every drawing.
  if (!content && !renderFullContent) return null;

  const draw = (html: string) => {
    if (!isLoading) return children(html);
    return shouldShowLoadingIndicator ? <AppActivityIndicator colors={colors} /> : null;
  };
  const pressable = onPress && { onPress };
  if (renderFullContent)
    return (
      <WrapperComponent style={containerStyle} {...pressable}>
        {draw(content)}
      </WrapperComponent>
    );
  // No wrapper here: containerStyle and onPress have no effect on a text that is whole by its own
  // length.
  if (isWhole) return draw(content);

  const toggle = () => {
    // Has to come before the state changes, as it is the layout caused by that change that moves.
    motion.animateNextLayout();
    setExpanded(!isExpanded);
  };
  const label = (text: string) => <Text style={[global.readMore, style]}>{text}</Text>;
  // With a sheet, the text in place stays a preview, since nothing else unfolds it, and
  // showMoreButton isn't asked. The sheet calls children directly with the full content, past the
  // loading state.
  return (
    <WrapperComponent style={containerStyle} {...pressable}>
      {draw(isExpanded ? content : preview)}
      {showModalOnMore ? (
        <ActionSheetButtonWrapper
          object={{}}
          actionButtons={[]}
          touchableStyle={styles.sheetButton}
          renderInnerContent={() => children(content, true)}
        >
          {label(t('common:readMore'))}
        </ActionSheetButtonWrapper>
      ) : showMoreButton ? (
        <AppTouchableOpacity onPress={toggle} aria-expanded={isExpanded} style={styles.toggle}>
          {label(t(isExpanded ? 'common:readLess' : 'common:readMore'))}
        </AppTouchableOpacity>
      ) : null}
    </WrapperComponent>
  );
}

/**
 * The toggle's padding extends the area to press upwards over the end of the text, and the equal
 * negative margin keeps the label where it was.
 */
const styles = StyleSheet.create({
  sheetButton: { minWidth: 100, alignSelf: 'flex-start', zIndex: 10 },
  toggle: { alignSelf: 'flex-start', paddingTop: 18, marginTop: -18 }, // 44 points to press
});
