/**
 * Gives every named post a fixed id, counted up from this number by its place in the list: 'short'
 * is 200001 and 'pinned', the sixth, 200006. A name put in the middle therefore shifts the ids of
 * all that follow.
 */
const firstId = 200_001;

/** In the order of the feed, newest first; the pinned one stands on top whatever its date. */
const names = [
  'short',
  'emojiOnly',
  'photos1',
  'pollOpen',
  'mention',
  'pinned',
  'comments25',
  'photos4',
  'long',
  'videos1',
  'group',
  'linkPreview',
  'discussion',
  'photos7',
  'reactions25',
  'document',
  'arabic',
  'friendsOnly',
  'blogPost',
  'gif',
  'photos2',
  'deepComments',
  'siteLinks',
  'topic',
  'pollMany',
  'joined',
  'mixed',
  'edited',
  'embed',
  'privateGroup',
  'documents6',
  'videos5',
  'mixedScript',
  'avatarChanged',
  'commentKinds',
  'pollTen',
  'closed',
  'photoWide',
  'table',
  'onlyMe',
  'blogNoPicture',
  'reply',
  'suspendedAuthor',
  'deletedAuthor',
  'courseDone',
  'pollClosed',
  'photoMissing',
  'script',
  'reported',
  'scheduled1',
  'scheduled2',
  'scheduled3',
] as const;

/**
 * The union comes from the list itself, which works only while that is declared 'as const'.
 */
export type PostName = (typeof names)[number];
export const postNames: readonly PostName[] = names;
/**
 * The cast is needed because Object.fromEntries forgets which keys it was given.
 */
export const posts = Object.fromEntries(names.map((name, index) => [name, firstId + index])) as Record<
  PostName,
  number
>;

export const topics = {
  events: 290_001,
  questions: 290_002,
  gardening: 290_003,
  lostAndFound: 290_004,
  office: 290_005,
} as const;
