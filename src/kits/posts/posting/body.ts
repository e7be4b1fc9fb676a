import { getUTCDateTime } from '@/common/dates';
import { type Id, removeEmptyValues } from '@/common/records';
import type { ActivityBody, ActivityCommentsRecord, ActivityRecord } from '@/records/activity';

import type { ActivityUpdates, NewActivityParams } from '../actions';
import { ActivityStatus, ActivityTypes } from '../vocabulary';
import { readLongDate } from './longDate';

type Language = string | null | undefined;
type Uploads = readonly object[] | null | undefined;

const idsOf = (items: Uploads, name: 'id' | 'upload_id') =>
  Array.isArray(items) ? items.map(item => (item as Record<string, number>)[name]) : [];

/** A date that can't be read goes out as it is: the site refuses it, and nothing appears too early. */
function schedule(date: string | undefined, component: string | undefined, language: Language) {
  if (!date) return {};
  const read = readLongDate(date, language);
  return {
    activity_status: ActivityStatus.scheduled,
    date: read ? getUTCDateTime(read).replace('T', ' ') : date,
    component: component || 'activity',
    type: ActivityTypes.activityUpdate,
  };
}

/** What a new post or reply sends. */
export function paramsMapper(
  params: NewActivityParams & { parent_id?: Id },
  language: Language,
): Partial<ActivityBody> {
  const { medias, videos, files, gif, date, fx_poll_id, ...fields } = params;
  const body = {
    ...fields,
    bp_documents: idsOf(files, 'id'),
    bp_videos: idsOf(videos, 'upload_id'),
    bp_media_ids: idsOf(medias, 'upload_id'),
    fx_poll_id,
    ...schedule(date, fields.component, language),
    ...(gif?.url && { media_gif: gif }),
  };
  return removeEmptyValues(body, true) as Partial<ActivityBody>;
}

/** What an edit sends: also what has been emptied. */
export function updateBody({ date, ...updates }: ActivityUpdates, language: Language): Partial<ActivityBody> {
  const { medias, videos, files, component } = updates;
  return {
    ...updates,
    ...(files && { bp_documents: idsOf(files, 'id') }),
    ...(medias && { bp_media_ids: idsOf(medias, 'upload_id') }),
    ...(videos && { bp_videos: idsOf(videos, 'upload_id') }),
    ...schedule(date, component, language),
  } as Partial<ActivityBody>;
}

/** Every comment of a thread, at any depth, by its id. */
export const commentMap = (comments: readonly ActivityRecord[]): Record<string, ActivityRecord> =>
  Object.fromEntries(
    comments.flatMap(comment => [
      [String(comment.id), comment] as const,
      ...Object.entries(commentMap(comment.comments ?? [])),
    ]),
  );

export function checkReply(answer: Partial<ActivityCommentsRecord>): ActivityRecord[] {
  if (answer.created && Array.isArray(answer.comments)) return answer.comments;
  throw new Error('API response validation error: a reply without its thread.');
}
