/*
 * Draws the pieces of a comment, which are the author's picture, the name with the date, and the
 * text as HTML. The pieces know nothing of each other: whoever uses them arranges them and hands
 * in the view model and the handlers. Picture and name take the same optional handler for opening
 * the profile.
 */
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import type { GlobalStyles } from '@/config/theme/globalStyle';
import { CustomHTML } from '@/content/html/CustomHTML';
import type { HtmlStyles } from '@/content/html/htmlStyle';
import { aTagRenderer } from '@/content/html/renderers/links';
import type { Linking } from '@/navigation/links/useLinking';
import { useTheme } from '@/store/useTheme';
import type { CommentViewModel } from '@/store/viewModels/articles';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { ItemTitle } from '@/ui/loaders/ItemTitle';

interface AvatarProps {
  avatarUrl?: string;
  name: string;
  size: number;
  navigateToUserProfile?(): void;
}

/**
 * Without a handler the picture can't be pressed. The name is its label for screen readers, as a
 * picture has no words of its own. `hitSlop` adds 4 points on each side, so a picture of 36 reacts
 * over 44.
 */
export const CommentAvatar = ({ avatarUrl, name, size, navigateToUserProfile }: AvatarProps) => (
  <AppTouchableOpacity
    accessibilityLabel={name}
    disabled={!navigateToUserProfile}
    onPress={navigateToUserProfile}
    hitSlop={4}
    style={styles.avatar}
  >
    <AppAvatar size={size} source={{ uri: avatarUrl ?? '' }} />
  </AppTouchableOpacity>
);

interface HeaderProps {
  global: GlobalStyles;
  commentVM: CommentViewModel;
  nameDateContainerStyle: StyleProp<ViewStyle>;
  navigateToUserProfile?(): void;
}

/**
 * The container's style comes from outside, so name and date may stand in a row or a column. In a
 * row, `flexShrink` lets a long name give way to the date.
 */
export function CommentHeader({ global, commentVM, ...props }: HeaderProps) {
  const { calcFontSize } = useTheme();
  return (
    <View style={props.nameDateContainerStyle}>
      <ItemTitle
        global={global}
        style={[styles.name, { fontSize: calcFontSize(15) }]}
        onPress={props.navigateToUserProfile}
      >
        {commentVM.authorName}
      </ItemTitle>
      <Text style={global.itemMeta}>{commentVM.date}</Text>
    </View>
  );
}

interface ContentProps {
  commentVM: CommentViewModel;
  global: GlobalStyles;
  blogCommentTagStyles: HtmlStyles;
  onLinkPress(event: unknown, url: string): unknown;
  attemptDeepLink: Linking['attemptDeepLink']; // for customers' code
}

/**
 * Made once for all comments: an object built while rendering would reach `CustomHTML` as a
 * changed prop each time.
 */
const renderers = { a: aTagRenderer() };

/**
 * `baseStyle` gets one plain object, hence the flattening of the theme's text style. Pressed links
 * go to `onLinkPress` through the props of the `a` renderer, which lets the renderer itself stay
 * the same for every comment.
 */
export const CommentContent = (props: ContentProps) => (
  <CustomHTML
    allowedAllTags
    containerStyle={styles.content}
    source={{ html: props.commentVM.content }}
    baseStyle={StyleSheet.flatten(props.global.text)}
    tagsStyles={props.blogCommentTagStyles}
    renderers={renderers}
    renderersProps={{ a: { onPress: props.onLinkPress } }}
  />
);

/**
 * `flex-start` keeps the touchable from stretching along its container, where presses beside the
 * picture would count, too.
 */
const styles = StyleSheet.create({
  avatar: { alignSelf: 'flex-start' },
  name: { flexShrink: 1 },
  content: { gap: 8 }, // between paragraphs
});
