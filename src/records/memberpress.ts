// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type { Flag, NumberText, OneOf, PhpMap, PhpObject, TextFlag, Title } from './common';
import type { BlockRecord } from './pages';
import type { ProductRecord } from './purchases';

export interface MpSettingsRecord {
  'courses-per-page'?: NumberText;
  'courses-sort-order'?: string;
  'courses-sort-order-direction'?: string;
  'remove-instructor-link'?: Flag;
  active_addons?: { gradebook?: Flag };
}

interface MpBase {
  id: number;
  title: Title;
  url?: string;
  status?: string;
  content?: string;
  excerpt?: string;
  content_native?: BlockRecord[];
  thumbnail_url?: string;
  date_gmt?: string;
  completed?: boolean;
}

export type MpSwitch = OneOf<'enabled' | 'disabled'>;

export interface MpCourseRecord extends MpBase {
  modified_gmt?: string;
  author?: { id: number; avatar?: string; display_name?: string; username?: string };
  categories?: { name: string }[];
  tags?: { name: string }[];
  locked?: boolean;
  has_course_started?: boolean;
  score?: string; // "45%"
  certificate_url?: string;
  certificates_enable?: MpSwitch;
  show_answers?: MpSwitch;
  show_results?: MpSwitch;
  require_previous?: MpSwitch;
  lesson_title?: MpSwitch;
  has_connected_groups?: boolean;
  resources?: MpResourcesRecord | '';
  fxapp_products?: {
    fxapp_product_ids?: number[];
    ios?: { status?: boolean };
    android?: { status?: boolean };
  }; // present = sold in the app: leave it out otherwise
  _embedded?: { iap_products?: ProductRecord[][] };
}

export interface MpResourcesRecord {
  sections: Partial<Record<'downloads' | 'links' | 'custom', { id: string; label: string; items: string[] }>>;
  items: PhpMap<{
    url?: string;
    title?: Title;
    label?: string;
    filesize?: number;
    filetype?: string;
    content?: string;
  }>;
}

export interface MpSectionsRecord {
  sections: { id: number; title: Title; lessons?: MpCurriculumItem[] }[];
}

export interface MpCurriculumItem {
  id: number;
  title: Title;
  type: 'lesson' | 'quiz' | 'assignment';
  completed?: boolean;
}

export interface MpLessonRecord extends MpBase {
  author?: unknown;
}

interface MpGraded extends MpBase {
  score?: string;
  score_summary?: string;
}

export interface MpAssignmentRecord extends MpGraded {
  section_id?: number;
  lesson_order?: NumberText;
  type: 'essay' | 'upload';
  file_type?: ('documents' | 'spreadsheets' | 'pdf' | 'slideshow' | 'images')[];
  allow_url?: TextFlag;
  essay_min_chars?: NumberText;
  essay_max_chars?: NumberText;
  allow_resubmission?: TextFlag;
  points_possible?: NumberText;
  submission?: PhpObject<
    MpWorkRecord & { id?: number; assignment_content?: string; assignment_url?: string }
  >;
}

export interface MpWorkRecord {
  feedback?: string;
  bonus_points?: NumberText;
  points_awarded?: NumberText;
  points_possible?: NumberText;
  score?: NumberText;
  finished_at?: string;
  submission_date?: string;
}

export interface MpQuizRecord extends MpGraded {
  questions: MpQuestionRecord[];
  answers?: { question_id: number; answer?: string }[]; // lists as PHP serialises them
  attempt?: PhpObject<{ id: number; status: string; attempts?: NumberText; points_awarded?: NumberText }>;
  attempt_id?: number;
  require_passing_score?: TextFlag;
  passing_score?: NumberText;
  passing_score_unit?: OneOf<'percent'>;
  failed_message?: string;
  allow_retakes?: TextFlag;
  retake_limit?: NumberText;
}

export interface MpQuestionRecord {
  id: number;
  text: string;
  required?: boolean;
  feedback?: string;
  options?: string[];
  answer?: string | string[];
  settings?: PhpObject<{ min?: NumberText; max?: NumberText; lowLabel?: string; highLabel?: string }>;
  type:
    | 'essay'
    | 'fill-blank'
    | 'true-false'
    | 'sort-values'
    | 'likert-scale'
    | 'match-matrix'
    | 'short-answer'
    | 'multiple-answer'
    | 'multiple-choice';
}

/** Quizzes have the `attempt`, assignments the `submission`. */
export interface MpGradeRecord {
  id: number;
  title: Title;
  allow_retakes?: TextFlag;
  allow_resubmission?: TextFlag;
  attempt?: MpWorkRecord;
  submission?: MpWorkRecord;
}

export interface MpAuthorRecord {
  author_id: number;
  name: string;
}
