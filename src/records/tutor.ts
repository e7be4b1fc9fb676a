// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type { CategoryRecord } from './blog';
import type {
  AccessRecord,
  MediaSizes,
  NumberText,
  OneOf,
  PhpMap,
  PhpObject,
  RenderedText,
  RenderedTitle,
  TextFlag,
  Title,
} from './common';
import type { ProductRecord } from './purchases';

/**
 * PHP encodes an array as a JSON list only when its keys run 0, 1, 2 without a gap. Keys 0 and 2
 * arrive as {"0": "a", "2": "b"}, on which map() fails, while Object.values gives ["a", "b"] for
 * either form.
 */
export type TutorList = string[] | Record<string, string>; // a record counts as the list of its values

export interface TutorPerson {
  id: NumberText;
  name: string;
  avatar?: string;
}

/** Switches that are on hold "on". */
export interface TutorSettingsRecord {
  /**
   * Lets settings not named below be read too, as unknown, so they must be narrowed before use.
   */
  [key: string]: unknown;
  /**
   * The generated shape holds this as plain text, so a value other than 'strict' can still arrive;
   * code needs a branch for it.
   */
  course_completion_process?: OneOf<'strict'>;
  course_archive_filter_sorting?: string;
  course_permalink_base?: string;
  hide_quiz_details?: string;
  supported_course_filters?: PhpMap<unknown>;
  quiz_when_time_expires?: OneOf<'auto_submit' | 'auto_abandon'>;
}

export interface TutorVideoRecord {
  /**
   * Matches keys such as source_youtube, but not source itself, which lacks the underscore and so
   * is declared on its own.
   */
  [source: `source_${string}`]: string | undefined;
  source?: string;
  video_attachment_url?: string;
  video_poster_url?: string;
  video_shortcode_html?: string;
}

export interface TutorCourseRecord {
  id: number;
  link?: string;
  date_gmt?: string;
  modified_gmt?: string;
  title: RenderedTitle;
  content?: RenderedText;
  course_validity?: string;
  is_public?: boolean;
  is_wishlisted?: boolean;
  purchasable?: boolean;
  course_full?: boolean;
  featured_media?: PhpObject<MediaSizes>;
  has_course_access?: boolean;
  has_content_access?: boolean;
  has_course_certificate?: boolean;
  certificate_url?: string;
  completed?: boolean;
  has_enrolled?: boolean;
  /**
   * The dates sit one level down and each step is optional, so read them with ?. throughout.
   */
  enrolled?: PhpObject<{ enrolled_data?: { post_date?: string; post_date_gmt?: string } }>;
  author_data?: TutorPerson;
  instructors?: TutorPerson[];
  total_enrolled?: number;
  level?: string;
  duration?: PhpObject<{ hours?: NumberText; minutes?: NumberText }>;
  progression?: { completed_percent: number; completed_count: number; total_count: number };
  price?: PhpMap<unknown>;
  tabs?: PhpMap<{ title: string }>;
  ratings?: { rating_count: number; rating_sum: number; rating_avg: NumberText };
  ratings_settings?: { can_review?: boolean };
  buttons?: PhpObject<{ show_retake_course_btn?: boolean }>;
  additional_info?: PhpObject<{
    video?: TutorVideoRecord;
    material?: TutorList;
    benefits?: TutorList;
    requirements?: TutorList;
    target_audience?: TutorList;
  }>;
  course_prerequisite?: { id: number; thumb?: string; title: Title; completed: boolean }[];
  fx_access?: AccessRecord;
  /**
   * WordPress gives a list of responses for each link, and here each response is itself a list:
   * the first category is categories[0][0]. Flatten one level to get them all.
   */
  _embedded?: {
    tags?: CategoryRecord[][];
    categories?: CategoryRecord[][];
    iap_products?: ProductRecord[][];
  };
}

/**
 * In the shape for getTutorCourseContent, topics is not marked as required, though children is.
 * Default topics to an empty list before walking the tree.
 */
export interface TutorContentRecord {
  topics: { id: number; title: Title; children: TutorContentItem[] }[];
}

