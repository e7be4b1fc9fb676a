/*
 * Registers documents and folders with the site: their tables, presenters, seed data and routes.
 * Reading is open to anyone at the route, so the handlers themselves filter or refuse by what the
 * asker may see. Changes need a member, and library.ts then checks the rights to the row.
 */
import type { Feature } from '../../core/types';
import { orSentDocuments } from '../messages/sent';
import {
  addDocuments,
  addFolder,
  archive,
  changeDocument,
  changeFolder,
  details,
  list,
  oneFolder,
  removeDocument,
  removeFolder,
  tree,
} from './library';
import { document, folder } from './present';
import { maySeeDocument } from './rules';
import { seed } from './seed';

export const feature: Feature = {
  name: 'documents',
  firstIds: { documents: 600_001, folders: 650_001 },
  after: ['members', 'groups'],
  show: { document, folder },
  seed,
  routes(on) {
    const path = 'fenwix/v1/document';
    on.get(path, 'anyone', orSentDocuments(list, maySeeDocument));
    on.get(`${path}/details`, 'anyone', details);
    on.get(`${path}/folder/tree`, 'anyone', tree);
    on.get(`${path}/folder/:id`, 'anyone', oneFolder);
    on.post(path, 'member', addDocuments);
    on.post(`${path}/folder`, 'member', addFolder);
    on.patch(`${path}/:id`, 'member', changeDocument);
    on.patch(`${path}/folder/:id`, 'member', changeFolder);
    on.delete(`${path}/:id`, 'member', removeDocument);
    on.delete(`${path}/folder/:id`, 'member', removeFolder);
    // Stands outside the API path because this is the address the folder presenter gives as
    // download_url; the two must change together.
    on.get('/wp-content/uploads/folder/:id', 'anyone', archive);
  },
};
