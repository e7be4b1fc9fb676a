import type { ReactNode } from 'react';

import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { Header } from '@/kits/composer/frame/ComposerHeader';
import type { ScreenNavigation } from '@/navigation/types';

interface Props {
  isComment: boolean;
  isEditComment: boolean;
  editingActivity?: object;
  isSchedulePost: boolean;
  headerRightOptions?(): ReactNode;
  navigation: ScreenNavigation;
  handleSubmit(): void;
  submitLoading: boolean;
  isUpdated: boolean;
  isWaiting: boolean;
  isFormValid: boolean;
  pollId?: number | null;
  isPostTitleValid: boolean;
}

type Kind = Partial<Pick<Props, 'isComment' | 'isEditComment' | 'editingActivity' | 'isSchedulePost'>>;

export function titleOf({ isComment, isEditComment, editingActivity }: Kind): TextKey {
  if (isComment) return 'activities:addReplyHeaderTitle';
  if (isEditComment) return 'activities:editCommentHeaderTitle';
  return editingActivity ? 'activities:editPostHeaderTitle' : 'activities:createPostHeaderTitle';
}

export function buttonOf({ isComment, isEditComment, isSchedulePost }: Kind): TextKey {
  if (isEditComment && !isComment) return 'activities:editCommentHeaderRight';
  return isSchedulePost ? 'activities:createEditSchedulePostHeaderRight' : 'activities:createPostHeaderRight';
}

/** The top of the composer, in the words of what is written. */
export const ActivitiesCreatePostHeader = (props: Props) => {
  const { isComment: _comment, editingActivity: _editing, isSchedulePost: _schedule, ...rest } = props;
  return (
    <Header
      {...rest}
      title={t(titleOf(props))}
      cancelLabel={t('activities:createPostHeaderLeft')}
      postLabel={t(buttonOf(props))}
      hookApi="addActivityScreenApi"
    />
  );
};
