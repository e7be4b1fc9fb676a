/*
 * Draws the row under a comment: a reply button at the start and a sheet of further actions at the
 * end. What the sheet offers comes from one of two builders, chosen by component, while the
 * permissions on the comment decide whether the sheet is there at all.
 */
import { StyleSheet, Text, View } from 'react-native';

import type { TextKey, Translate } from '@/common/text';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import type { CommentRecord } from '@/records/blog';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

import { blogCommentActionButton, courseCommentActionButton } from './commentActionButtons';

interface Theme {
  t: Translate;
  global: GlobalStyles;
  colors: ThemeColors;
}

interface ReplyProps extends Theme {
  label: string; // spoken: a page has many of these
  onPress(): void;
}

/**
 * The touch area reaches past the drawing: the least height of 28 plus 8 above and below makes 44
 * points.
 */
export const ReplyCommentButton = ({ label, onPress, t, global, colors }: ReplyProps) => (
  <AppTouchableOpacity
    accessibilityLabel={label}
    hitSlop={{ top: 8, bottom: 8, left: 10, right: 20 }}
    onPress={onPress}
    style={styles.reply}
  >
    <Icon fontIconName="reply" weight={400} size={17} tintColor={colors.textIconColor} />
    <Text style={global.itemMeta}>{t('blog:reply')}</Text>
  </AppTouchableOpacity>
);

interface Props extends Theme {
  item: CommentRecord;
  replyPress(): void;
  allowComments?: boolean;
  component?: 'learnDash';
  onDelete?(id: number): void;
  navigateToReport(id: number, comment: object): void;
}

/** What a member can do with a comment: answer it, and what else is allowed. */
export function BlogCommentButtons(props: Props) {
  const { item, replyPress, allowComments = true, onDelete, navigateToReport: onReport, ...theme } = props;
  const { t, global, colors, component } = theme;
  // Only the builder for courses is given onDelete; the wrapper makes a missing one do nothing.
  const actions =
    component === 'learnDash'
      ? courseCommentActionButton({ item, onReport, onDelete: id => onDelete?.(id) })
      : blogCommentActionButton({ blogComment: item, onReport });
  // The author's name tells the buttons of different comments apart. Without a name the filter
  // drops the comma too and leaves the plain text.
  const spoken = (text: TextKey) => [t(text), item.author_name].filter(Boolean).join(', ');
  const hasMore = Boolean(item.can_delete || item.can_report);
  // With both parts ruled out not even the empty row is drawn, which would still take up 32
  // points.
  if (!allowComments && !hasMore) return null;
  return (
    <View style={styles.row}>
      {allowComments ? (
        <ReplyCommentButton
          label={spoken('blog:reply')}
          t={t}
          global={global}
          colors={colors}
          onPress={replyPress}
        />
      ) : null}
      <View style={styles.space} />
      {hasMore ? (
        <ActionSheetButton
          accessibilityLabel={spoken('common:options')}
          actionButtons={actions}
          object={item}
          color={colors.textIconColor}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 32 },
  reply: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 28 },
  space: { flex: 1 },
});
