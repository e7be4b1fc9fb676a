/*
 * Draws the top of a post: its title, then a row with the author and date on one side and the
 * buttons for comments, sharing and bookmarking on the other. PostHeader reads theme and settings,
 * while the actions and the scroll position come from its caller. It reports its measured height
 * through onHeight and gets it back as height, from which the fading of the title is worked out.
 * Customers' code may replace the title or the author, add to the details, and change the buttons.
 */
import { Fragment, type ReactElement, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER, NAV_HEIGHT } from '@/config/theme/dimensions';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { drawnOrOwn, HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { BookmarkButton } from '@/kits/blog/BookmarkButton';
import type { ScreenNavigation } from '@/navigation/types';
import {
  Animated,
  type AnimatedStyle,
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
} from '@/platform/animation';
import { useAppSelector } from '@/store/hooks';
import { isBlogPostsBookmarkEnabled, isBlogPostsShareEnabled } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import type { BlogViewModel } from '@/store/viewModels/articles';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import { Icon } from '@/ui/icons/Icon';

interface DetailsProps {
  blog: BlogViewModel;
  globalStyle: GlobalStyles;
  animatedOpacity: AnimatedStyle<{ opacity: number }>;
  textStyle: { color: string };
}

/**
 * The fading style sits on the wrapping Animated.View and the text stays an ordinary one. Entities
 * in the title are decoded first, so that &amp; reads as an ampersand. Titles are cut after four
 * lines.
 */
export function RenderBlogDetails({ blog, globalStyle, animatedOpacity, textStyle }: DetailsProps) {
  const { calcFontSize } = useTheme();
  // Both sizes go through calcFontSize, so the line height follows the font size. Scaling one
  // alone could make the lines of a long title overlap or drift apart.
  const size = { fontSize: calcFontSize(26), lineHeight: calcFontSize(33) };
  return (
    <Animated.View style={animatedOpacity}>
      <Text role="heading" numberOfLines={4} style={[globalStyle.screenTitle, size, textStyle]}>
        {decodeHtmlEntities(blog.title)}
      </Text>
    </Animated.View>
  );
}

interface AuthorProps {
  blog: BlogViewModel;
  global: GlobalStyles;
  textStyle: { color: string };
}

/**
 * The names column takes the width left beside the 35 wide picture, so a long name wraps to a
 * second line and is then cut, instead of pushing the buttons out of the row.
 */
export const RenderBlogHeaderAvatar = ({ blog, global, textStyle }: AuthorProps) => (
  <View style={styles.author}>
    <AppAvatar size={35} source={{ uri: blog.avatar }} />
    <View style={styles.names}>
      <Text numberOfLines={2} style={[global.textSmall, styles.name, textStyle]}>
        {blog.authorName}
      </Text>
      <Text style={global.itemMeta}>{blog.date}</Text>
    </View>
  </View>
);

interface ButtonProps {
  icon: GlyphName;
  label: string;
  color: string;
  onPress(): void;
  children?: ReactNode;
}

/**
 * The label is what a screen reader says, since the icon has no text of its own. Children stand
 * beside the icon within the same touch area, as the comment count does.
 */
export const PostButton = ({ icon, label, color, onPress, children }: ButtonProps) => (
  <AppTouchableOpacity accessibilityLabel={label} onPress={onPress} style={styles.button}>
    <Icon fontIconName={icon} weight={400} size={26} tintColor={color} />
    {children}
  </AppTouchableOpacity>
);

interface Props {
  blog: BlogViewModel;
  navigation: ScreenNavigation;
  scrollY: Readonly<SharedValue<number>>;
  height: number; // of this very block, once it is known
  onHeight(height: number): void;
  openCommentsModal(): void;
  share(): void;
  toggleBookmark(): void;
}

/** Title, author and date of a post, with what can be done with it. */
export function PostHeader(props: Props) {
  const { blog, navigation, scrollY, height } = props;
  const { global, colors } = useTheme();
  const api = getExternalCodeSetup().blogSingleApi;
  const allowShare = useAppSelector(isBlogPostsShareEnabled);
  // Turned into a plain boolean, so that a setting that isn't there leaves false in the button
  // list.
  const allowBookmark = Boolean(useAppSelector(isBlogPostsBookmarkEnabled));
  const textStyle = { color: colors.textColor };
  // The title fades over 20 points of scrolling that end at a fifth of the block's height. With a
  // height of 300 that is from 40 to 60: at 50 the opacity is 0.5, from 60 on it is 0. Clamping
  // keeps it within 0 and 1 outside that stretch. Until the height is known it is 0, which counts
  // as false here and leaves the title fully visible.
  const animatedOpacity = useAnimatedStyle(() => ({
    opacity: height
      ? interpolate(scrollY.value, [height / 5 - 20, height / 5], [1, 0], Extrapolation.CLAMP)
      : 1,
  }));
  const button = { color: colors.textColor };
  // Customers' code counts on three places, also for what isn't allowed.
  const buttons = [
    <PostButton
      {...button}
      key="blog-single-header-comments"
      icon="comments"
      label={t('blog:commentCount', { count: Number(blog.commentCount) })}
      onPress={props.openCommentsModal}
    >
      <Text style={[global.textSmall, textStyle]}>{blog.commentCount}</Text>
    </PostButton>,
    allowShare && (
      <PostButton
        {...button}
        key="blog-single-header-share"
        icon="share-square"
        label={t('blog:share')}
        onPress={props.share}
      />
    ),
    allowBookmark && (
      <BookmarkButton
        key="blog-single-header-bookmark"
        item={blog}
        is_bookmarked={blog.app_bookmark.is_bookmarked}
        inActiveColor={colors.textColor}
        size={26}
        navigation={navigation as { isFocused?(): boolean }}
        onPress={props.toggleBookmark}
      />
    ),
  ] as ReactElement[];
  // The result of transformBlogHeaderButtons is matched with our own buttons by index, and
  // drawnOrOwn gets both. This is why a button that isn't allowed stays in the list as an empty
  // value: filtering it out would move the bookmark from place 2 to place 1 and pair it with the
  // wrong one. The cast to ReactElement[] hides these empty values from the type checker.
  return (
    <View style={styles.block} onLayout={({ nativeEvent }) => props.onHeight(nativeEvent.layout.height)}>
      <HookComponent Custom={api.BeforeDetailsComponent} blog={blog} />
      <HookComponent
        Custom={api.BlogDetailsComponent}
        Default={RenderBlogDetails}
        blog={blog}
        globalStyle={global}
        animatedOpacity={animatedOpacity}
        textStyle={textStyle}
      />
      <HookComponent Custom={api.AfterDetailsComponent} blog={blog} />
      <View style={styles.row}>
        <HookComponent
          Custom={api.BlogHeaderAvatar}
          Default={RenderBlogHeaderAvatar}
          blog={blog}
          global={global}
          textStyle={textStyle}
        />
        <View style={styles.buttons}>
          {api.transformBlogHeaderButtons(buttons, blog).map((drawn, index) => (
            <Fragment key={index}>
              {drawnOrOwn(api.transformBlogHeaderButtons, drawn, buttons[index])}
            </Fragment>
          ))}
        </View>
      </View>
    </View>
  );
}

/**
 * An icon of 26 in a button of 44 has 9 free on each side. The negative end margin of 8 takes most
 * of that back, so that the last icon nearly lines up with the page's margin while its touch area
 * keeps its size. The top margin of the block keeps it clear of the navigation bar's height.
 */
const styles = StyleSheet.create({
  block: { marginTop: NAV_HEIGHT + 10, marginHorizontal: GUTTER, marginBottom: 14 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8, marginTop: 16 },
  author: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10 },
  names: { flex: 1 },
  name: { fontWeight: '600' },
  buttons: { flexDirection: 'row', alignItems: 'center', marginEnd: -8 },
  button: {
    minWidth: 44,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
  },
});
