import { decodeHtmlEntities } from '@/common/text';
import { getVideoInfo } from '@/common/videos';
import { orNothing } from '@/hooks/faults';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { CourseRecord, LearnTopicRecord, LessonRecord } from '@/records/learndash';
import type { BlockRecord } from '@/records/pages';

import { getAllLessonIdsFromCourse } from '../../courses/data/courseTree';
import type { DownloadParams } from '../types';

const sign = String.raw`[-+&@#/%=~|$?!:,.\w]`;
const group = String.raw`\(${sign}*\)`;
const beginning = String.raw`\b(?:(?:https?|ftp|file)://|www\.|ftp\.)`;
const address = new RegExp(`${beginning}(?:${group}|${sign})*(?:${group}|[+&@#/%=~|$\\w])`, 'gi');

/** The addresses in a text, each once. Signs that end a sentence belong to none. */
export const getUrlsFromContent = (text: string | null | undefined): string[] => [
  ...new Set(text?.match(address)),
];

/** A video service's page is no file, except where the site can ask the service for one. */
export const isVideoDownloadable = (url: string): boolean =>
  [undefined, 'vimeo'].includes(getVideoInfo(url).provider);

/** Follows a dotted path; a list gives each of its values. */
function valuesAt(record: unknown, path: string): unknown[] {
  const value = path
    .split('.')
    .reduce<unknown>((inner, name) => (inner as Record<string, unknown> | null | undefined)?.[name], record);
  return [value].flat();
}

const places: Readonly<Record<string, string>> = {
  'core/audio': 'data.src',
  'core/video': 'data.src',
  'core/image': 'data.src',
  'core/embed': 'data.src',
  'core/media-text': 'data.url',
  'core/cover': 'data.url',
  'core/file': 'data.file_url',
  'core/gallery': 'data.url',
};

function urlsOfBlock(block: BlockRecord): unknown[] {
  const own = valuesAt(block, places[block.type] ?? '').filter(
    url => block.type !== 'core/embed' || getVideoInfo(String(url)).provider === 'vimeo',
  );
  const rules = orNothing(getExternalCodeSetup().blocksApi.addedBlockAssetsToDownload)() ?? [];
  const added = rules
    .filter(({ blockType }) => blockType === block.type)
    .flatMap(({ downloadableAssets }) => downloadableAssets.flatMap(path => valuesAt(block, path)));
  return [...own, ...added];
}

/** Files in blocks, and in those one level below columns and groups. */
function urlsOfBlocks(blocks: unknown): unknown[] {
  if (!Array.isArray(blocks)) return [];
  return (blocks as BlockRecord[]).flatMap(block => {
    if (!block.data) return [];
    if (block.type === 'core/columns')
      return [block.data].flat(2).flatMap(each => urlsOfBlock(each as BlockRecord));
    if (block.type === 'core/group') return (block.group_blocks ?? []).flatMap(urlsOfBlock);
    return urlsOfBlock(block);
  });
}

/** Without blocks a text is read as it was written: with these pictures, sounds and films. */
const urlsOfText = (html = ''): string[] =>
  Array.from(html.matchAll(/<(?:img|source|video|audio)\b[^>]*?\ssrc="([^"]+)"/gi), ([, url = '']) =>
    decodeHtmlEntities(url),
  );

const urlsOfContent = (blocks: unknown, text: { rendered?: string } | undefined): unknown[] =>
  Array.isArray(blocks) && blocks.length > 0 ? urlsOfBlocks(blocks) : urlsOfText(text?.rendered);

const urlsOfMaterials = (html: string | null | undefined): string[] =>
  getUrlsFromContent(decodeHtmlEntities(html ?? ''));

const assets = (postId: number, urls: readonly unknown[]): DownloadParams[] =>
  urls.flatMap(found => {
    const url = String(found).replace(/^www\./i, 'https://$&');
    return /^(?:blob:)?https?:/i.test(url) ? [{ type: 'asset', postId, url }] : [];
  });

const picturesOf = (media: CourseRecord['featured_media']): unknown[] =>
  media && !Array.isArray(media) ? [media.small, media.large] : [];

/** All that a course needs besides its own record, in the order of fetching. */
export function contentsOfCourse(course: CourseRecord): DownloadParams[] {
  const { id, certificate, _embedded } = course;
  const { link, filename } = certificate && !Array.isArray(certificate) ? certificate : {};
  return [
    { type: 'courseDetails', postId: id },
    ...getAllLessonIdsFromCourse(course).map((postId): DownloadParams => ({
      type: 'lesson',
      postId,
      recursive: true,
    })),
    ...assets(id, [
      ...picturesOf(course.featured_media),
      ...picturesOf(course.cover_media),
      course.video,
      ...urlsOfMaterials(course.materials),
      ...Object.values(_embedded?.author?.[0]?.avatar_urls ?? {}),
    ]),
    ...(link && filename ? assets(id, [link]).map(asset => ({ ...asset, path: filename })) : []),
    ...assets(id, [
      ...urlsOfContent(course.content_native, course.content),
      ...urlsOfBlocks((course as { excerpt_native?: unknown }).excerpt_native),
    ]),
  ];
}

const filesOfStep = (step: LessonRecord | LearnTopicRecord): DownloadParams[] =>
  assets(step.id, [
    ...picturesOf(step.featured_media),
    ...urlsOfMaterials(step.materials),
    ...(step.video && isVideoDownloadable(step.video) ? [step.video] : []),
    ...urlsOfContent(step.content_native, step.content),
  ]);

export const contentsOfLesson = (lesson: LessonRecord): DownloadParams[] => [
  ...(lesson.topics ?? []).map((postId): DownloadParams => ({ type: 'topic', postId, recursive: true })),
  ...filesOfStep(lesson),
];

export const contentsOfTopic = filesOfStep;
