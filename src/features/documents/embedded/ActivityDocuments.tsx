/*
 * Draws the document records it is given as pressable rows, each in the newest version known,
 * leaving out those in the store's `gone` set. A pressed folder opens its own screen; anything
 * else opens in one sheet that the rows share. The records come through props and may be out of
 * date, so the store's cache and its last update are asked first.
 */
import { useMemo, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { ScreenNavigation } from '@/navigation/types';
import type { DocumentRecord } from '@/records/media';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { documentKey } from '@/store/schemas';
import { documentToViewModel } from '@/store/viewModels/media';

import { getDocumentById } from '../data/documentsCache';
import { navigateToFolder } from '../folder/navigateToFolder';
import { useDocumentSheet } from '../sheet/useDocumentSheet';
import { EmbeddedDocumentItem } from './EmbeddedDocumentItem';

/** The record as the site last told it: what holds the document isn't loaded anew after a change. */
function useNewest(given: DocumentRecord): DocumentRecord {
  const key = documentKey(given);
  const cached = useAppSelector(state => getDocumentById(state)(key));
  const changed = useAppSelector(state => state.documents.updatePost.data);
  const [kept, keep] = useState<DocumentRecord>();
  // `updatePost` holds just the latest update, so one that concerns this document is kept here;
  // otherwise the next update of another document would bring the old record back. Setting state
  // while rendering makes React render again at once, and `changed !== kept` stops that from
  // looping.
  if (changed && changed !== kept && documentKey(changed) === key) keep(changed);
  return cached ?? kept ?? given;
}

interface RowProps {
  document: DocumentRecord;
  navigation: ScreenNavigation;
  open(cacheId: string, record: DocumentRecord): void;
  onItemPressCallback?(): void;
  pressDisabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

function DocumentRow({ document, navigation, open, onItemPressCallback, ...look }: RowProps) {
  // The store is read at the press, so the row needn't render again when the user's record
  // changes.
  const { getState } = useAppStore();
  const newest = useNewest(document);
  const viewModel = useMemo(() => documentToViewModel(newest), [newest]);
  const press = () => {
    // Runs before the folder or the sheet opens, for both kinds.
    onItemPressCallback?.();
    if (newest.type === 'folder') navigateToFolder(navigation, viewModel, getState().user.userObject?.id);
    else open(documentKey(newest), newest);
  };
  return <EmbeddedDocumentItem {...look} viewModel={viewModel} onPress={press} />;
}

interface Props extends Omit<RowProps, 'document' | 'open'> {
  documents: readonly DocumentRecord[];
}

/** What is attached to a post, a comment, a message or a discussion. */
export function ActivityDocuments({ documents, ...props }: Props) {
  const { open, sheet } = useDocumentSheet(props.navigation);
  const gone = useAppSelector(state => state.documents.gone);
  return (
    <>
      {documents
        .filter(document => !gone.has(documentKey(document)))
        .map(document => (
          <DocumentRow key={documentKey(document)} {...props} document={document} open={open} />
        ))}
      {sheet}
    </>
  );
}
