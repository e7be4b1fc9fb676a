/*
 * Reads fields that the view models of courses share, and gives usable values where a record has
 * none. Much of it deals with the forms in which data arrives: PHP's empty list in place of a map,
 * or blocks as JSON text.
 */
import { fromPhp } from '@/common/records';
import { titleTrim } from '@/common/text';
import type { AuthorRecord } from '@/records/blog';
import type { LessonRecord, VideoProgressRecord } from '@/records/learndash';
import type { BlockRecord } from '@/records/pages';

type StudyItem = Pick<LessonRecord, 'completed' | 'duration'>;

/** Seconds that a member must stay before they can complete the item. */
export const requiredSeconds = ({ duration }: StudyItem): number | undefined => fromPhp(duration).min;

/**
 * Unknown access counts as none. With `{ min: 60 }`, access and no completion it is true; a `min`
 * of 0 or none at all makes it false.
 */
export const isTimerRequired = (item: StudyItem, hasAccess: boolean | undefined): boolean => {
  const seconds = requiredSeconds(item);
  return !item.completed && Boolean(hasAccess) && typeof seconds === 'number' && seconds > 0;
};

export const authorOf = (item: { _embedded?: { author?: AuthorRecord[] } }) => {
  const author = item._embedded?.author?.[0];
  return { name: titleTrim(author?.name), avatar: author?.avatar_urls?.[48] ?? '' };
};

/** Downloaded courses keep their blocks as JSON text. */
export function blocksOf(content: BlockRecord[] | string | null | undefined): BlockRecord[] {
  // A list is passed on as it is, not copied.
  if (typeof content !== 'string') return Array.isArray(content) ? content : [];
  try {
    const parsed: unknown = JSON.parse(content);
    // Valid JSON needn't be a list: `{}` or `null` gives no blocks either.
    return Array.isArray(parsed) ? (parsed as BlockRecord[]) : [];
  } catch {
    return [];
  }
}

const noVideoProgress: VideoProgressRecord = {
  shown: '',
  auto_start: false,
  show_controls: true,
  shown_after_lesson_video_auto_complete: false,
  shown_after_lesson_video_auto_complete_delay: 0, // seconds
  shown_after_lesson_video_show_complete_button: false,
};

type StudySettings = Exclude<NonNullable<LessonRecord['settings']>, never[]>;
const usualSettings: StudySettings = { video: noVideoProgress, assignment_upload: {} };

/**
 * Settings that are there pass unchanged, without missing fields being filled in. Otherwise every
 * caller gets the same `usualSettings` object, so nobody may write to it.
 */
export const settingsOf = ({ settings }: Pick<LessonRecord, 'settings'>): StudySettings =>
  settings && !Array.isArray(settings) ? settings : usualSettings;
