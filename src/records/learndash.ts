// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type { AuthorRecord, CategoryRecord } from './blog';
import type {
  AccessRecord,
  Flag,
  MediaSizes,
  NumberText,
  OneOf,
  PhpObject,
  PlainText,
  RenderedText,
  RenderedTitle,
  Title,
} from './common';
import type { MemberRecord } from './members';
import type { BlockRecord } from './pages';
import type { ProductRecord } from './purchases';

export interface LockReason {
  code?: string;
  message?: string;
}

export interface FileLink {
  link?: string;
  filename?: string;
}

/**
 * Common to courses, lessons, topics and quizzes. The title is left to each of them, because a
 * quiz may have it as bare text.
 */
interface StudyBase {
  id: number;
  link?: string;
  date_gmt?: string;
  completed?: boolean;
  has_course_access?: boolean;
  has_content_access?: boolean;
  /**
   * An empty [] is truthy, so `if (error_message)` would show an open item as locked. Test for
   * `code` or `message`.
   */
  error_message?: PhpObject<LockReason>;
  materials?: string;
  fx_access?: AccessRecord;
}

/** Stored whole for offline use. */
export interface CourseRecord extends StudyBase {
  title: RenderedTitle;
  /**
   * Not a RenderedText, since `rendered` may be missing here; check it before handing it to code
   * that expects one.
   */
  content?: { rendered?: string; short?: string };
  content_native?: BlockRecord[];
  last_activity_time?: string;
  author?: number;
  featured_media?: PhpObject<MediaSizes>;
  cover_media?: PhpObject<MediaSizes>;
  video?: string;
  hide_content_table?: boolean;
  can_enroll?: boolean;
  is_closed?: boolean;
  purchasable?: boolean;
  price?: RenderedText;
  progression?: NumberText;
  offline_disabled?: boolean;
  show_start?: Flag;
  course_completion_page?: string;
  course_status?: PhpObject<{ is_seats_available?: boolean; btn_text?: string; tooltip?: string }>;
  certificate?: PhpObject<FileLink & { available?: boolean }>;
  /**
   * Sections in order, with lesson ids only. Two sections with [11, 12] and [13] give the running
   * order 11, 12, 13; the titles must come from the lessons' own records or the tree.
   */
  lessons?: { section_title?: string; lessons_list: number[]; completed?: boolean }[];
  /**
   * A course without a forum may have false or '' here, so test for truth before using it as an
   * id.
   */
  forum?: number | false | '';
  access_list?: number[];
  members?: MemberRecord[];
  enrolled_members?: number;
  categories?: number[];
  _embedded?: {
    members?: MemberRecord[];
    author?: AuthorRecord[];
    /**
     * Comes flat or as a list of lists, like `quizzes`. flat() makes both the same: [a, b] and
     * [[a, b]] each give a, b.
     */
    categories?: CategoryRecord[] | CategoryRecord[][];
    quizzes?: QuizRecord[] | QuizRecord[][];
    iap_products?: ProductRecord[][];
  };
}

export interface CourseCategoryRecord {
  id: number;
  name: PlainText;
  icon?: MediaSizes;
  courses: number[];
}

export interface CourseTreeRecord {
  /**
   * The steps as one flat list, beside the nested `lessons`. Each has its own `completed`, so a
   * step that gets done must be changed in both, or they disagree.
   */
  prenext: { id: number; type: 'lesson' | 'topic' | 'quiz'; parent: number; completed: boolean }[];
  lessons: TreeLesson[];
  /**
   * Despite its name a list. Quizzes also hang on lessons and on topics, so collecting them all
   * means visiting three levels.
   */
  quiz?: TreeQuiz[];
}

interface TreeItem {
  id: number;
  /**
   * Bare text, where the full records have an object with `rendered`.
   */
  title: Title;
  completed?: boolean;
  has_content_access?: boolean;
  error_message?: PhpObject<LockReason>;
}

export interface TreeQuiz extends TreeItem {
  has_course_access?: boolean;
  can_take_again?: boolean;
}

export interface TreeTopic extends TreeItem {
  quiz?: TreeQuiz[];
}

/**
 * As an extension of TreeTopic it has quizzes of its own beside those of its topics: a lesson with
 * one quiz and two topics with one each has three. Topics hold no further topics, so the nesting
 * ends there.
 */
export interface TreeLesson extends TreeTopic {
  /**
   * Numbers only: a text such as "40" is left out on reading, while the `progression` of a
   * CourseRecord may be text.
   */
  progression?: number;
  topics?: TreeTopic[];
}

