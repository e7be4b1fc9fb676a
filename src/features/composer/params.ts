import type { Id } from '@/common/records';
import type { ActivityPageType } from '@/kits/posts/components/item/types';
import type { SubmitPost } from '@/kits/posts/composedPost';
import type { TopicOption } from '@/kits/posts/topics/TopicOptions';
import type { ActivityViewModel } from '@/kits/posts/viewModel';
import type { MemberRecord } from '@/records/members';

/** What opens the composer: a new post, an edited post or comment, or a reply. */
export interface ComposerParams {
  submit: SubmitPost;
  editingActivity?: ActivityViewModel;
  isComment?: boolean; // a reply
  isEditComment?: boolean;
  parent?: ActivityPageType; // the list it was opened from
  profileUser?: Partial<MemberRecord> | null;
  groupId?: Id;
  commentAttachmentPermissions?: Partial<
    Record<'uploadMedia' | 'uploadVideo' | 'uploadDoc' | 'uploadGif', boolean>
  >;
  fx_topic?: Partial<TopicOption>;
  openSelectMedia?: boolean;
}

/** A comment is a text with attachments: title, topic, audience and poll belong to posts. */
export const isOnComment = ({ isComment, isEditComment }: ComposerParams): boolean =>
  Boolean(isComment || isEditComment);

declare module '@/navigation/routes' {
  interface RouteParams {
    ActivitiesCreatePostScreen: ComposerParams;
  }
}
