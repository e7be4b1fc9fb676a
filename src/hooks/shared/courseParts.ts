import type { Slot } from '../define';

export type PrevNextProps =
  'onQuizClick onLessonClick onTopicClick global colors t prevObject nextObject courseId nextLockedAlert';
export type MaterialsProps =
  'global colors t materials tagsStyles materialsStyles baseFontStyle navigation onLinkPress';
export type OfflineProps = 'global t containerStyle emptyListStyle';
export type WebViewProps = 'online t source global colors';
export type CourseRowProps =
  | 'item progression globalStyle colors allowNavigation onItemPress StepsComponent IconComponent count icon'
  | 'toggleExpand blockType showAlertMessage';

type Download = 'pressHandler tintColor containerStyle size global lightMode';

/** The assignments of a lesson or of one of its topics. */
interface AssignmentParts {
  AssignmentsHeader: Slot<'global t totalAssignments approved'>;
  AssignmentItemIcon: Slot<'icon styles'>;
  AssignmentItemTitle: Slot<'title style'>;
  AssignmentItemStatus: Slot<'global text containerStyle textStyle'>;
  AssignmentItemComment: Slot<Download | 'count'>;
  AssignmentItemDownload: Slot<Download>;
  AssignmentItemDownloadProgress: Slot<'progress unfilledColor tintColor'>;
}

export const assignmentParts: AssignmentParts = {
  AssignmentsHeader: null,
  AssignmentItemIcon: null,
  AssignmentItemTitle: null,
  AssignmentItemStatus: null,
  AssignmentItemComment: null,
  AssignmentItemDownload: null,
  AssignmentItemDownloadProgress: null,
};
