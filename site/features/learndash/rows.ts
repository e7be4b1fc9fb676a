import type { BlockRecord } from '@/records/pages';

export type CourseRow = {
  id: number;
  slug: string;
  title: string;
  short: string;
  text: string; // HTML
  blocks?: BlockRecord[];
  author: number;
  categories: number[];
  picture: string;
  hasClip: boolean; // an introduction
  entry: 'open' | 'free' | 'paid' | 'closed'; // open: nobody has to join
  price: string; // as the site writes it
  sections: { title: string; lessons: number[] }[];
  isInOrder: boolean; // a step opens when those before it are done
  after?: number; // the course that has to be done first
  points: number; // needed to join
  isFull: boolean;
  isForCorner: boolean;
  isOnlineOnly: boolean;
  hasCertificate: boolean;
  materials: string; // HTML
  forum: number; // 0: none
  group: number;
  date: string;
};

type StepRow = {
  id: number;
  course: number;
  slug: string;
  title: string;
  text: string; // HTML
  blocks?: BlockRecord[];
  clip?: 'BEFORE' | 'AFTER'; // when it has to be watched
  film?: string; // at a video service, in place of the site's own
  seconds: number; // that the member has to stay
  wantsUpload: boolean;
  materials?: string; // HTML
  opens: string; // empty: from the first day
};

export type LessonRow = StepRow & { isSample: boolean };
export type LearnTopicRow = StepRow & { lesson: number };

/** Hangs on a topic, a lesson or, without both, on the course. */
export type QuizRow = {
  id: number;
  course: number;
  lesson: number;
  topic: number;
  slug: string;
  title: string;
};

export type CourseCategoryRow = { id: number; name: string; icon: string };
export type EnrolmentRow = { id: number; member: number; course: number; date: string };

/** A lesson, a topic or a quiz that a member has done; their ids never meet. */
export type DoneStepRow = { id: number; member: number; step: number; date: string };

/** A file that a member has handed in for a lesson or topic. */
export type AssignmentRow = {
  id: number;
  member: number;
  step: number;
  name: string;
  path: string; // below the site's address
  isApproved: boolean;
};

declare module '../../core/types' {
  interface Tables {
    courses: CourseRow;
    courseCategories: CourseCategoryRow;
    lessons: LessonRow;
    learnTopics: LearnTopicRow;
    quizzes: QuizRow;
    enrolments: EnrolmentRow;
    doneSteps: DoneStepRow;
    assignments: AssignmentRow;
  }
}
