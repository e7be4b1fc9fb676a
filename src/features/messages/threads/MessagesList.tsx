/*
 * Lists the ids that the store holds for one filter and leaves it to each row to read its own
 * record. `ListPure` asks for pages through `fetchRequest` and for its contents through
 * `getListProps`. The search hook ties the parts together: its state goes along with each fetch
 * and holds back `refresh`, which runs on news and on a return to the app.
 */
import { useIsFocused } from '@react-navigation/native';
import { useCallback } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { messagesRequested } from '@/kits/messages/messageActions';
import { navigateAction } from '@/navigation/navigateAction';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import { useTheme } from '@/store/useTheme';
import { ARCHIVED_ITEM } from '@/ui/lists/listData';
import { ListPure } from '@/ui/lists/ListPure';
import type { ListPropsRecord } from '@/ui/lists/listPureProps';
import type { FetchRequest } from '@/ui/lists/listUtils';
import { useAppReturn } from '@/ui/sharedHooks/useAppReturn';

import { getIds } from '../data/messageSelectors';
import type { MessagesFilter } from '../data/messagesSlice';
import { ArchivedRow } from './ArchivedRow';
import { FadingMessageItem } from './FadingMessageItem';
import { ThreadRow } from './ThreadRow';
import { useNews } from './useNews';
import { useRowSurroundings } from './useRowSurroundings';
import { useThreadSearch } from './useThreadSearch';

/**
 * Either the id of a thread or the marker for the entry that leads to the archive.
 */
type Row = number | typeof ARCHIVED_ITEM;

const emptyIcon = { fontIconName: 'comments-slash', weight: 300 };
const waiting = 2; // faded rows below a page, while the next one loads
const waitingAtFirst = 8;
const longestSpin = 750; // ms: what is new comes by itself

const emptyTextOf = (isArchive: boolean, isSearch: boolean) => {
  // The archive goes before the search, so a search in the archive that finds nothing shows the
  // same text as an empty archive.
  const key = isArchive ? 'archivedMessages' : isSearch ? 'messagesSearch' : 'messages';
  return { title: t(`empty:${key}Title`), text: t(`empty:${key}Text`), icon: emptyIcon };
};

/** The member's conversations: the inbox, or the archived ones. */
export function MessagesList(props: ListScreenProps & { filter: MessagesFilter }) {
  const { navigation, filter } = props;
  const isArchive = filter === 'archive';
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const ids = useAppSelector(state => getIds(state, filter));
  // The entry to the archive needs at least one archived conversation, and the archive doesn't
  // list itself.
  const hasArchive = useAppSelector(state => state.messages.archiveCount > 0) && !isArchive;
  const isLive = useAppSelector(state => !state.liveMessages.currentUserThreadIdsHashMap.isEmpty());
  const getters = useListGetters(filter, state => getListState(state, 'messages'));
  const surroundings = useRowSurroundings(navigation, isArchive);
  const search = useThreadSearch(filter);

  // Whether the search is open is asked when a page is fetched, not when the list is drawn. The
  // callback can therefore stay the same until the filter changes.
  const fetchRequest = useCallback<FetchRequest>(
    (of, subFilters, refresh, searchTerm) =>
      dispatch(messagesRequested(of, subFilters, refresh, searchTerm, search.isOpen())),
    [dispatch, search],
  );
  const refresh = () => {
    // This request carries no search term, so during a search it would replace what was found with
    // the whole list.
    if (!search.isOpen()) dispatch(messagesRequested(filter, null, true));
  };
  useNews(filter, useIsFocused(), refresh);
  useAppReturn(refresh);

  // Both params are needed: `isHidden` changes the title and the header of the screen, `filter`
  // the list in it.
  const openArchive = useCallback(() => {
    const params = { isHidden: true, filter: 'archive' } as const;
    navigation.dispatch(navigateAction({ name: 'MessagesScreen', params, key: 'archive' }));
  }, [navigation]);
  // Serves as `extraData` too, so new surroundings reach the rows that are already drawn. The
  // index counts the archive entry: with it on top, the first conversation has index 1.
  const renderItem = useCallback(
    ({ item, index }: ListRenderItemInfo<Row>) =>
      item === ARCHIVED_ITEM ? (
        <ArchivedRow onPress={openArchive} />
      ) : (
        <ThreadRow id={item} index={index} surroundings={surroundings} />
      ),
    [openArchive, surroundings],
  );

  const getListProps = (list: ListPropsRecord<Row>) => {
    // What was found stays alone when its field loses the focus: else a press on a row would meet another one.
    const isSearching = list.searchToggled || list.isSearch;
    // The marker is put in here, not in the store, so `ids` holds nothing but threads.
    const marker: readonly Row[] = hasArchive && !isSearching ? [ARCHIVED_ITEM] : [];
    // Nothing to show yet: 8 faded rows fill the screen. With ids from an earlier visit, or once a
    // page has come, 2 below the rows are enough.
    const isFirst = !list.loaded && ids.isEmpty();
    return {
      ...list,
      data: [...marker, ...ids],
      renderItem,
      extraData: renderItem,
      initialNumToRender: 10,
      emptyText: emptyTextOf(isArchive, false),
      emptySearchText: emptyTextOf(isArchive, true),
      ListFooterComponent: (
        <FadingMessageItem colors={colors} global={global} count={isFirst ? waitingAtFirst : waiting} />
      ),
      hideRefreshControlOnLiveEvents: !list.isSearch || ids.isEmpty(),
      forceHideRefreshControlLoaderAfterMillis: isLive ? longestSpin : undefined,
    };
  };
  // The order of the props counts: what is named below the two spreads wins over what the screen
  // or the getters pass under the same name.
  return (
    <ListPure<Row>
      {...props}
      {...getters}
      smallInitialSpinner // with our placeholders in place of the spinner
      fetchRequest={fetchRequest}
      filter={filter}
      isProfileList={isArchive}
      searchOpenedCallback={search.open}
      searchClosedCallback={search.close}
      getListProps={getListProps}
    />
  );
}
