export { CreateDocument } from './create/CreateDocument';
export { CreateFolder } from './create/CreateFolder';
export { NestedDocuments } from './folder/NestedDocuments';
export { DocumentsScreen } from './list/DocumentsScreen';
export { GroupDocuments, ProfileDocuments } from './list/OwnerDocumentsScreens';
