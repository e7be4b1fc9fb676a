/*
 * Gathers the reducers for members' and groups' documents under their store keys.
 */
import { groupDocuments, profileDocuments } from './data/ownerDocuments';

export const reducers = { profileDocuments, groupDocuments };
