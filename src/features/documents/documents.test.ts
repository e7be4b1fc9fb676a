/**
 * @jest-environment ./site/testing/environment.ts
 */

import type { DocumentRecord } from '@/records/media';
import { documentToViewModel } from '@/store/viewModels/media';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import {
  deleteDocumentRequest,
  documentsDetailsRequest,
  documentUpdateRequest,
  foldersTreeRequest,
  newDocumentRequest,
} from './data/documentActions';
import { documentsRequested, groupDocumentsRequested, profileDocumentsRequested } from './data/documentLists';
import { getDocumentsCache } from './data/documentsCache';
import { getOwnerDocumentKeys } from './data/ownerDocuments';
import { getDocumentFilters } from './data/siteDocuments';
import { register } from './register';

// Once for all the tests below, before the first store is created.
register();

/**
 * Ids on the test site: two members and a group.
 */
const [maya, ben, harbour] = [3, 4, 100_001];

/**
 * Looks in the cache only, so a list holding the document must have been opened before. It returns
 * the record as it is now; after a change, call it again. The first match wins, so titles used
 * here should be unique.
 */
const titled = ({ store }: MemberStore, title: string): DocumentRecord => {
  const found = getDocumentsCache(store.getState()).find(record => record.title === title);
  if (!found) throw new Error(`No "${title}"`);
  return found;
};
/**
 * Reads the keys held for one folder of one owner and asks the site for nothing. An empty array
 * may therefore mean an empty folder or one not loaded yet.
 */
const titlesIn = ({ store }: MemberStore, folderId: number, owner = maya) => {
  const state = store.getState();
  const keys = getOwnerDocumentKeys(state, 'profileDocuments', folderId, owner);
  return keys.map(key => getDocumentsCache(state).get(key)?.title).toArray();
};
/**
 * With `refresh` the list starts again at its first page; with false the next page is added. It
 * resolves with the success action, which some tests look into.
 */
const open = (member: MemberStore, folderId = 0, owner = maya, refresh = true) =>
  member.ask(
    profileDocumentsRequested('all', { orderBy: 'title' }, refresh, '', owner, folderId),
    'PROFILE_DOCUMENTS_FETCH_SUCCESS',
  );

test('a member’s folders open page by page, each owner’s apart from the others’', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  await open(member);
  const { id, count } = titled(member, 'Regatta');
  expect(count).toBe(20);
  await open(member, id);
  await open(member, id, maya, false);
  expect(titlesIn(member, id)).toHaveLength(20);
  // Two pages have brought all 20 documents. The third adds nothing and reports itself as the
  // last, so the length below must not change.
  expect(await open(member, id, maya, false)).toMatchObject({ page: 3, isLastPage: true, count: 20 });
  expect(titlesIn(member, id)).toHaveLength(20);

  // Folder 0 exists for each owner. Maya's is loaded by now, yet Ben's has to read as empty until
  // it is opened itself.
  expect(titlesIn(member, 0, ben)).toEqual([]);
  await open(member, 0, ben);
  expect(titlesIn(member, 0, ben)).toContain('Varnish, compared');
  expect(titlesIn(member, 0, ben)).not.toContain('Regatta');
  // Loading Ben's root must not have replaced Maya's.
  expect(titlesIn(member, 0)).toContain('Regatta');
});

// The number is the expected direction: 1 for ascending titles, -1 for the latest date first.
test.each([
  ['title', 1],
  ['date_modified', -1],
] as const)('by %s a folder begins where members expect it', async (orderBy, direction) => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  await open(member);
  const { id } = titled(member, 'Regatta');
  await member.ask(
    profileDocumentsRequested('all', { orderBy }, true, '', maya, id),
    'PROFILE_DOCUMENTS_FETCH_SUCCESS',
  );
  const values = titlesIn(member, id).map(title => titled(member, title ?? '')[orderBy] ?? '');
  // If all values were equal, the comparison of orders below would pass whatever the order.
  expect(new Set(values).size).toBeGreaterThan(1);
  // With direction -1 the smaller value gets 1 and moves back. Ties can't matter, because only the
  // values are compared, not the records.
  expect(values).toEqual(values.toSorted((one, other) => direction * (one < other ? -1 : 1)));
});

