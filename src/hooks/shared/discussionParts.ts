import type { DiscussionReplyViewModel, TopicViewModel } from '@/store/viewModels/forums';

import type { Slot } from '../define';

interface OfReply {
  reply: DiscussionReplyViewModel;
}

/** Parts of a discussion's screen that two sets of hooks have; the screen's own win. */
export interface DiscussionParts {
  TopicItemHeader: Slot<
    'textColor linkColor global formatDateFunc light alignItems avatarSize actionButtons titleStyle',
    { item: TopicViewModel }
  >;
  ReplyItemAvatar: Slot<'global isNested', OfReply>;
  ReplyItemHeader: Slot<'global headerTitleStyle formatDateFunc', OfReply>;
  ReplyItemContent: Slot<
    | 'content preview readMoreContentSize attachmentMarginTop formatTextForDisplay filterContentCss colors token'
    | 't global tagsStyles imagesInitialDimensions computedWidth referer attemptDeepLink aTagRenderer'
    | 'iframeRender navigation',
    OfReply
  >;
}

export const discussionParts: DiscussionParts = {
  TopicItemHeader: null,
  ReplyItemAvatar: null,
  ReplyItemHeader: null,
  ReplyItemContent: null,
};