interface StudyItem extends StudyBase {
  title: RenderedTitle;
  content?: RenderedText;
  excerpt?: RenderedText;
  /**
   * Check for a text first and parse it; JSON.parse throws on malformed text, so that needs
   * catching.
   */
  content_native?: BlockRecord[] | string; // a text is JSON
  menu_order?: number;
  video?: string;
  featured_media?: PhpObject<MediaSizes>;
  /**
   * In spite of its name `min` doesn't count minutes: 90 is a minute and a half.
   */
  duration?: PhpObject<{ min?: number; cookie_key?: string }>; // min: seconds
  can_comment?: boolean;
  assignment_upload?: boolean;
  course?: number;
  quizzes?: number[];
  /**
   * Can be [] as a whole. Its `assignment_upload` holds the limits, while the field of the same
   * name above is a mere boolean.
   */
  settings?: PhpObject<{ video?: VideoProgressRecord; assignment_upload?: AssignmentUploadRecord }>;
}

export interface LessonRecord extends StudyItem {
  topics?: number[];
  quiz_completed?: boolean;
  is_sample?: boolean;
  /**
   * Only the id: unlike a topic's `next_topic`, the next lesson isn't among the embedded records.
   */
  next_lesson?: number;
  _embedded?: { author?: AuthorRecord[]; course?: CourseRecord[]; quizzes?: QuizRecord[] };
}

export interface LearnTopicRecord extends StudyItem {
  lesson: number;
  next_topic?: number; // 0 = none
  _embedded?: {
    author?: AuthorRecord[];
    lesson?: LessonRecord[];
    course?: CourseRecord[];
    quizzes?: QuizRecord[];
    next_topic?: LearnTopicRecord[];
  };
}

export interface VideoProgressRecord {
  shown?: '' | 'BEFORE' | 'AFTER';
  auto_start?: boolean;
  show_controls?: boolean;
  cookie_key?: string;
  shown_after_lesson_video_auto_complete?: boolean;
  /**
   * Timers in JavaScript count milliseconds, so 5 or "5" must become 5000.
   */
  shown_after_lesson_video_auto_complete_delay?: NumberText; // seconds
  shown_after_lesson_video_show_complete_button?: boolean;
}

/** `file_size_limit` in MB. */
export interface AssignmentUploadRecord {
  file_extensions?: string[];
  file_size_limit?: NumberText;
  /**
   * The count may be text; compare it as a number, since between texts "10" is less than "9".
   */
  grading_type?: { upload_limit_count?: NumberText; auto_approve?: boolean; can_delete?: boolean };
}

export interface AssignmentRecord {
  id: number;
  title: RenderedTitle;
  /**
   * Decide by `status`, which may have other values than these two, and use `label` for display.
   */
  assignment_status?: { status: OneOf<'approved' | 'waiting_review'>; label: string };
  can_comment?: boolean;
  comments_count?: NumberText;
  file_link?: string;
  lesson?: number;
  topic?: number;
}

export interface QuizRecord extends StudyBase {
  /**
   * Use a text as it is and otherwise take `rendered`; reading `rendered` from a text gives
   * undefined.
   */
  title: RenderedTitle | Title;
  content?: RenderedText;
  content_native?: BlockRecord[];
  menu_order?: number;
  can_take_again?: boolean;
  _embedded?: { author?: AuthorRecord[] };
  mode?: 'Normal' | 'Back Button' | 'Check' | 'Single';
  settings?: QuizSettingsRecord;
  /**
   * Either level can be [] on its own, so check both before reading the saved state.
   */
  quiz_resume_activity?: PhpObject<{ data?: PhpObject<QuizResumeRecord> }>;
  form?: { id: number; type: string; fieldname: string; required: boolean; data?: string[] | null }[] | false;
}

/**
 * The template puts an underscore before each name, so 'autostart' is read as `_autostart`. All of
 * these are Flags, to be tested for truth; settings of other types are added after the &.
 */
export type QuizSettingsRecord = Partial<
  Record<
    `_${
      | 'disabledAnswerMark'
      | 'hideAnswerMessageBox'
      | 'numberedAnswer'
      | 'showReviewQuestion'
      | 'hideQuestionPositionOverview'
      | 'hideQuestionNumbering'
      | 'showCategory'
      | 'showPoints'
      | 'forcingQuestionSolve'
      | 'titleHidden'
      | 'formActivated'
      | 'quizSummaryHide'
      | 'autostart'
      | 'questionRandom'
      | 'showCategoryScore'
      | 'showAverageResult'
      | 'hideResultQuizTime'
      | 'hideResultPoints'
      | 'hideResultCorrectQuestion'
      | 'btnViewQuestionHidden'
      | 'btnRestartQuizHidden'
      | 'toplistActivated'
      | 'resultGradeEnabled'}`,
    Flag
  >
