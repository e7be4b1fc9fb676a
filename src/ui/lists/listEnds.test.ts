/*
 * Runs listEnds over a table in which each row names a case, the fields that matter to it and the
 * ends it expects. A row states only what differs from a list that is online and has an empty
 * text, and from two ends that are null.
 */
import { List } from 'immutable';

import { listEnds } from './listEnds';

const nothing = { empty: null, footer: null };

test.each([
  ['rows', { data: List([1]), loaded: true }, nothing],
  ['rows, while the next page comes', { data: [1], loaded: true, loading: true }, { footer: 'loading' }],
  ['rows, of which a page has failed', { data: [1], loaded: true, hasError: true }, { footer: 'failedPage' }],
  ['a button for the next page', { data: [1], loaded: true, enableManualLoad: true }, { footer: 'more' }],
  ['its last page', { data: [1], loaded: true, enableManualLoad: true, isLastPage: true }, nothing],
  ['nothing yet', { data: [], loaded: false }, nothing],
  ['nothing yet, while it asks', { data: [], refreshing: true }, { empty: 'waiting' }],
  ['nothing on the site', { data: List(), loaded: true }, { empty: 'nothing' }],
  ['nothing, while it asks again', { data: [], loaded: true, refreshing: true }, nothing],
  ['nothing, while the member pulls', { data: [], loaded: true, pullRefreshing: true }, nothing],
  ['nothing, offline', { data: undefined, online: false }, { empty: 'offline' }],
  ['a first page that failed', { data: [], hasError: true }, { empty: 'failed' }],
  ['only the way to archived threads', { data: ['archived'], loaded: true }, { footer: 'nothing' }],
  ['the same, while it asks', { data: ['archived'], loaded: true, refreshing: true }, nothing],
  ['an immutable list of that one word', { data: List(['archived']), loaded: true }, nothing],
])('%s', (_, situation, expected) => {
  // The row's own fields are spread last, so the offline case can replace online: true. The same
  // order lets { footer: 'more' } still demand that empty is null.
  expect(listEnds({ online: true, hasEmptyText: true, ...situation })).toEqual({ ...nothing, ...expected });
});
