/*
 * Covers the screen of a topic from header to bottom: the view model can be changed first, then
 * single parts replaced, and last the finished action at the bottom. Parts for assignments come
 * from a constant shared with the lesson's screen, so a change there reaches both. There are no
 * setters here.
 */
import type { ReactNode } from 'react';

import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import type { LearnDashLabels } from '@/kits/courses/labels';
import type { ScreenNavigation } from '@/navigation/types';
import type { LearnTopicRecord } from '@/records/learndash';
import type { TopicScreenViewModel } from '@/store/viewModels/courses';

import { field, filter, hookApi, slot } from '../define';
import {
  assignmentParts,
  type MaterialsProps,
  type OfflineProps,
  type PrevNextProps,
  type WebViewProps,
} from '../shared/courseParts';

/**
 * Adds the typed view model to the names that a slot lists. `LearnTopicActionComponent` goes
 * without it and names `topicVM` instead.
 */
interface OfTopic {
  topic: TopicScreenViewModel;
}
/** What most parts of the screen are given. */
type Screen =
  | PrevNextProps
  | 'lessonOrder paddingTop setHeaderHeight labels backToCourse course loading onTimePassed hideTimer navigation'
  | 'hidePrevNext prevNext';

/**
 * Gets the record, not the view model that `learnTopicViewModelFilter` changes. The default
 * returns undefined, which React draws as nothing.
 */
type AfterContent = (
  topic: LearnTopicRecord,
  global: GlobalStyles,
  colors: ThemeColors,
  navigation: ScreenNavigation,
) => ReactNode;
/**
 * Arguments go by position: a function that needs `topic`, the fifth, must also name the four
 * before it, but may leave out the four after it. Null is a valid result. The last two functions
 * let a new button complete the topic or undo that.
 */
type ActionFilter = (
  action: ReactNode,
  showComplete: boolean,
  global: GlobalStyles,
  colors: ThemeColors,
  topic: TopicScreenViewModel,
  isCompleting: boolean,
  labels: LearnDashLabels,
  completeTopic: () => void,
  markIncomplete: () => void,
) => ReactNode;

/** The screen of a lesson's topic. */
export const createLearnTopicSingleScreenApi = () =>
  hookApi({
    learnTopicViewModelFilter:
      filter<(viewModel: TopicScreenViewModel, topic: LearnTopicRecord) => TopicScreenViewModel>(),

    LearnTopicScreenHeader: slot<Screen | 'headerLeftStyle style headerRightAuthWrapperProps', OfTopic>(),
    PrevNextComponent: slot<PrevNextProps>(),
    LearnTopicTitleComponent: slot<Screen, OfTopic>(),
    VideoProgressionComponent: slot<
      | 'topicVideoStyle controls autoPlay videoCallback url width height global isNavActive showVideo'
      | 'videoWatched setVideoWatched completeTopic onCompleteTopicClick',
      OfTopic
    >(),

    WebViewContentComponent: slot<WebViewProps>(),
    OfflineComponent: slot<OfflineProps>(),
    LearnTopicMaterialsSectionTitle: slot<'global t'>(),
    MaterialsComponent: slot<MaterialsProps>(),
    AfterMaterialsComponent: slot<
      | 'lessonOrder global colors labels lesson t onQuizClick onLessonClick onTopicClick prevObject nextObject'
      | 'nextLockedAlert course loading navigation materials',
      OfTopic
    >(),
    afterContentRenderer: field<AfterContent>(() => undefined),
    ...assignmentParts,

    /** Without it nothing stands at the bottom. */
    showMarkAsComplete: (_topic: LearnTopicRecord): boolean => true,
    LearnTopicActionComponent: slot<
      | 'showComplete global colors t topicVM onCompleteTopicClick completing completeDisabled markIncomplete'
      | 'prevObject nextObject onQuizClick onLessonClick onTopicClick'
    >(),
    transformTopicActionButtons: filter<ActionFilter>(),
  });
