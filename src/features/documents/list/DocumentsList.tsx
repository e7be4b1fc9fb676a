/*
 * Shows a list of documents and folders from keys alone. The caller supplies the keys, the getters
 * and the fetch function, and each row takes its key to the store for the record, so a change to
 * one record need not pass through the list. Pressing a folder navigates, while pressing any other
 * type hands the key to the sheet hook, whose element is rendered beside the list. A move that
 * touches this folder marks the list as stale.
 */
import type { List } from 'immutable';
import { memo, useCallback, useMemo } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import { formatDate } from '@/common/dates';
import type { Id } from '@/common/records';
import { i18n, t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import type { ListScreenProps } from '@/kits/lists/types';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { documentToViewModel } from '@/store/viewModels/media';
import type { HeaderProps } from '@/ui/header/ScrollHeader';
import { ListPure } from '@/ui/lists/ListPure';
import type { FetchRequest, ListGetters } from '@/ui/lists/listUtils';
import { WaitingRows } from '@/ui/lists/WaitingRows';

import { getDocumentById } from '../data/documentsCache';
import { navigateToFolder } from '../folder/navigateToFolder';
import { useDocumentSheet } from '../sheet/useDocumentSheet';
import { DocumentItem } from './DocumentItem';

interface Props extends Omit<ListScreenProps, 'headerProps'>, ListGetters {
  filter: string;
  data: List<string>; // keys: each row reads its own record
  fetchRequest: FetchRequest;
  folderId?: Id;
  isGroup?: boolean;
  headerProps?: HeaderProps;
}

interface RowProps {
  cacheId: string;
  isGroup: boolean;
  navigation: ListScreenProps['navigation'];
  open(cacheId: string): void;
}

/**
 * Reads the language at each call, so dates follow a later change of it, while the function itself
 * stays the same from one rendering to the next.
 */
const formatDateFunc = (date: string) => formatDate(i18n.language, false, 'll')(date);

const DocumentRow = memo(function DocumentRow({ cacheId, isGroup, navigation, open }: RowProps) {
  const { global, colors } = useTheme();
  const item = useAppSelector(state => getDocumentById(state)(cacheId));
  const currentUserId = useAppSelector(state => state.user.userObject?.id);
  const token = useAppSelector(state => state.auth.token);
  const viewModel = useMemo(() => item && documentToViewModel(item), [item]);
  // A key whose record is absent from the cache gives an empty row. The check stands after the
  // hooks because React needs the same hooks in the same order at each rendering.
  if (!item || !viewModel) return null;
  const { type, userId } = viewModel;
  return (
    <HookComponent
      Custom={getHookApiByName('documentsScreenApi')?.DocumentItemComponent}
      Default={DocumentItem}
      viewModel={viewModel}
      item={item}
      currentUserId={currentUserId}
      profileUserId={userId}
      formatDateFunc={formatDateFunc}
      isGroup={isGroup}
      t={t}
      token={token}
      global={global}
      colors={colors}
      navigation={navigation}
      onPress={() =>
        type === 'folder' ? navigateToFolder(navigation, viewModel, currentUserId, isGroup) : open(cacheId)
      }
    />
  );
});

const emptyIcon = { fontIconName: 'folder-alt-slash', weight: 400 };
const waiting = <WaitingRows width={34} radius={4} rowHeight={68} />;

/** Documents and folders. A folder opens as a screen, a document in a sheet. */
export function DocumentsList({ folderId = 0, isGroup = false, ...props }: Props) {
  const { navigation } = props;
  // Ids in the path are strings, hence the conversion. With a path of '0', '1', '9', the list of
  // folder 1 is stale and that of folder 2 is not.
  const isStale = useAppSelector(state => state.documents.movingPath?.includes(String(folderId)) ?? false);
  const { open, sheet } = useDocumentSheet(navigation);
  const renderItem = useCallback(
    ({ item }: ListRenderItemInfo<string>) => (
      <DocumentRow cacheId={item} isGroup={isGroup} navigation={navigation} open={open} />
    ),
    [isGroup, navigation, open],
  );
  // The caller's props are spread first, so the refresh flags and the undefined getCount win over
  // values of the same name.
  return (
    <>
      <ListPure
        {...props}
        shouldRefreshOnBack={isStale}
        shouldRefreshOnReturn
        getCount={undefined}
        getListProps={list => ({
          ...list,
          renderItem,
          waiting,
          emptyText: { title: t('empty:documentsTitle'), text: t('empty:documentsText'), icon: emptyIcon },
        })}
      />
      {sheet}
    </>
  );
}
