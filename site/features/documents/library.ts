/*
 * Answers the requests for documents and folders: listing, counting, adding, changing, removing
 * and downloading a folder. Lists and counts both start from entriesFor, which mixes the two
 * tables and drops what the asker may not see. Writers first fetch the row or target folder, then
 * check rights, and only then touch the database; the answer goes through the presenters in
 * site.show. Folders form a tree through parent, with 0 as the top, and the walks up and down that
 * tree rely on it having no loops.
 */
import type { DetailsRecord } from '@/records/common';
import type { DocumentRecord, FolderTreeRecord } from '@/records/media';

import { stamp } from '../../core/clock';
import { audience, finds, forbid, number, page, reject, sorted, text } from '../../core/manners';
import { zip } from '../../core/papers';
import type { Answer, Ask } from '../../core/types';
import { attachDocuments } from './attach';
import type { DocumentRow, FolderRow } from './rows';
import { mayAdd, mayChange, maySeeDocument } from './rules';

/** Of the same kind only to be sorted together. */
type Entry = { id: number; folder?: FolderRow; document?: DocumentRow; row: DocumentRow | FolderRow };

const show = (ask: Ask, { folder, document }: Entry): DocumentRecord | object =>
  folder ? ask.site.show.folder(folder, ask) : document ? ask.site.show.document(document, ask) : {};

/** What a tab of the site's documents holds. */
function inScope({ site, me }: Ask, scope: string): (row: DocumentRow | FolderRow) => boolean {
  // For a visitor me?.id is undefined, which equals no author, so this scope is empty. Documents a
  // member put into a group don't count as personal.
  if (scope === 'personal') return ({ author, group }) => author === me?.id && group === 0;
  if (scope === 'groups')
    return ({ group }) => site.db.groups.get(group)?.members.includes(me?.id ?? 0) === true;
  return () => true;
}

/**
 * Rows with the privacy of a message or a comment are left out even for those who may see them, so
 * they show up neither in lists nor in the counts of details.
 */
function entriesFor(ask: Ask): Entry[] {
  const { site } = ask;
  const maySee = maySeeDocument(ask);
  return [
    ...site.db.folders.all().map(folder => ({ id: folder.id, folder, row: folder })),
    ...site.db.documents.all().map(document => ({ id: document.id, document, row: document })),
  ].filter(({ row }) => row.privacy !== 'message' && row.privacy !== 'comment' && maySee(row));
}

/** Folders first, in each order. A search looks into the folders too. */
export function list(ask: Ask): Answer {
  const { query } = ask;
  const [user, group, folder] = [number(query.user_id), number(query.group_id), number(query.folder_id)];
  // A user, group or folder in the query outranks the scope, which is then ignored.
  const isInScope = user || group || folder ? () => true : inScope(ask, text(query.scope));
  const isSearch = text(query.search).trim() !== '';
  const chosen = entriesFor(ask).filter(({ row }) => {
    // Only folder rows have a parent field; a document names its place in folder. Both use 0 for
    // the top level.
    const parent = 'parent' in row ? row.parent : row.folder;
    // A group outranks a user when both are sent. For a user alone, that member's rows in groups
    // are left out, since group must be 0.
    const isOwned = group ? row.group === group : !user || (row.author === user && row.group === 0);
    // Without a search only the direct contents of the folder match, so folder_id 0 shows just the
    // top level. A search drops this condition and looks at each depth.
    return (isSearch || parent === folder) && isOwned && isInScope(row) && finds(query.search, row.title);
  });
  const valueOf = ({ row }: Entry): string =>
    query.orderby === 'date_modified'
      ? (row.changed ?? row.date)
      : query.orderby === 'group_id'
        ? String(row.group)
        : row.title.toLowerCase();
  const inOrder = sorted(chosen, valueOf, query.order);
  // Splitting after the sort keeps the chosen order within folders and within documents. Paging
  // comes last, so a page can hold the final folders and the first documents.
  const folders = inOrder.filter(entry => entry.folder);
  return page(ask, [...folders, ...inOrder.filter(entry => !entry.folder)], entry => show(ask, entry));
}