test('a document is renamed, described, moved and deleted; the folders count along', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  await open(member);
  const choir = titled(member, 'Choir');
  const ideas = titled(member, 'Ideas for later');
  await open(member, choir.id);
  // Finds "Words" afresh for each call, so that an update starts from the record the last one
  // left. Only a move passes `originalParent`, and with it the path of folders whose lists become
  // stale.
  const change = (updates: object, originalParent?: number) =>
    member.ask(
      documentUpdateRequest(
        documentToViewModel(titled(member, 'Words')),
        updates,
        originalParent === undefined ? undefined : ['0', String(ideas.id)],
        originalParent,
      ),
      'DOCUMENT_UPDATE_SUCCESS',
    );
  await change({ content: 'By heart' });
  expect(titled(member, 'Words').description).toBe('By heart');

  await change({ folder_id: ideas.id }, choir.id);
  expect(titlesIn(member, choir.id)).not.toContain('Words');
  expect([titled(member, 'Choir').count, titled(member, 'Ideas for later').count]).toEqual([2, 1]);
  // The path was set by the request and outlives the success: it waits for the lists themselves to
  // be refreshed.
  expect(member.store.getState().documents.movingPath).toEqual(['0', String(ideas.id)]);
  await open(member, ideas.id);
  expect(titlesIn(member, ideas.id)).toEqual(['Words']);
  // Opening the target folder takes its id off. '0' stays, as the root hasn't been opened again.
  expect(member.store.getState().documents.movingPath).toEqual(['0']);

  const { id } = titled(member, 'Words');
  // Waits for the count's own action and not for the delete's success, because the folder's count
  // is checked right after.
  await member.ask(deleteDocumentRequest(id, 'document'), 'DOCUMENT_DECREMENT_FILE_COUNT');
  expect(titlesIn(member, ideas.id)).toEqual([]);
  expect(titled(member, 'Ideas for later').count).toBe(0);
});

test('changes of two documents at once both reach their end', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  await open(member);
  // Dispatched without waiting, so the second request starts while this one is under way.
  member.store.dispatch(newDocumentRequest('folder', { title: 'Sails' }));
  await member.ask(newDocumentRequest('folder', { title: 'Ropes' }), 'DOCUMENT_NEW_SUCCESS');
  await open(member);
  expect(titlesIn(member, 0)).toEqual(expect.arrayContaining(['Ropes', 'Sails']));
  const [first, second] = ['Choir', 'Ideas for later'].map(title => titled(member, title).id);
  // The same for deletions: neither may keep the other from finishing.
  member.store.dispatch(deleteDocumentRequest(first ?? 0, 'folder'));
  await member.ask(deleteDocumentRequest(second ?? 0, 'folder'), 'DOCUMENT_DELETE_SUCCESS');
  await open(member);
  expect(titlesIn(member, 0)).not.toEqual(expect.arrayContaining(['Choir']));
  // Folder keys are an f and the id, the form `NestedDocuments` looks them up by.
  expect(getDocumentsCache(member.store.getState()).has(`f${first}`)).toBe(false);
  expect(getDocumentsCache(member.store.getState()).has(`f${second}`)).toBe(false);
});

test('the site’s documents, a group’s, and what a member may add to them', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  // A function, so that each check reads the state of that moment.
  const state = () => member.store.getState().documents;
  // Before the details arrive only the built-in `all` filter is offered.
  expect(getDocumentFilters(member.store.getState())).toEqual(['all']);
  await member.ask(documentsDetailsRequest(), 'DOCUMENTS_DETAILS_SUCCESS');
  expect(getDocumentFilters(member.store.getState())).toEqual(['all', 'personal', 'groups']);
  const search = documentsRequested('all', { orderBy: 'date_modified' }, true, 'minutes');
  expect(await member.ask(search, 'DOCUMENTS_FETCH_SUCCESS')).toMatchObject({ count: 1 });

  await member.ask(
    groupDocumentsRequested('all', null, true, '', harbour, 0),
    'GROUP_DOCUMENTS_FETCH_SUCCESS',
  );
  const { id: parent } = titled(member, 'Minutes');
  await member.ask(newDocumentRequest('folder', { title: 'April', parent }), 'DOCUMENT_NEW_SUCCESS');
  // The search above had loaded a page; creating a folder sets the list back to page 0.
  expect(state()).toMatchObject({ createPost: { success: true }, all: { lastLoadedPage: 0 } });
  await member.ask(foldersTreeRequest({ hierarchical: false, group_id: harbour }), 'FOLDERS_TREE_SUCCESS');
  // The tree gives the parent as a string, though the request took a number.
  expect(state().folderTree?.tree).toContainEqual(
    expect.objectContaining({ title: 'April', parent: String(parent) }),
  );
  // Makes the next tree request fail, this time for another owner than the group whose tree is
  // held.
  await site.control.fault({ match: { path: 'fenwix/v1/document/folder/tree' }, answer: { status: 500 } });
  await member.ask(foldersTreeRequest({ hierarchical: false, user_id: maya }), 'FOLDERS_TREE_FAIL');
  expect(state().folderTree?.tree).toBeUndefined(); // the group's are nothing for her own files
  // A title of spaces alone must end in a failure with a text to show.
  await member.ask(newDocumentRequest('folder', { title: '  ' }), 'DOCUMENT_NEW_FAIL');
  expect(state().createPost.error).toEqual(expect.any(String));
});
