/*
 * Defines each table's columns and their kinds, from which Table creates tables and converts
 * values. The kinds are written as lists of names and spread into one entry per column when the
 * module loads. Lessons are the exception: external code may alter their columns, which happens
 * once, at the first question about them, and holds until the app ends.
 */
import { getExternalCodeSetup } from '@/hooks/registry';

/** "list": texts joined by commas. "jsonText": as JSON only when it is a record or a list. */
type Kind = 'integer' | 'text' | 'flag' | 'json' | 'list' | 'jsonText';
/**
 * The type is any text, not just a Kind, since external code may bring its own. A type that isn't
 * known here gets a TEXT column, and its texts are read back unchanged.
 */
type Columns = Record<string, { type: string; nullable?: boolean; primary?: boolean }>;

const columns = (kinds: Partial<Record<Kind, string>>, nullable: boolean): Columns =>
  Object.fromEntries(
    Object.entries(kinds).flatMap(([type, names]) =>
      names.split(' ').map(name => [name, { type, nullable }] as const),
    ),
  );

/**
 * Required columns become NOT NULL, so saving a record without them fails; the others may stay
 * empty. For example, { integer: 'siteId userId' } as required gives two integer columns that must
 * have a value.
 */
const table = (id: Kind, required: Partial<Record<Kind, string>>, others: Partial<Record<Kind, string>>) => ({
  id: { type: id, primary: true },
  ...columns(required, false),
  ...columns(others, true),
});

const owner = 'siteId userId';
const dates = 'date date_gmt modified modified_gmt';

/** Named like the fields of the site's records. Phones hold such tables: a change needs a migration. */
const tables = {
  Course: table(
    'integer',
    { integer: owner },
    {
      integer: 'author menu_order progression points group forum parent',
      text: `${dates} link slug materials video last_activity_time`,
      flag: 'has_course_access has_content_access purchasable hide_content_table is_closed completed quiz_completed featured',
      json: 'title content excerpt featured_media cover_media price duration lessons quizzes certificate',
      list: 'categories tags module error_message access_list',
      jsonText: 'content_native excerpt_native _embedded _links fxapp_products',
    },
  ),
  CourseDetails: table('integer', { integer: owner, text: 'data' }, {}),
  Lesson: table(
    'integer',
    { integer: owner },
    {
      integer: 'author menu_order course next_lesson comments_count',
      text: `${dates} link slug materials video complexity`,
      flag: 'has_course_access has_content_access assignment_upload is_sample completed quiz_completed can_complete can_comment',
      json: 'title content excerpt featured_media duration topics quizzes fx_access',
      list: 'error_message module',
      jsonText: 'content_native excerpt_native _links _embedded settings',
    },
  ),
  Topic: table(
    'integer',
    { integer: owner },
    {
      integer: 'author menu_order course lesson next_topic',
      text: `${dates} link slug materials video password`,
      flag: 'has_course_access has_content_access assignment_upload completed quiz_completed',
      json: 'title content excerpt featured_media duration quizzes guid',
      list: 'category tag error_message module',
      jsonText: 'content_native _links _embedded settings',
    },
  ),
  Download: table(
    'text',
    { integer: `${owner} dateAdded`, text: 'type status' },
    {
      integer: 'postId dateCompleted lastModified attempts',
      text: 'parentId path mime url assetId',
      flag: 'recursive',
    },
  ),
  Member: table(
    'integer',
    { integer: owner },
    {
      integer: 'points replies_created_count topics_started_count',
      text: 'bbp_user_profile_url description forum_role link name nicename slug url',
      json: 'avatar_urls loggedin_user_permissions push_notification_settings user_points',
      jsonText: 'member_rest meta _links',
    },
  ),
  QueuedRequest: table(
    'text',
    { integer: `${owner} courseId dateAdded attempts`, text: 'api status', json: 'args' },
    { integer: 'moderatorId', json: 'onSuccess onError' },
  ),
} satisfies Record<string, Columns>;

export type TableName = keyof typeof tables;
/**
 * In the order of the definitions; opening the database creates a table for each.
 */
export const tableNames = Object.keys(tables) as TableName[];

/**
 * Kept so that creating, reading and writing lessons all go by the same columns.
 */
let lessonColumns: Columns | undefined;

/**
 * External code has to be set up before the first call for 'Lesson', which comes as soon as the
 * database is opened: what it registers later has no effect on the columns. The other tables are
 * returned as defined.
 */
export function columnsOf(name: TableName): Columns {
  if (name !== 'Lesson') return tables[name];
  const { lessonEntities } = getExternalCodeSetup().sqliteApi;
  return (lessonColumns ??= { ...lessonEntities(tables.Lesson) });
}