const names = { all: 'All Documents', personal: 'My Documents', groups: 'My Groups' };
const audiences = { public: 'Public', loggedin: 'All Members', friends: 'My Connections', onlyme: 'Only Me' };

export function details(ask: Ask): DetailsRecord {
  const seen = entriesFor(ask);
  // Visitors get the tab for all documents alone, as the other two depend on who is asking.
  const tabs = Object.entries(names).filter(([scope]) => scope === 'all' || ask.me);
  return {
    tabs: Object.fromEntries(
      tabs.map(([scope, title]) => {
        const isInScope = inScope(ask, scope);
        return [scope, { title, count: seen.filter(({ row }) => isInScope(row)).length }];
      }),
    ),
    privacy: audiences,
  };
}

/**
 * Gives a flat list in which each folder names its parent; nesting is left to the reader of the
 * answer. Without a group it takes the folders of the given user, or else of the asker, outside
 * groups. A visitor who names neither gets an empty list.
 */
export function tree(ask: Ask): FolderTreeRecord[] {
  const { site, me, query } = ask;
  const [group, user] = [number(query.group_id), number(query.user_id)];
  return sorted(site.db.folders.all(), ({ title }) => title.toLowerCase())
    .filter(row => (group ? row.group === group : row.group === 0 && row.author === (user || me?.id)))
    .filter(maySeeDocument(ask))
    .map(({ id, title, parent }) => ({ id, title, parent: String(parent) }));
}

/** Answers with the first of them: the lists are asked for anew anyway. */
export function addDocuments(ask: Ask): DocumentRecord | undefined {
  const { site, body } = ask;
  const folder = number(body.folder_id) ? site.db.folders.must(body.folder_id) : undefined;
  // A target folder decides the group even when its group is 0, which is why this is ?? and not
  // ||. A group_id sent along with a member's own folder is thus ignored.
  const group = folder?.group ?? number(body.group_id);
  if (!mayAdd(ask, group, folder)) forbid();
  // Within a group the privacy is public whatever was sent. Elsewhere the sent value comes first,
  // then that of the folder, then public.
  const privacy = group ? 'public' : audience(body.privacy) || folder?.privacy || 'public';
  const changes = { folder: folder?.id ?? 0, description: text(body.content) };
  // Activity 0 means the document belongs to no post. With it the lookup by upload in
  // attachDocuments can't match, as that wants an activity other than 0. Folder and description
  // are not part of the place, so they are set in this second step.
  const added = attachDocuments(ask, body.document_ids, { activity: 0, group, privacy }).map(id =>
    site.db.documents.change(id, changes),
  );
  return added[0] && site.show.document(added[0], ask);
}

export function addFolder(ask: Ask): DocumentRecord {
  const { site, me, body } = ask;
  const parent = number(body.parent) ? site.db.folders.must(body.parent) : undefined;
  // Follows the same rule as addDocuments: an inner folder takes the group of its parent, whatever
  // group_id says.
  const group = parent?.group ?? number(body.group_id);
  const title = text(body.title).trim();
  if (!me || !mayAdd(ask, group, parent)) return forbid();
  if (!title) return reject({ title: 'Please enter a name for the folder.' });
  const row = site.db.folders.add({
    author: me.id,
    title,
    group,
    privacy: group ? 'public' : audience(body.privacy) || parent?.privacy || 'public',
    parent: parent?.id ?? 0,
    date: stamp(site.now()),
  });
  return site.show.folder(row, ask);
}

const mayHave = <R extends DocumentRow | FolderRow>(ask: Ask, row: R): R =>
  mayChange(ask, row) ? row : forbid();

/**
 * Fields shared by changes to documents and folders. A blank title is skipped and the old one
 * stays, because spreading an empty string adds nothing. Privacy changes only if it was sent,
 * while the date of change is set at each call.
 */
