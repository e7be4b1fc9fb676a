import type { TutorLessonViewModel } from '../../model/studyViewModels';

export type Lesson = Partial<TutorLessonViewModel>;

/** What each tab of a lesson is given. */
export interface LessonTabProps {
  lesson: Lesson;
}
