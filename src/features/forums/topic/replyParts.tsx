/*
 * Draws the parts of a reply's row: the author's avatar, a header with name and date, and the body
 * with attachments and link preview. Each takes the reply's view model, and the styles and
 * callbacks it needs come from whoever lays out the row. The body hands one computed width to its
 * text, attachments and preview, so that they line up.
 */
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { filterContentCss } from '@/common/html';
import { getReferer } from '@/config/build/predicates';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { renderPreviewData } from '@/content/html/renderPreviewData';
import type { Linking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import type { DiscussionReplyViewModel } from '@/store/viewModels/forums';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { useLargeLetters } from '@/ui/sharedHooks/useLargeLetters';

import { Attachments } from './Attachments';
import { ForumHtml } from './ForumHtml';

/**
 * In density-independent units, as React Native takes its sizes, so the caller needn't scale them.
 */
export const avatarSizeOf = (isNested: boolean) => (isNested ? 30 : 40);

interface AvatarProps {
  reply: DiscussionReplyViewModel;
  isNested: boolean;
}

/**
 * The button has no text of its own, so the label gives screen readers the author's name. Touches
 * up to 4 units outside it count as well.
 */
export const ReplyItemAvatar = ({ reply: { author, navigateToProfile }, isNested }: AvatarProps) => (
  <AppTouchableOpacity
    accessibilityLabel={author.fullname}
    onPress={() => void navigateToProfile()}
    hitSlop={4}
    style={styles.avatar}
  >
    <AppAvatar size={avatarSizeOf(isNested)} source={{ uri: author.avatarUrl }} name={author.fullname} />
  </AppTouchableOpacity>
);

interface HeaderProps {
  reply: DiscussionReplyViewModel;
  global: GlobalStyles;
  headerTitleStyle: StyleProp<TextStyle>;
  formatDateFunc(date: string): string;
}

/**
 * With large letters the row style is dropped, so the date goes below the name instead of fighting
 * it for one line. A reported author's reply shows no date.
 */
export const ReplyItemHeader = (props: HeaderProps) => {
  const { global, headerTitleStyle, formatDateFunc } = props;
  const { author, date } = props.reply;
  const isLarge = useLargeLetters();
  return (
    <View style={!isLarge && styles.header}>
      <Text numberOfLines={1} style={[global.itemName, headerTitleStyle, styles.name]}>
        {author.fullname}
      </Text>
      {author.reported ? null : (
        <Text style={[global.itemLightMeta, !isLarge && styles.date]}>{formatDateFunc(date)}</Text>
      )}
    </View>
  );
};

interface ContentProps {
  reply: DiscussionReplyViewModel;
  /**
   * If empty, no preview is drawn.
   */
  preview: string;
  readMoreContentSize: number;
  attachmentMarginTop: number;
  computedWidth: number;
  global: GlobalStyles;
  colors: ThemeColors;
  attemptDeepLink: Linking['attemptDeepLink'];
  navigation: ScreenNavigation;
}

/**
 * The reply's HTML goes through filterContentCss before it is drawn, and the attachments follow
 * the text whatever its limit.
 */
export function ReplyItemContent(props: ContentProps) {
  const { reply, preview, computedWidth: width, global, colors, attemptDeepLink, navigation } = props;
  return (
    <>
      <ForumHtml
        html={filterContentCss(reply.content)}
        limit={props.readMoreContentSize}
        width={width}
        attemptDeepLink={attemptDeepLink}
      />
      <Attachments of={reply} gap={props.attachmentMarginTop} width={width} navigation={navigation} />
      {preview
        ? renderPreviewData(preview, false, width, getReferer(), attemptDeepLink, colors, global)
        : null}
    </>
  );
}

/**
 * Only the name may shrink, so a long one is cut while the date stays whole. The automatic start
 * margin pushes the date to the far end, in right-to-left layouts too.
 */
const styles = StyleSheet.create({
  avatar: { alignSelf: 'flex-start' },
  header: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  name: { flexShrink: 1 },
  date: { marginStart: 'auto', flexShrink: 0 },
});
