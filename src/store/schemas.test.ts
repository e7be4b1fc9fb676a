import { normalize } from 'normalizr';

import { blogComments, comments, documents, resources } from './schemas';

test('folders and documents share a table', () =>
  expect(
    normalize(
      [
        { id: 12, type: 'folder' },
        { id: 12, type: 'document' },
      ],
      documents,
    ),
  ).toEqual({
    result: ['f12', 'd12'],
    entities: { document: { f12: { id: 12, type: 'folder' }, d12: { id: 12, type: 'document' } } },
  }));

test('replies at any depth lie in one table', () =>
  expect(
    normalize([{ id: 1, children: [{ id: 2, children: [{ id: 3, children: [] }] }] }], blogComments),
  ).toEqual({
    result: [1],
    entities: {
      blogComments: { 1: { id: 1, children: [2] } },
      children: { 2: { id: 2, children: [3] }, 3: { id: 3, children: [] } },
    },
  }));

test('an answer about comments keeps its other fields', () =>
  expect(normalize({ level_comment_count: 9, comments: [{ id: 4 }] }, comments)).toEqual({
    result: { level_comment_count: 9, comments: [4] },
    entities: { comments: { 4: { id: 4 } } },
  }));

test('links are filed by their address', () =>
  expect(normalize([{ url: 'https://a.org/x' }], resources).entities).toEqual({
    resources: { 'https://a.org/x': { url: 'https://a.org/x' } },
  }));
