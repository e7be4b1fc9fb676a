/*
 * Opens the screen of a folder, passing on its owner and group.
 */
import { navigateAction } from '@/navigation/navigateAction';
import type { NavigationTarget } from '@/navigation/types';
import type { DocumentViewModel } from '@/store/viewModels/media';

/** A folder that is open already is gone back to. */
export function navigateToFolder(
  navigation: NavigationTarget,
  folder: DocumentViewModel,
  currentUserId?: number,
  isGroup?: boolean,
): void {
  const { id, groupId, userId } = folder;
  const params = { folderId: id, groupId, profileUserId: userId, currentUserId, isGroup };
  // The key depends on the id alone: folder 12 is `Documents-12` from wherever it is opened.
  navigation.dispatch(navigateAction({ name: 'NestedDocuments', params, key: `Documents-${id}` }));
}
