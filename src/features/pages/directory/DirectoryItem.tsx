/*
 * Draws one row of a directory: four places for meta text, with picture, avatar, comment count and
 * bookmark button as options. The settings switch the meta texts and params the rest. The row is
 * memoised, so a parent that passes new params or callbacks each time makes it render again. The
 * bookmark button lies over the pressable area as its sibling, not inside it, which keeps its
 * presses apart from those on the item.
 */
import { memo } from 'react';
import { StyleSheet, Text, type TextStyle, View } from 'react-native';

import { stripHTMLTags, titleTrim } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import { BookmarkButton } from '@/kits/blog/BookmarkButton';
import type { ScreenNavigation } from '@/navigation/types';
import type { DirectoryItemRecord } from '@/records/pages';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';

import type { settingsOf } from './directorySettings';
import { getMetaData } from './metaText';

interface Props {
  item: DirectoryItemRecord;
  settings: ReturnType<typeof settingsOf>;
  params: Record<string, unknown>; // of the block's request: also what its items show
  formatDate(date: string): string;
  /**
   * Takes the item, as onBookmark does, so a parent can share one function among its rows; a
   * closure for each would defeat memo.
   */
  onPress(item: DirectoryItemRecord): void;
  onBookmark(item: DirectoryItemRecord): void;
  navigation: ScreenNavigation & { isFocused(): boolean };
}

const metaLimit = 300; // characters of the line above the title

/** An item of a directory: what the site has chosen to show of it. */
export const DirectoryItem = memo(function DirectoryItem(props: Props) {
  const { item, settings, params, formatDate, navigation } = props;
  const { global, colors } = useTheme();
  // Only a real true counts: a 1 or the string 'true' in params leaves the picture out. The other
  // params are tested the same way.
  const hasPicture = params.thumbnail === true;
  // Gives the text of one place, or null if its setting is off or the text is empty, so that no
  // blank line takes up a gap. Place 2 reads show_meta_2 and meta_2, and it alone is given
  // metaLimit.
  const meta = (place: 1 | 2 | 3 | 4, style: TextStyle | TextStyle[], lines = 1) => {
    const text = settings[`show_meta_${place}`]
      ? getMetaData(item[`meta_${place}`], formatDate, place === 2 ? metaLimit : undefined)
      : '';
    // The style is repeated for b, strong and a, so that text in these tags is set like the rest
    // of its line; links lose their underline as well.
    return text ? (
      <RichHtmlText
        richText={text}
        numberOfLines={lines}
        style={style}
        colors={colors}
        tagsStyles={{ b: style, strong: style, a: [style, styles.plain] }}
      />
    ) : null;
  };
  // The places are not drawn in the order of their numbers: 2 stands above 1, then comes 3, and 4
  // shares the bottom line with avatar and comments. An item without a thumbnail gets an icon in a
  // box of the same size, which keeps the texts of all rows aligned.
  return (
    <View style={styles.row}>
      <AppTouchableOpacity onPress={() => props.onPress(item)} style={styles.item}>
        {hasPicture ? (
          <View style={[styles.picture, { backgroundColor: colors.bodyBg }]}>
            {item.thumbnail ? (
              <AppImage source={{ uri: item.thumbnail }} resizeMode="cover" style={styles.whole} />
            ) : (
              <Icon fontIconName="images" weight={400} size={48} tintColor={colors.textIconColor} />
            )}
          </View>
        ) : null}
        <View style={[styles.texts, global.bottomBorder]}>
          {meta(2, [global.itemMeta, styles.kind])}
          {meta(1, global.itemTitle, 2)}
          {meta(3, global.textAlt)}
          <View style={[styles.bottom, params.show_bookmark === true && styles.besideBookmark]}>
            {params.show_avatar === true ? (
              <AppAvatar size={20} source={{ uri: item.avatar?.full ?? '' }} name={item.avatar?.name} />
            ) : null}
            <View style={styles.last}>{meta(4, global.itemMeta)}</View>
            {params.show_comment === true ? (
              <>
                <Icon
                  fontIconName="comment-square-dots"
                  weight={400}
                  size={20}
                  tintColor={colors.textIconColor}
                />
                <Text style={global.itemMeta}>{item.comments ?? 0}</Text>
              </>
            ) : null}
          </View>
        </View>
      </AppTouchableOpacity>
      {params.show_bookmark === true ? (
        <View style={styles.bookmark}>
          <BookmarkButton
            item={item}
            itemName={titleTrim(stripHTMLTags(getMetaData(item.meta_1, formatDate)))}
            is_bookmarked={item.app_bookmark?.is_bookmarked}
            onPress={() => props.onBookmark(item)}
            navigation={navigation}
          />
        </View>
      ) : null}
    </View>
  );
});

/**
 * The bookmark is placed absolutely and takes no room, so besideBookmark keeps 40 points free for
 * it at the end of the bottom line. The auto margin pushes that line down when the picture is
 * taller than the texts.
 */
const styles = StyleSheet.create({
  row: { marginHorizontal: GUTTER, paddingTop: 16 },
  item: { flexDirection: 'row', gap: 14 },
  picture: {
    width: 100,
    height: 100,
    borderRadius: 8,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  whole: { width: '100%', height: '100%' },
  texts: { flex: 1, gap: 4, paddingBottom: 16 },
  kind: { fontWeight: '600', textTransform: 'uppercase' },
  plain: { textDecorationLine: 'none' },
  bottom: { flexDirection: 'row', alignItems: 'center', gap: 6, marginTop: 'auto', minHeight: 24 },
  besideBookmark: { paddingEnd: 40 },
  last: { flexShrink: 1 },
  bookmark: { position: 'absolute', end: -7, bottom: 11 },
});
