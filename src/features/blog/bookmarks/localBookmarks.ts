import { type Id, isSameId } from '@/common/records';
import { buildConfig } from '@/config/build/buildConfig';
import { readKept, StorageManager } from '@/config/storage';
import type { BookmarksBody, PostRecord } from '@/records/blog';
import { actingMember } from '@/store/ownId';
import type { RootState } from '@/store/state';

/** `member`: whose doing it is; one that a guest has made goes to whoever signs in. */
export type LocalBookmark = BookmarksBody['bookmarks'][number] & { member?: Id };
/**
 * By the item's id, with its member's behind it where another one has marked the same. What was removed while signed in
 * stays, marked, until the site and the sign-out are through.
 */
export type LocalBookmarks = Readonly<Record<string, LocalBookmark>>;

/** One map for all sites of a network. */
export const BOOKMARK_STORAGE_KEY = `${buildConfig.app_id}/bookmarks`;

/** What became of an item; `null`: it is no bookmark any more. */
type Change = readonly [id: string, now: LocalBookmark | null];

/** A full phone soon has no room for the map, but some for what was changed last: the newest first. */
const changesKey = `${BOOKMARK_STORAGE_KEY}/changes`;
const readChanges = () => readKept<readonly Change[]>(StorageManager.storage, changesKey, []);

const withChanges = (bookmarks: LocalBookmarks, changes: readonly Change[]): LocalBookmarks =>
  Object.fromEntries(
    Object.entries({ ...bookmarks, ...Object.fromEntries(changes) }).flatMap(([id, now]) =>
      now ? [[id, now]] : [],
    ),
  );

function keepChanges(changes: readonly Change[]) {
  const isKept = StorageManager.secureItem(changesKey, JSON.stringify(changes));
  if (!isKept && changes.length > 1) keepChanges(changes.slice(0, -1));
}

function keep(before: LocalBookmarks, next: LocalBookmarks) {
  if (StorageManager.secureItem(BOOKMARK_STORAGE_KEY, JSON.stringify(next))) {
    StorageManager.storage.remove(changesKey);
    return;
  }
  const changed = Object.keys({ ...before, ...next }).filter(id => before[id] !== next[id]);
  const earlier = readChanges().filter(([id]) => !changed.includes(id));
  keepChanges([...changed.map((id): Change => [id, next[id] ?? null]), ...earlier]);
}

/** A damaged map fails once and is gone then; without that nothing could be kept ever again. */
async function read(): Promise<LocalBookmarks> {
  const text = await StorageManager.getItem(BOOKMARK_STORAGE_KEY);
  try {
    return withChanges((JSON.parse(text || '{}') ?? {}) as LocalBookmarks, readChanges());
  } catch (error) {
    await StorageManager.removeItem(BOOKMARK_STORAGE_KEY);
    throw error;
  }
}

/** Changes wait for each other: each reads what the one before has written. */
let last: Promise<unknown> = Promise.resolve();

const inTurn = <T>(task: () => Promise<T>): Promise<T> => {
  const turn = last.then(task, task);
  last = turn.catch(() => undefined);
  return turn;
};

export const changeLocalBookmarks = (change: (bookmarks: LocalBookmarks) => LocalBookmarks) =>
  inTurn(async () => {
    const before = await read();
    keep(before, change(before));
  });

/** For lists a damaged map is an empty one. */
export const readLocalBookmarks = (): Promise<LocalBookmarks> =>
  inTurn(() => read().catch((): LocalBookmarks => ({})));

const isOf = (own: Id | undefined, { member }: LocalBookmark) =>
  member === undefined || isSameId(member, own);

/** By the item's id alone. What another member of this phone has left waits for their return. */
const ownOf = (all: LocalBookmarks, own: Id | undefined): LocalBookmarks =>
  Object.fromEntries(
    Object.values(all).flatMap(bookmark => (isOf(own, bookmark) ? [[bookmark.item_id, bookmark]] : [])),
  );

export const readOwnBookmarks = async (state: Pick<RootState, 'auth' | 'user'>): Promise<LocalBookmarks> =>
  ownOf(await readLocalBookmarks(), actingMember(state));

export const changeOwnBookmarks = (
  member: Id | undefined,
  change: (bookmarks: LocalBookmarks) => LocalBookmarks,
) =>
  changeLocalBookmarks(all => {
    const others = Object.entries(all).filter(([, bookmark]) => !isOf(member, bookmark));
    const taken = new Set(others.map(([place]) => place));
    const changed = Object.entries(change(ownOf(all, member))).map(
      ([id, bookmark]) => [taken.has(id) ? `${id},${member}` : id, bookmark] as const,
    );
    return Object.fromEntries([...others, ...changed]);
  });

/** What the phone knows better than the site: everything of guests, and what is still on its way. */
export function withLocalBookmark(post: PostRecord, bookmarks: LocalBookmarks, isSignedIn: boolean) {
  const own = bookmarks[post.id];
  if (!own || (isSignedIn && own.synced)) return post;
  return { ...post, app_bookmark: { ...post.app_bookmark, is_bookmarked: !own.is_deleted } };
}

/** An answer counts for what was sent, not for what the member has done since. */
export const confirmed =
  (sent: readonly { item_id: Id; is_deleted?: true }[]) =>
  (bookmarks: LocalBookmarks): LocalBookmarks => {
    const next = { ...bookmarks };
    for (const { item_id: id, is_deleted } of sent) {
      const now = next[id];
      if (now && now.is_deleted === is_deleted) next[id] = { ...now, synced: true };
    }
    return next;
  };