const common = ({ site, body }: Ask) => ({
  ...(text(body.title).trim() && { title: text(body.title).trim() }),
  ...(body.privacy !== undefined && { privacy: audience(body.privacy) }),
  changed: stamp(site.now()),
});

export function changeDocument(ask: Ask): DocumentRecord {
  const { site, body, params } = ask;
  const row = mayHave(ask, site.db.documents.must(params.id));
  const folder = number(body.folder_id);
  // Makes sure the target exists before anything is written. 0 skips the check because it stands
  // for the top level; a folder_id that wasn't sent leaves the document where it is.
  if (folder) site.db.folders.must(folder);
  site.db.documents.change(row.id, {
    ...common(ask),
    ...(body.content !== undefined && { description: text(body.content) }),
    ...(body.folder_id !== undefined && { folder }),
  });
  return site.show.document(row, ask);
}

/**
 * Climbs from id through the parents until it meets folder or runs out of rows. The start counts
 * too, so a folder is within itself.
 */
function isWithin({ site }: Ask, id: number, folder: number): boolean {
  for (let at = site.db.folders.get(id); at; at = site.db.folders.get(at.parent))
    if (at.id === folder) return true;
  return false;
}

export function changeFolder(ask: Ask): DocumentRecord {
  const { site, body, params } = ask;
  const row = mayHave(ask, site.db.folders.must(params.id));
  const parent = body.parent === undefined ? row.parent : number(body.parent);
  if (parent) site.db.folders.must(parent);
  // Keeps the tree free of loops, without which isWithin and the recursion in removeFolder would
  // not end. If folder 2 lies in folder 1, moving 1 into 2 climbs from 2 to 1, meets the moved
  // folder and is refused.
  if (isWithin(ask, parent, row.id)) reject({ parent: 'A folder can’t be moved into itself.' });
  site.db.folders.change(row.id, { ...common(ask), parent });
  return site.show.folder(row, ask);
}

export function removeDocument(ask: Ask): object {
  const { site, params } = ask;
  const row = mayHave(ask, site.db.documents.must(params.id));
  // Taken before the removal, since the answer describes the document as it was.
  const previous = site.show.document(row, ask);
  site.db.documents.remove(row.id);
  const post = site.db.activity.get(row.activity);
  // The post keeps its own list of document ids, so the removed one has to be taken out there as
  // well.
  if (post?.documents)
    site.db.activity.change(post.id, { documents: post.documents.filter(id => id !== row.id) });
  return { deleted: true, previous };
}

/** All that a folder holds goes with it. */
export function removeFolder(ask: Ask): object {
  const { site, params } = ask;
  const row = mayHave(ask, site.db.folders.must(params.id));
  const previous = site.show.folder(row, ask);
  // Works from the bottom up: inner folders first, then the documents, then the folder itself.
  // Removing a parent first would leave rows that point to a missing folder if a later step
  // failed.
  const empty = (id: number) => {
    for (const inner of site.db.folders.by('parent', id)) empty(inner.id);
    for (const document of site.db.documents.by('folder', id)) site.db.documents.remove(document.id);
    site.db.folders.remove(id);
  };
  empty(row.id);
  return { deleted: true, previous };
}

export const oneFolder = (ask: Ask): DocumentRecord => {
  const row = ask.site.db.folders.must(ask.params.id);
  return maySeeDocument(ask)(row) ? ask.site.show.folder(row, ask) : forbid();
};

export function archive(ask: Ask): Answer {
  const { site, params } = ask;
  const row = site.db.folders.must(params.id);
  if (!maySeeDocument(ask)(row)) forbid();
  // The same set the folder's count is based on: documents directly in it that the asker may see.
  // Inner folders are not part of the archive.
  const files = site.db.documents.by('folder', row.id).filter(maySeeDocument(ask));
  const entries = files.map(({ title, extension }) => [`${title}.${extension}`, title] as const);
  return { headers: { 'content-type': 'application/zip' }, body: zip(Object.fromEntries(entries)) };
}
