/*
 * Turns calls about courses, lessons, quizzes and assignments into requests to the MemberPress
 * routes, and takes course categories from WordPress and groups from the community routes. Where
 * an entry lists its arguments as a tuple, ids come first, then the query or body, then the
 * headers; where it has a `with`, that function sorts the arguments into ids, data and headers
 * itself. Ids fill the colons of a path from left to right.
 */
import type { Id } from '@/common/records';
import type { FilePart } from '@/platform/http/types';
import type { CategoryRecord } from '@/records/blog';
import type { GroupRecord } from '@/records/groups';
import type {
  MpAssignmentRecord,
  MpAuthorRecord,
  MpCourseRecord,
  MpGradeRecord,
  MpLessonRecord,
  MpQuizRecord,
  MpSectionsRecord,
  MpSettingsRecord,
} from '@/records/memberpress';

import { type Query, community, routes, wordpress } from '../endpoint';
import { toForm } from '../form';
import type { HeaderValues } from '../request';

/**
 * Read by mpSingleAssignmentComplete alone, which sends either the file or the other two fields,
 * never both. The whole object may be null or missing as well.
 */
interface Submission {
  file?: FilePart | null;
  upload_url?: string | null; // in place of a file
  /**
   * Goes out under the name `text`; an empty essay counts as none.
   */
  essayContent?: string | null;
}

// Visitors who aren't signed in send the site's own key in a last argument.
type Visitor = HeaderValues;

const press = routes('wp-json/mp/v1/');
/**
 * Drops the course id, so the groups and grades asked for this way are narrowed only by what the
 * caller puts in the query: (7, { page: 2 }) gives { data: { page: 2 } } and the 7 goes nowhere.
 */
const withoutCourse = (_courseId: Id, query: Query, headers?: Visitor) => ({ data: query, headers });

/** MemberPress courses, lessons, quizzes, assignments and grades. */
export const memberpress = {
  getMpLmsSettings: press
    .get('courses/settings')
    .with((headers?: Visitor) => ({ headers }))
    .any<MpSettingsRecord>(),
  mpFetchCourse: press.get<[query: Query, headers?: Visitor]>('courses').listFull<MpCourseRecord>(),
  mpFetchCourseCategories: wordpress.get<[query: Query]>('mpcs-course-categories').listFull<CategoryRecord>(),
  mpFetchCourseAuthor: press.get<[query: Query]>('courses/authors').listFull<MpAuthorRecord>(),
  mpFetchSingleCourse: press
    .get<[courseId: Id, query?: Query, headers?: Visitor]>('courses/:')
    .anyFull<MpCourseRecord>(),
  mpFetchCourseTree: press
    .get<[courseId: Id, query?: Query, headers?: Visitor]>('courses/:/sections')
    .anyFull<MpSectionsRecord>(),
  mpFetchCourseGroups: community.get('groups').with(withoutCourse).anyFull<GroupRecord[]>(),
  mpStartCourse: press
    .post<[courseId: Id, body?: object, headers?: Visitor]>('courses/:/start')
    .doneFull<unknown>(),
  mpCompleteCourse: press
    .post<[courseId: Id, body?: object, headers?: Visitor]>('courses/:/complete')
    .doneFull<unknown>(),

  mpFetchSingleLesson: press
    .get<[lessonId: Id, query?: Query, headers?: Visitor]>('lessons/:')
    .anyFull<MpLessonRecord>(),
  mpSingleLessonStart: press
    .post<[lessonId: Id, body?: object, headers?: Visitor]>('lessons/:/start')
    .doneFull<Partial<MpLessonRecord> | true>(),
  mpSingleLessonComplete: press
    .post<[lessonId: Id, body?: object, headers?: Visitor]>('lessons/:/complete')
    .doneFull<Partial<MpLessonRecord> | true>(),
  mpFetchSingleQuiz: press
    .get<[quizId: Id, query?: Query, headers?: Visitor]>('quizzes/:')
    .anyFull<MpQuizRecord>(),
  mpStartQuiz: press
    .post<[quizId: Id, body?: object, headers?: Visitor]>('quizzes/:/start')
    .doneFull<Partial<MpQuizRecord>>(),
  mpSubmitQuiz: press
    .post<[quizId: Id, body?: object, headers?: Visitor]>('quizzes/:/complete')
    .doneFull<Partial<MpQuizRecord>>(),

  mpFetchSingleAssignment: press
    .get<[assignmentId: Id, query?: Query, headers?: Visitor]>('assignments/:')
    .anyFull<MpAssignmentRecord>(),
  mpSingleAssignmentStart: press
    .post<[assignmentId: Id, body?: object, headers?: Visitor]>('assignments/:/start')
    .doneFull<Partial<MpAssignmentRecord> | true>(),
  mpSingleAssignmentComplete: press
    .post('assignments/:/complete')
    .with((userId: Id, assignmentId: Id, submission?: Submission | null, headers?: Visitor) => {
      // A null submission can't be destructured, hence the empty object; all three names are then
      // undefined.
      const { file, upload_url, essayContent } = submission ?? {};
      const ids = [assignmentId];
      // A file needs a multipart form, and it wins over an essay or an address given with it. For
      // member 4 the form has the part user_id with the text "4", then the part upload_file.
      if (file) return { ids, data: toForm({ user_id: userId, upload_file: file }) };
      // Without a file the fields go as a plain object. Null and empty texts become undefined, so
      // a submission with only an essay doesn't carry an empty upload_url beside it.
      const data = {
        user_id: userId,
        text: essayContent || undefined,
        upload_url: upload_url || undefined,
      };
      return { ids, data, headers };
    })
    .doneFull<Partial<MpAssignmentRecord>>(),
  mpDeleteSingleAssignmentSubmisstionDelete: press
    .delete('assignments/:/submissions/:')
    .with((userId: Id, assignmentId: Id, submissionId: Id, headers?: Visitor) => ({
      ids: [assignmentId, submissionId],
      data: { user_id: userId },
      headers,
    }))
    .doneFull<unknown>(),
  mpFetchQuizGrade: press.get('quizzes').with(withoutCourse).anyFull<MpGradeRecord[]>(),
  mpFetchAssignmentGrade: press.get('assignments').with(withoutCourse).anyFull<MpGradeRecord[]>(),
};