export interface TutorContentItem {
  id: number;
  title: Title;
  /**
   * Checked at run time only as text, so a switch over the three kinds needs a default case.
   */
  type: 'lesson' | 'tutor_quiz' | 'tutor_assignments';
  completed?: boolean;
  attempt_ended?: boolean;
  result?: string;
}

/**
 * Shared by course resources, lesson attachments and the files of an assignment. Just name and url
 * are required, so id can't serve as a list key without a fallback.
 */
export interface TutorFile {
  id?: number;
  name: string;
  url: string;
  size?: NumberText;
  ext?: string;
  size_bytes?: number;
  type?: string;
  uploaded_path?: string;
}

export interface TutorLessonRecord {
  id: number;
  course: number;
  title: RenderedTitle;
  content?: RenderedText;
  /**
   * PHP encodes an empty array as [], which is truthy in JavaScript. Test a field inside, such as
   * source, rather than the object.
   */
  video?: PhpObject<TutorVideoRecord>;
  completed?: boolean;
  can_complete?: boolean;
  can_comment?: boolean;
  has_attachment?: boolean;
  featured_media?: PhpObject<MediaSizes>;
  attachments?: TutorFile[];
  fx_access?: AccessRecord;
}

/**
 * Replies nest to no fixed depth, so walk them recursively and take a lacking list as empty.
 */
export interface TutorCommentRecord {
  id: number;
  author: string;
  author_avatar?: string;
  date: string;
  content: RenderedText;
  replies?: TutorCommentRecord[];
}

/**
 * Loading, starting and posting an assignment all answer with this record. Everything but id and
 * title is optional, so one answer may lack what another held.
 */
export interface TutorAssignmentRecord {
  id: number;
  course?: number;
  title: RenderedTitle;
  content?: RenderedText;
  can_submit?: boolean;
  is_submitting?: number; // the submission's id, 0 = not begun
  fx_access?: AccessRecord;
  attachments?: { id: number; name: string; file_size?: string; attachment_url: string }[];
  submit_info?: PhpObject<{ comment_ID?: number; comment_content?: string; comment_date_readable?: string }>;
  settings?: {
    allowed_upload_files?: NumberText;
    file_upload_limit?: NumberText;
    total_mark?: NumberText;
    pass_mark?: NumberText;
    /**
     * Check deadline for 'expired' before any arithmetic, which would give NaN.
     */
    time_duration?: { value: NumberText; time: string; deadline?: number | 'expired' };
  };
  my_assignment?: { result?: string; submitted_content?: string; attached_files?: TutorFile[] };
  results?: PhpObject<{
    submit_id?: number;
    max_mark?: NumberText;
    pass_mark?: NumberText;
    given_mark?: NumberText;
    is_reviewed_by_instructor?: string;
  }>;
  instructor_note?: PhpObject<{ instructor_note?: string; is_reviewed_by_instructor?: string }>;
}

export interface TutorQuizRecord {
  id: number;
  course: number;
  title: RenderedTitle;
  content?: RenderedText;
  fx_access?: AccessRecord;
  quiz_info?: {
    total_questions?: number;
    quiz_time?: { value: number; type: string };
    passing_grade?: NumberText;
  };
  settings?: {
    attempts_allowed?: NumberText; // 0 = no limit
    passing_grade?: NumberText;
    feedback_mode?: OneOf<'retry' | 'reveal'>;
    quiz_auto_start?: TextFlag;
    time_limit?: { time_value: NumberText; time_type: string };
    hide_quiz_time_display?: TextFlag;
    question_layout_view?: OneOf<'question_pagination'>;
    hide_question_number_overview?: TextFlag;
    short_answer_characters_limit?: NumberText;
    open_ended_answer_characters_limit?: NumberText;
  };
  /**
   * With 3 attempts allowed and 2 made, 1 is left. Where 0 stands for no limit, the same
   * subtraction gives -2, so test for 0 first.
   */
  quiz_activity?: {
    attempts_allowed?: NumberText;
    attempted_count?: number;
    /**
     * Index 0 is the newest attempt, or undefined when the list is empty; re-sorting would break
     * that.
     */
    quiz_attempts?: TutorAttemptRecord[]; // latest first
  };
  quiz_question_ans?: TutorQuizQuestion[];
}

