import type { TopicViewModel } from '@/store/viewModels/forums';

import { hookApi, slot } from '../define';
import { discussionParts } from '../shared/discussionParts';

interface OfTopic {
  topic: TopicViewModel;
}

/** The screen of a discussion. */
export const createTopicSingleApi = () =>
  hookApi({
    ...discussionParts,
    TopicTitleComponent: slot<'global colors t', OfTopic>(),
    TopicContentComponent: slot<
      | 'global colors t tagsStyles content preview classesStyles contentStyle baseFontStyle attemptDeepLink'
      | 'computedWidth config fonts navigation contentNative',
      OfTopic
    >(),
    TopicMetadataComponent: slot<'global colors t', OfTopic>(),
    TopicReplyButton: slot<'global colors t topicCloseForUser openClosedDiscussionModal', OfTopic>(),
  });
