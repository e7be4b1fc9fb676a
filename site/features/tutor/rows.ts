import type { TutorQuizQuestion, TutorVideoRecord } from '@/records/tutor';

export type TutorCourseRow = {
  id: number;
  slug: string;
  title: string;
  text: string; // HTML
  instructors: number[];
  categories: number[];
  tags: number[];
  picture: string;
  video?: TutorVideoRecord;
  level: 'beginner' | 'intermediate' | 'expert' | 'all_levels';
  minutes: number;
  entry: 'open' | 'free' | 'paid'; // open: everybody may look inside
  isFull: boolean;
  isForCorner: boolean;
  after?: number; // the course that has to be done first
  hasTabs: boolean;
  hasCertificate: boolean;
  files: string[]; // names, drawn when asked for
  benefits: string[];
  material: string[];
  requirements: string[];
  audience: string[];
  date: string;
};

export type TutorTermRow = { id: number; kind: 'category' | 'tag'; name: string };
export type TutorTopicRow = { id: number; course: number; title: string };

export type QuizSheet = {
  minutes: number; // 0: no limit
  passing: number; // percent
  attempts: number; // 0: as many as you like
  feedback: 'retry' | 'reveal';
  questions: TutorQuizQuestion[];
  solutions: Record<number, string[]>; // by question: what fills its gaps or names its pictures
};

export type TutorItemRow = {
  id: number;
  course: number;
  topic: number;
  type: 'lesson' | 'tutor_quiz' | 'tutor_assignments';
  title: string;
  text: string; // HTML
  video?: TutorVideoRecord;
  files: string[];
  quiz?: QuizSheet;
  task?: { uploads: number; megabytes: number; marks: number; passing: number; days: number };
};

export type TutorEnrolmentRow = {
  id: number;
  member: number;
  course: number;
  date: string;
  isCompleted: boolean;
};
export type TutorDoneRow = { id: number; member: number; item: number };

export type TutorAttemptRow = {
  id: number;
  member: number;
  quiz: number;
  started: string;
  ended: string; // empty: under way
  given: Record<number, unknown>; // by question
  earned: number;
  right: number;
  isPending: boolean; // somebody has to read the answers
};

export type TutorSubmissionRow = {
  id: number;
  member: number;
  assignment: number;
  text: string;
  files: { name: string; path: string; type: string; size: number }[];
  date: string;
  isSent: boolean;
  mark?: number;
  note?: string; // from the instructor
};

/** Questions, their answers, and comments on lessons. */
export type TutorTalkRow = {
  id: number;
  kind: 'question' | 'comment';
  subject: number; // the course or the lesson
  parent: number; // 0: the first word
  member: number;
  text: string;
  date: string;
};

export type TutorReviewRow = {
  id: number;
  course: number;
  member: number;
  rating: number;
  text: string;
  date: string;
  isPending: boolean;
};

export type TutorNewsRow = {
  id: number;
  course: number;
  author: number;
  title: string;
  text: string;
  date: string;
};

/** What happened in a member's course. */
export type TutorUpdateRow = {
  id: number;
  member: number;
  course: number;
  title: string;
  text: string;
  date: string;
  isRead: boolean;
};

declare module '../../core/types' {
  interface Tables {
    tutorCourses: TutorCourseRow;
    tutorTerms: TutorTermRow;
    tutorTopics: TutorTopicRow;
    tutorItems: TutorItemRow;
    tutorEnrolments: TutorEnrolmentRow;
    tutorDone: TutorDoneRow;
    tutorAttempts: TutorAttemptRow;
    tutorSubmissions: TutorSubmissionRow;
    tutorTalk: TutorTalkRow;
    tutorReviews: TutorReviewRow;
    tutorNews: TutorNewsRow;
    tutorUpdates: TutorUpdateRow;
  }
}
