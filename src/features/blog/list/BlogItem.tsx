/*
 * Draws one post as a row with picture, title, author, date, comment count and bookmark button. A
 * press on the row opens the post; the button lies beside that touchable area, so its press is
 * handled separately. In the list of saved items, the button first shrinks the row and reports the
 * change only when the animation has finished. Elsewhere it reports at once and the row stays.
 */
import { useState } from 'react';
import { StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { AccessAuthWrapper } from '@/frame/access/AccessAuthWrapper';
import { BookmarkButton } from '@/kits/blog/BookmarkButton';
import type { ScreenNavigation } from '@/navigation/types';
import {
  Animated,
  interpolate,
  scheduleOnRN,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from '@/platform/animation';
import { type BlogViewModel, smallestCovering } from '@/store/viewModels/articles';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';
import { RowLine } from '@/ui/lists/RowLine';
import { ShortText } from '@/ui/ShortText';

import { rowGap, rowMargin, rowStyles } from './rowStyles';

/**
 * The list supplies onClick with each item, so the row needs no knowledge of where a press leads.
 */
export type BlogListItem = BlogViewModel & { onClick(): void };

interface Props {
  item: BlogListItem;
  global: GlobalStyles;
  colors: ThemeColors;
  allowBookmark: boolean;
  bookmarkActions(item: BlogViewModel): void;
  isSavedItems?: boolean;
  navigation: ScreenNavigation;
}

const removal = { duration: 500 };
/**
 * The line starts 15 points too far left and the date is pushed back by the same 15, so it sits at
 * the edge. When the comment count wraps onto a line of its own, nothing pushes it back, and its
 * dot falls into the part that the overflow hides.
 */
const dotRoom = 15; // points; before the first fact of a line, the dot is cut off

/** Gives way to its neighbours before it is gone. */
function useRemoval(height: number, onRemoved: () => void) {
  const [isRemoving, setRemoving] = useState(false);
  // Runs from 1 for the full row to 0 for none. Halfway, at 0.5, a row of 100 points is 50 high,
  // half transparent and scaled to 0.8.
  const rest = useSharedValue(1);
  const style = useAnimatedStyle(() => ({
    opacity: rest.value,
    height: rest.value * height,
    transform: [{ scaleY: interpolate(rest.value, [0, 1], [0.6, 1]) }],
  }));
  const remove = () => {
    setRemoving(true);
    rest.set(
      withTiming(0, removal, isFinished => {
        // The callback runs on the UI thread, so onRemoved has to be scheduled back to the
        // JavaScript thread. An interrupted animation reports false and then nothing is removed.
        if (isFinished) scheduleOnRN(onRemoved);
      }),
    );
  };
  // At rest there is no style at all, so the row keeps its natural height; the fixed one applies
  // only during removal.
  return { remove, style: isRemoving ? [styles.removing, style] : undefined };
}

/**
 * A featured image is either an object with a uri or an icon, which is drawn in the same frame.
 */
function Picture({ item, global, colors }: Pick<Props, 'item' | 'global' | 'colors'>) {
  const { featuredImage } = item;
  const look = global.blogItemImageStyle;
  if ('uri' in featuredImage) {
    // The theme style has to be flattened to read its width and height, which decide the image
    // size to request.
    const place = StyleSheet.flatten<ViewStyle>(look);
    const uri = smallestCovering(item, { width: Number(place.width), height: Number(place.height) });
    return (
      <View style={look}>
        <AppImage
          source={{ uri }}
          resizeMode="cover"
          waitingColor={colors.softGround}
          style={styles.picture}
        />
      </View>
    );
  }
  return (
    <View style={[look, styles.icon, { backgroundColor: colors.bodyBg }]}>
      <Icon icon={featuredImage} size={40} tintColor={colors.textColor} />
    </View>
  );
}

function Comments({ item, global, colors }: Pick<Props, 'item' | 'global' | 'colors'>) {
  // The empty view keeps its minimum height and its padding, so the line is as tall as with a
  // count and still leaves room for the bookmark.
  if (!item.allowComments) return <View style={styles.comments} />;
  return (
    <View style={styles.comments}>
      <View style={global.dotSep} />
      <Icon fontIconName="comment-square-dots" weight={400} size={20} tintColor={colors.textIconColor} />
      <Text style={[global.itemMeta, styles.count]}>{item.commentCount}</Text>
    </View>
  );
}

/** A post in a list: picture, title, author, and what there is to say below. */
export function BlogItem(props: Props) {
  const { item, global, colors, allowBookmark, bookmarkActions, isSavedItems = false, navigation } = props;
  const { width, height } = StyleSheet.flatten<ViewStyle>(global.blogItemImageStyle);
  // The height to shrink from is the picture's plus the margin of the row, not a measured one; a
  // taller row would jump when the removal begins.
  const removal = useRemoval(Number(height) + rowMargin, () => bookmarkActions(item));
  // Decoded once, for the visible title as well as for the spoken labels.
  const title = decodeHtmlEntities(item.title);
  // Left empty when comments are closed, so that the label below skips it and has no stray comma.
  const comments = item.allowComments ? t('blog:commentCount', { count: Number(item.commentCount) }) : '';
  return (
    <Animated.View style={removal.style}>
      <AccessAuthWrapper item={item}>
        <View style={rowStyles.row}>
          <AppTouchableOpacity
            accessibilityLabel={[title, item.authorName, item.date, comments].filter(Boolean).join(', ')}
            onPress={item.onClick}
            style={styles.post}
          >
            <Picture item={item} global={global} colors={colors} />
            <View style={rowStyles.texts}>
              <ShortText lines={2} style={[global.blogItemTitle, { color: colors.headingsColor }]}>
                {title}
              </ShortText>
              <ShortText lines={1} style={global.blogItemAuthorText}>
                {item.authorName}
              </ShortText>
              <View style={styles.meta}>
                <View style={styles.facts}>
                  <Text style={[global.itemMeta, styles.date]}>{item.date}</Text>
                  <Comments item={item} global={global} colors={colors} />
                </View>
              </View>
            </View>
          </AppTouchableOpacity>
          {allowBookmark ? (
            <View style={styles.bookmark}>
              <BookmarkButton
                item={item}
                itemName={title}
                is_bookmarked={item.app_bookmark.is_bookmarked}
                onPress={isSavedItems ? removal.remove : () => bookmarkActions(item)}
                disableBouncingAnimation={isSavedItems}
                hookApi="blogApi"
                navigation={navigation as { isFocused?(): boolean }}
              />
            </View>
          ) : null}
          <RowLine inset={Number(width) + rowGap} below={rowMargin / 2} />
        </View>
      </AccessAuthWrapper>
    </Animated.View>
  );
}

/**
 * The bookmark is positioned absolutely over the row's lower end corner; the end padding of the
 * comments keeps text from running beneath it.
 */
const styles = StyleSheet.create({
  removing: { overflow: 'hidden' },
  post: { flex: 1, flexDirection: 'row', gap: rowGap },
  picture: { width: '100%', height: '100%' },
  icon: { alignItems: 'center', justifyContent: 'center' },
  meta: { flex: 1, justifyContent: 'flex-end', overflow: 'hidden' },
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', marginStart: -dotRoom },
  date: { marginStart: dotRoom },
  comments: { flexDirection: 'row', alignItems: 'center', minHeight: 20, paddingEnd: 30 }, // for the bookmark
  count: { marginStart: 5 },
  bookmark: { position: 'absolute', end: GUTTER - 7, bottom: -7 },
});
