/*
 * Puts the like and reply buttons of a comment in one row. The reaction state comes from
 * `useReaction`, reply merely calls `openForm`, and both pass through `shownButtons` with the
 * caller's `actionsList` before they are drawn. The props computed for customers' own buttons,
 * such as `reactionItem`, aren't read here.
 */
import { Fragment, memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';

import { pickerRow } from '../../reactions/picker';
import { ReactionView } from '../../reactions/ReactionView';
import { useReaction } from '../../reactions/useReaction';
import { shownButtons } from './shownButtons';
import type { CommentButtonsProps } from './types';

/** Like and reply. */
export const ActivityCommentButtons = memo(function ActivityCommentButtons(props: CommentButtonsProps) {
  const { item, commentDisabled, actionsList, openForm } = props;
  const { global } = useTheme();
  const reaction = useReaction(item, 'activity_comment');
  // The constant assertion keeps `component` a literal type instead of a plain string.
  const target = { id: item.id, component: 'activity_comment' } as const;
  const like = <ReactionView item={target} reaction={reaction} whose={item.user.name} isWord />;
  const reply = (
    <AppTouchableOpacity
      accessibilityLabel={`${t('activities:reply')}, ${item.user.name}`}
      onPress={openForm}
      style={styles.reply}
    >
      <Text style={global.activityButtonLabel}>{t('activities:reply')}</Text>
    </AppTouchableOpacity>
  );
  // Like comes before reply in this list. Reply needs both the member's right to comment and a
  // comment form that isn't disabled.
  const shown = shownButtons(
    [
      { id: 'like', permissionField: reaction.isOffered, jsx: like },
      { id: 'reply', permissionField: item.can_comment && !commentDisabled, jsx: reply },
    ],
    item,
    actionsList,
  );
  // Without this an empty row would still take part in the layout around it.
  if (shown.length === 0) return null;
  // Spreading false adds no props, so `pickerRow` takes effect just for emotions.
  return (
    <AuthWrapper>
      <View {...(reaction.isEmotional && pickerRow)} style={styles.row}>
        {shown.map(({ id, jsx }) => (
          <Fragment key={id}>{jsx}</Fragment>
        ))}
      </View>
    </AuthWrapper>
  );
});

/**
 * A reply button 44 high takes up 30 of the layout, as 7 is taken back above and below.
 */
const styles = StyleSheet.create({
  row: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 6, marginVertical: -7 }, // wide for fingers, close to the eye
  reply: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 4 },
});
