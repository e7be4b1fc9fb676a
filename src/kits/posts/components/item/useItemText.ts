/*
 * Gathers the props for drawing a post's text, the same for the app's component and for a
 * customer's. It joins the theme's surroundings with what hangs on the post: width, link handling,
 * and whether the full text is shown.
 */
import { StyleSheet } from 'react-native';

import { useWindow } from '@/config/theme/windowSize';

import { useHtmlSurroundings } from '../html/useHtmlSurroundings';
import { itemWidths } from './itemWidth';
import type { ActivityItemProps } from './types';

/** How the text of a post is drawn, by the app or by a customer's code. */
export function useItemText(props: ActivityItemProps) {
  const { item, depth = 0, isSingle = false, attemptDeepLink, onShouldStartLoadWithRequest } = props;
  // These are spread into the result after the text's own keys, so a key of the same name added
  // there would win.
  const surroundings = useHtmlSurroundings();
  const { global, colors } = surroundings;
  const { lineHeight } = StyleSheet.flatten(global.content);
  // The inner width already leaves out the insets of a discussion box.
  const computedWidth = useWindow(window => itemWidths(depth, item.isDiscussionActivity, window).inner);
  const line = { lineHeight, marginBottom: 9 };
  return {
    item,
    readMoreStyle: item.isDiscussionActivity ? styles.readMoreInBox : undefined,
    showReadMoreFullContent: item.isBlogPost || isSingle,
    computedWidth,
    activityContentStyle: {
      a: { ...line, color: colors.linkColor, textDecorationLine: 'none' as const },
      p: { ...line, color: colors.textColor },
      li: { lineHeight, color: colors.textColor },
    },
    ...surroundings,
    attemptDeepLink,
    onShouldStartLoadWithRequest,
  };
}

const styles = StyleSheet.create({
  readMoreInBox: { padding: 16, paddingTop: 0, marginBottom: 0, width: '100%' },
});
