import type { Id } from '@/common/records';
import type { Audience, LinkPreviewFields } from '@/records/common';

type Uploads = readonly object[];

/** What the composer hands over. An edit leaves undefined what it doesn't touch: that stays as the site has it. */
export interface ComposedPost {
  content?: string;
  medias?: Uploads;
  videos?: Uploads;
  files?: Uploads;
  mediaType?: string;
  gif?: { url?: string; mp4?: string } | null;
  preview?: LinkPreviewFields | null;
  groupId?: Id | null;
  privacy?: Audience;
  date?: string;
  pollId?: Id | null;
  topicId?: Id | null;
  title?: string;
  featuredImageId?: Id | null;
}

/** Customers' code opens the composer with a function of its own, and calls the app's: those have the fields by place. */
const places = [
  'content',
  'medias',
  'videos',
  'files',
  'mediaType',
  'gif',
  'preview',
  'groupId',
  'privacy',
  'date',
  'pollId',
  'topicId',
  'title',
  'featuredImageId',
] as const satisfies readonly (keyof ComposedPost)[];

type ValuesOf<Fields extends readonly (keyof ComposedPost)[]> = {
  -readonly [Place in keyof Fields]?: ComposedPost[Fields[Place]];
};
export type SubmitPost = (...values: ValuesOf<typeof places>) => unknown;

/** The function that a composer is opened with, from one that takes the post as a record. */
export const submitting =
  (send: (post: ComposedPost) => unknown): SubmitPost =>
  (...values) =>
    send(Object.fromEntries(places.map((field, place) => [field, values[place]])));

export const submitTo = (submit: SubmitPost, post: ComposedPost): unknown =>
  submit(...(places.map(field => post[field]) as Parameters<SubmitPost>));
