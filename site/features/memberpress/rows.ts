import type { MpAssignmentRecord, MpQuestionRecord, MpResourcesRecord } from '@/records/memberpress';
import type { BlockRecord } from '@/records/pages';

export type MpCourseRow = {
  id: number;
  slug: string;
  title: string;
  excerpt: string;
  text: string; // HTML
  blocks?: BlockRecord[]; // without them the app shows the site's own page
  picture: string; // empty: none
  author: number;
  categories: readonly string[]; // slugs
  isOrdered: boolean; // one item after the other
  hasCertificate: boolean;
  showsAnswers: boolean;
  showsResults: boolean;
  hidesLessonTitles: boolean;
  groups: readonly number[];
  resources?: MpResourcesRecord;
  date: string;
};

export type MpSectionRow = { id: number; course: number; title: string };

export type QuizRules = {
  questions: readonly MpQuestionRecord[];
  passing: number; // percent; 0: everybody passes
  retakes: number;
};
export type AssignmentRules = Pick<MpAssignmentRecord, 'type' | 'file_type'> & {
  points: number;
  longest: number; // characters of an essay; 0: any
  takesLinks: boolean;
  takesAgain: boolean;
};

/** A lesson, unless it holds the rules of a quiz or an assignment. */
export type MpItemRow = {
  id: number;
  course: number;
  section: number;
  slug: string;
  title: string;
  text: string; // HTML; empty: a quiz without an introduction
  blocks?: BlockRecord[];
  picture: string;
  quiz?: QuizRules;
  assignment?: AssignmentRules;
};

export type MpStartRow = { id: number; member: number; course: number };
export type MpDoneRow = { id: number; member: number; item: number }; // lessons; other items count by what was handed in

/** What a member has handed in: an assignment, or the latest attempt at a quiz. */
export type MpWorkRow = {
  id: number;
  member: number;
  item: number;
  course: number;
  date: string;
  text: string;
  url: string;
  answers: Readonly<Record<string, string | readonly string[]>>; // by question
  attempts: number;
  points?: number; // none: nobody has graded it yet
  bonus: number;
  feedback: string; // HTML
};

declare module '../../core/types' {
  interface Tables {
    mpCourses: MpCourseRow;
    mpSections: MpSectionRow;
    mpItems: MpItemRow;
    mpStarts: MpStartRow;
    mpDone: MpDoneRow;
    mpWorks: MpWorkRow;
  }
}
