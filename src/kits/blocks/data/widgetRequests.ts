import { normalize, type Schema } from 'normalizr';

import { withQuery } from '@/api/query';
import { fromPhp, type Id, isEmptyObject, removeEmptyValues } from '@/common/records';
import type { BlockRecord } from '@/records/pages';
import { activities, blogs, courses, forums, groups, notifications, topics, users } from '@/store/schemas';

import { BlockTypes } from './blockTypes';
import { dataOf } from './dataOf';

export const sourceOf = (block: BlockRecord) => fromPhp(dataOf(block).data_source);

/** What the widget asks the site for. */
export const paramsOf = (block: BlockRecord): Record<string, unknown> =>
  fromPhp(sourceOf(block).request_params);

/** A directory loads its rows page by page, in its own way. */
export const hasContentToLoad = (block: BlockRecord): boolean =>
  Boolean(sourceOf(block).route) && block.type !== BlockTypes.NORVEL_DIRECTORY;

/** The path of a widget's content, below /wp-json. */
export function widgetPath(block: BlockRecord, userId: Id | undefined): string {
  const { route = '' } = sourceOf(block);
  const params = { ...paramsOf(block) };
  if (route === '/wp/v2/posts') params._embed = true;
  if (block.type === BlockTypes.NORVEL_MPCOURSES) {
    params.user_id = userId;
    const { include } = params;
    if (Array.isArray(include) && include.length > 0) params.per_page = include.length;
  }
  return withQuery(route, removeEmptyValues(params));
}

const schemas: Readonly<Record<string, Schema>> = {
  [BlockTypes.NORVEL_TOPICS]: topics,
  [BlockTypes.NORVEL_FORUMS]: forums,
  [BlockTypes.NORVEL_GROUPS]: groups,
  [BlockTypes.NORVEL_POSTS]: blogs,
  [BlockTypes.NORVEL_COURSES]: courses,
  [BlockTypes.NORVEL_TUTOR_COURSES]: courses,
  [BlockTypes.NORVEL_MEMBERS]: users,
  [BlockTypes.NORVEL_NOTIFICATIONS]: notifications,
  [BlockTypes.NORVEL_ACTIVITY]: activities,
};

const nothing = { entities: {}, result: [] };

/** The records of an answer, in the form in which features keep theirs. Other answers stay as they are. */
export function readAnswer(block: BlockRecord, body: unknown): unknown {
  const schema = schemas[block.type];
  if (schema) return normalize(body, schema);
  if (typeof body === 'string') return body || nothing;
  const isEmpty = isEmptyObject(body as object | null);
  const mayBeRecord = !isEmptyObject(paramsOf(block));
  return isEmpty || !(mayBeRecord || Array.isArray(body)) ? nothing : body;
}