export interface TutorAttemptRecord {
  attempt_id: number;
  quiz_id: number;
  attempt_status: OneOf<'attempt_started' | 'attempt_ended' | 'review_required'>;
  attempt_started_at: string;
  /**
   * May be absent or null, so compare with == null to cover both.
   */
  attempt_ended_at?: string | null;
  total_questions: NumberText;
  total_answered_questions?: NumberText;
  total_marks: NumberText;
  /**
   * Earning 7 of 10 marks is 70%, but a total of 0 makes the division NaN.
   */
  earned_marks: NumberText;
  correct_answer?: number;
  incorrect_answer?: number;
}

export interface TutorQuizQuestion {
  question: {
    question_id: number;
    question_type: string;
    question_title: Title;
    question_description?: string;
    question_mark?: NumberText;
    show_question_mark?: TextFlag;
    answer_required?: boolean;
    question_settings?: { randomize_question?: TextFlag; has_multiple_correct_answer?: TextFlag };
  };
  answers: {
    answer_id: number;
    answer_title: Title;
    answer_view_format?: 'text' | 'image' | 'text_image';
    /**
     * Both the object and image_url are optional, even for the formats 'image' and 'text_image',
     * so keep answer_title as a fallback.
     */
    image_data?: PhpObject<{ image_url?: string }>;
    is_correct?: TextFlag;
  }[];
}

export interface TutorAttemptResultRecord {
  type: { name: string };
  title: Title;
  given_answer: string;
  correct_answer: string;
  /**
   * Capitalised, unlike the other status texts, and compared exactly: 'correct' would not match.
   */
  result: OneOf<'Correct' | 'Incorrect'>;
  explanation?: string;
}

export interface TutorGradebookRecord {
  /**
   * Optional, while grades is required but may be empty. The name is gradename here and grade_name
   * in the rows.
   */
  final_grade?: { gradename: string; color: string; gradepoint_only?: NumberText; gradescale?: NumberText };
  grades: TutorGradeRecord[];
}

export interface TutorGradeRecord {
  gradebook_id: number;
  result_for: string;
  title: Title;
  earned_grade_point?: NumberText;
  grade_point?: NumberText;
  grade_name?: string;
  grade_config?: string; // PHP-serialised
  course_id?: number;
  quiz_id?: number;
  assignment_id?: number;
}

/**
 * Serves questions and answers alike, which is why both content fields are optional; the endpoint
 * called tells which one to expect.
 */
export interface TutorQuestionRecord {
  id: number;
  course_id: number;
  created_at_gmt: string;
  question_content?: string;
  answer_content?: string;
  answer_count?: NumberText;
  user_id: number;
  display_name: string;
  user_avatar?: string;
}

export interface TutorReviewsRecord {
  data: {
    rating_avg: NumberText;
    rating_count: number;
    /**
     * All five keys are required, so a rating nobody gave needs a 0. Three 5s and one 4 make a
     * count of 4 and an average of 19 / 4 = 4.75.
     */
    count_by_value: Record<'1' | '2' | '3' | '4' | '5', number>;
    reviews: TutorReviewRecord[];
    my_reviews: TutorReviewRecord[];
  };
}

export interface TutorReviewRecord {
  comment_ID: NumberText;
  comment_content: string;
  comment_date: string;
  rating: NumberText;
  /**
   * In WordPress 'hold' marks a comment that awaits moderation.
   */
  comment_status: OneOf<'approved' | 'hold'>;
  comment_author: string;
  user_avatar?: string;
  user_id: NumberText;
}

/** Answered as `{ data: […] }`. */
export interface TutorAnnouncementRecord {
  ID: number;
  post_title: Title;
  post_content: string;
  date: string;
  author_name: string;
  author_avatar?: string;
}

export interface TutorNotificationRecord {
  ID: number;
  title: Title;
  content?: string;
  /**
   * Required, unlike read, so this is the field to rely on.
   */
  status: 'READ' | 'UNREAD';
  read?: boolean;
  /**
   * Text for display; sorting by it would not give the order in time.
   */
  created_at_readable: string;
  post_id?: number;
}