> & {
  _timeLimit?: number;
  _formShowPosition?: 0 | 1;
  _resultText?: unknown[];
  _toplistData?: { toplistDataShowLimit?: NumberText; toplistDataShowIn?: NumberText };
  _quiz_saving?: { quiz_resume?: Flag; quiz_resume_cookie_send_timer?: number }; // the timer in seconds
};

export interface QuizResumeRecord {
  items?: PhpObject<{ randomQuestions?: boolean; randomOrder?: number[] }>;
  /**
   * A null in `reviewBox` holds a place: in [null, x] the entry x is at position 1. Filtering the
   * nulls out would shift the later entries. Compare `lastQuestion` with null, as a truth test
   * would drop 0 too.
   */
  main?: { reviewBox?: (QuizReviewEntry | null)[]; lastQuestion?: number | null; nextQuestion?: number };
}

export interface QuizReviewEntry {
  solved?: boolean;
  correct?: boolean;
  incorrect?: boolean;
  review?: boolean;
  skip?: boolean;
  item?: { lockQuestion?: boolean };
  save?: string; // the app's own, on the first entry: which save this is
}

export interface QuizQuestionRecord {
  id: number;
  index: number; // from 1
  title?: RenderedText;
  title_native?: BlockRecord[];
  hint?: string;
  category?: string;
  points?: number;
  gradedType?: OneOf<'upload' | 'text'>;
  question_type:
    | 'free_answer'
    | 'cloze_answer'
    | 'single'
    | 'multiple'
    | 'sort_answer'
    | 'matrix_sort_answer'
    | 'assessment_answer'
    | 'essay';
  /**
   * An assessment's lists of items differ from options in that each element is itself an array;
   * check the first element with Array.isArray, and expect an empty list as well.
   */
  options?: QuizOption[] | AssessmentItem[][];
  options_1?: QuizOption[];
  resume_data?: PhpObject<{ value?: unknown }>;
}

/** A cloze question has one, with "{___}" for each gap. */
export interface QuizOption {
  title: string;
  value?: string;
  pos?: number;
}

/**
 * Narrow by `type` before touching `value`: it is one text for html, but a list for radio.
 */
export type AssessmentItem = { type: 'html'; value: string } | { type: 'radio'; value: string[] };

/** What the lists hold depends on the type of the question. */
export interface QuizVerdictRecord {
  isCorrect: boolean;
  message?: string;
  sentItems?: unknown[];
  /**
   * Compare with true first, then go through the list. A list is truthy even as [false, false], so
   * a truth test would pass wrong answers as right.
   */
  sentItemsCorrect?: true | boolean[];
  possibleItems?: unknown[];
}

export interface QuizResultRecord {
  /**
   * JSON keys are text and the index starts at 1, so the verdict on the first question is
   * answers['1'], not answers[0].
   */
  answers: Record<string, QuizVerdictRecord>; // by the question's index
  result: number;
  average_result?: number;
  is_pass: boolean;
  passing_percentage?: number;
  time?: number; // seconds
  awarded_points?: number;
  possible_points?: number;
  message?: string;
  cats?: { name: string; result: number }[];
  certificate?: PhpObject<FileLink>;
}

export interface QuizUploadRecord {
  filelink: string;
  filename: string;
}

/**
 * There is no id, and two entries may share a name, so the name alone can't serve as a key.
 */
export interface LeaderboardRecord {
  name: string;
  date: string;
  point: number;
  result: number;
}

export interface QuizAttemptRecord {
  /**
   * `ID` and `Date` keep their capitals, as keys of JSON are matched exactly. Without an `ID` the
   * title can be shown, but there is nothing to find the quiz by.
   */
  quiz?: { ID?: number; post_title: Title };
  Date: string;
  result: number;
  score: number;
  count: number;
  awarded_points: number;
  possible_points: number;
}

/**
 * `link` is optional by way of FileLink, so check it before offering to open the certificate.
 */
export interface CertificateRecord extends FileLink {
  title: RenderedTitle;
  type?: string;
  date?: string;
}
