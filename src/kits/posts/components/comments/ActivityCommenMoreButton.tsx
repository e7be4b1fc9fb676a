/*
 * Builds the options button of a comment and the callbacks behind its entries, then lets
 * `shownButtons` decide whether it appears. Editing leaves through the navigator to the post form,
 * reporting through `navigateToReport`; the entries themselves come from
 * `activityCommentActionButton`.
 */
import { getAvatar } from '@/common/links';
import { t } from '@/config/languages/i18n';
import { navigateToReport } from '@/kits/people/navigateToReport';
import { navigateAction } from '@/navigation/navigateAction';
import { useTheme } from '@/store/useTheme';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';

import { activityCommentActionButton } from '../../itemActions';
import { SheetTitle } from '../options/SheetTitle';
import { shownButtons } from './shownButtons';
import type { CommentProps } from './types';

/** What a member may do with a comment: report, edit, delete. */
export function ActivityCommenMoreButton(props: CommentProps) {
  const { item, actionsList, commentDisabled, navigation, onCommentExitCommentPress } = props;
  const { colors } = useTheme();
  // The caller hears of the exit before the form opens, so it can end what it has under way for
  // this comment.
  const onEdit = () => {
    onCommentExitCommentPress?.(item);
    // The submit handler is made here from a copy of the comment marked as a comment edit; the
    // item in the store isn't touched. `activityData` may be absent, and then there is no group
    // id.
    const params = {
      editingActivity: item,
      commentAttachmentPermissions: item.commentAttachmentPermissions,
      submit: item.actions.edit({ ...item, isEditComment: true }),
      isEditComment: true,
      groupId: item.activityData?.groupId,
    };
    navigation.dispatch(navigateAction({ name: 'ActivitiesCreatePostScreen', params }));
  };
  const more = (
    <ActionSheetButton
      actionButtons={activityCommentActionButton({
        activity: item,
        onEdit,
        onReport: () => navigateToReport('activity_comment')(item.id, item),
        commentDisabled,
      })}
      object={item}
      accessibilityLabel={`${t('common:options')}, ${item.user.name}`}
      color={colors.textIconColor}
      headerProps={{
        avatarSource: { uri: getAvatar(item.avatarUrl, 96) },
        onClick: item.authorClick,
        renderHtml: () => <SheetTitle html={item.action} />,
      }}
    />
  );
  // One button goes in, so the first result is either that button or undefined, in which case
  // nothing is drawn.
  const [shown] = shownButtons([{ id: 'showmore', permissionField: true, jsx: more }], item, actionsList);
  return shown ? <AuthWrapper actionOnGuestLogin="hide">{shown.jsx}</AuthWrapper> : null;
}
