import type { MemberRecord } from '@/api/records/members';

import type { ActivityPageType } from '../../activity/components/item/types';
import type { ComposedPost } from '../../activity/screens/newActivity';
import type { TopicOption } from '../../activity/topics/TopicOptions';
import type { ActivityViewModel } from '../../activity/viewModel';

/** What opens the composer: a new post, an edited post or comment, or a reply. */
export interface ComposerParams {
  submit(...post: ComposedPost): unknown;
  editingActivity?: ActivityViewModel;
  isComment?: boolean; // a reply
  isEditComment?: boolean;
  parent?: ActivityPageType; // the list it was opened from
  profileUser?: Partial<MemberRecord> | null;
  groupId?: number | string;
  commentAttachmentPermissions?: Partial<
    Record<'uploadMedia' | 'uploadVideo' | 'uploadDoc' | 'uploadGif', boolean>
  >;
  fx_topic?: Partial<TopicOption>;
  openSelectMedia?: boolean;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    ActivitiesCreatePostScreen: ComposerParams;
  }
}
