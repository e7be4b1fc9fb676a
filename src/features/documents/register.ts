/*
 * Announces the documents feature to the app's registries: screens, an embedded piece, reducers,
 * toasts and epics. Screens, late reducers and epics are given as dynamic imports, so their
 * modules can load on demand, while the two reducers, the toasts and ActivityDocuments are
 * imported at once.
 */
import { registerPieces } from '@/kits/pieces';
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';
import { registerReducers } from '@/store/reducerMap';
import { registerToasts } from '@/ui/toasts/toastTable';

import { documentsCache } from './data/documentsCache';
import { documents } from './data/siteDocuments';
import { ActivityDocuments } from './embedded/ActivityDocuments';
import type * as DocumentScreens from './screens';
import { toasts } from './toasts';

/**
 * Each screen has its own loader, yet all import the same module, which is evaluated once. The
 * type-only import above checks the names without pulling that module in.
 */
const documentScreen = (name: keyof typeof DocumentScreens) =>
  lazyScreen(async () => ({ default: (await import('./screens'))[name] }));

/** Documents open in sheets. Nothing in the app opens these routes; whoever does finds the way back. */
const unavailable = lazyScreen(async () => ({
  default: (await import('@/frame/focus/ContentUnavailableScreen')).ContentUnavailableScreen,
}));

/**
 * The keys are the route names. MoveDocumentScreen leads to the unavailable screen here, although
 * a component of that name serves in the move modal.
 */
const screens = {
  DocumentSingleScreen: unavailable,
  MoveDocumentScreen: unavailable,
  DocumentsScreen: documentScreen('DocumentsScreen'),
  ProfileDocuments: documentScreen('ProfileDocuments'),
  GroupDocuments: documentScreen('GroupDocuments'),
  NestedDocuments: documentScreen('NestedDocuments'),
  CreateDocument: documentScreen('CreateDocument'),
  CreateFolder: documentScreen('CreateFolder'),
};

export function register() {
  registerScreens(screens);
  registerPieces({ ActivityDocuments: () => ActivityDocuments });
  registerReducers({ documentsCache, documents });
  registerToasts(toasts);
  registerLateReducers(() => import('./lateSlices'));
  // Each entry pairs a name with the action type that belongs to it, so a renamed action has to be
  // changed here too.
  registerEpics(
    lazyEpics(() => import('./data/documentEpics'), {
      loadDocumentsToList: 'DOCUMENTS_FETCH_REQUESTED',
      loadProfileDocumentsToList: 'PROFILE_DOCUMENTS_FETCH_REQUESTED',
      loadGroupDocumentsToList: 'GROUP_DOCUMENTS_FETCH_REQUESTED',
      newDocument: 'DOCUMENT_NEW_REQUESTED',
      updateDocument: 'DOCUMENT_UPDATE_REQUEST',
      deleteDocument: 'DOCUMENT_DELETE_REQUESTED',
      fetchFolder: 'FOLDER_FETCH_REQUESTED',
      documentsDetails: 'DOCUMENTS_DETAILS_REQUEST',
      foldersTree: 'FOLDERS_TREE_REQUEST',
    }),
  );
}
