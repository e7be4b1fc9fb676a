/*
 * Shows a list of media ids as rows of tiles, and turns the same grid into a chooser for deleting
 * or picking. The ids are cut into rows for the list, while each tile looks up its own record in
 * the store. The edit mode and the set of selected ids steer the rest: what a press does, the
 * title and the header's buttons. A deletion runs outside the grid, which hands over the ids and
 * then follows the flag and the error that come back.
 */
import type { List } from 'immutable';
import { type ComponentType, useCallback, useEffect, useMemo, useRef } from 'react';
import { ActivityIndicator, type ListRenderItemInfo, StyleSheet, View } from 'react-native';

import { messageToShow } from '@/common/errors';
import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { useWindowWidth, windowSize } from '@/config/theme/windowSize';
import type { ListScreenProps } from '@/kits/lists/types';
import { useAppStore } from '@/store/hooks';
import { entitiesFromCache } from '@/store/reducerHelpers';
import { useTheme } from '@/store/useTheme';
import { HeaderAction } from '@/ui/header/HeaderAction';
import type { HeaderProps } from '@/ui/header/ScrollHeader';
import { useIsMainScreen } from '@/ui/header/useHeaderRoute';
import { ListPure } from '@/ui/lists/ListPure';
import type { FetchRequest, ListGetters } from '@/ui/lists/listUtils';
import { useOpenImageCollection } from '@/ui/modals/imageCollection';
import { useLatest } from '@/ui/sharedHooks/useLatest';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { tell } from '@/ui/toasts/tell';

import { getMediaMap } from '../cache/mediaCache';
import { DeleteSheet } from './DeleteSheet';
import { gridLayout, ITEM_MARGIN, rowsOf } from './gridLayout';
import { HeaderText, PhotosGridHeaderRight } from './PhotosGridHeaderRight';
import { PhotosGridItem } from './PhotosGridItem';
import { useSelection } from './useSelection';

/** How the member's photos are removed, where that is offered. */
export interface Deletion {
  isRunning: boolean;
  error: unknown;
  run(ids: readonly string[]): void;
}

/** The grid only serves to choose some of them. */
export interface Picking {
  /**
   * While true, a spinner takes the place of the Done button, so the choice can't be sent twice.
   */
  isSending: boolean;
  cancel(): void;
  /**
   * Gets the ids in the order in which they were chosen, since a Set keeps its insertion order.
   * Nothing here stops an empty choice from being handed over.
   */
  done(ids: readonly number[]): void;
}

interface Props extends Omit<ListScreenProps, 'headerProps'>, ListGetters {
  filter: string;
  data: List<number>; // ids
  fetchRequest: FetchRequest;
  onlyVideos?: boolean;
  headerProps?: HeaderProps;
  deletion?: Deletion;
  onCreatePress?(): void; // for those who may add some
  picking?: Picking;
  isAlbum?: boolean; // photos and videos together
  countText?: TextKey; // for so many that are selected
  isManager?: boolean; // of the group whose photos are shown
  After?: ComponentType<Record<string, unknown>>; // between the header and the tiles
  headerExtraHeight?: number; // of that, points
}

/** The sheet of a deletion closes with it; what the site refuses is said. */
function useDeletion(deletion: Deletion | undefined) {
  const sheet = useRef<SheetHandle>(null);
  // Without a deletion the flag is false and the error undefined, so the hook can be called
  // unconditionally and then does nothing.
  const { isRunning = false, error } = deletion ?? {};
  // Holds the values of the previous run of the effect. It starts with the present ones, so an
  // error that is already there at mounting isn't told again.
  const last = useRef({ isRunning, error });
  useEffect(() => {
    const before = last.current;
    last.current = { isRunning, error };
    // The step from running to not running closes the sheet, after a success and after a refusal
    // alike.
    if (before.isRunning && !isRunning) sheet.current?.close();
    if (error && error !== before.error && !isRunning) tell(messageToShow(error, t), 'error');
  }, [isRunning, error]);
  return sheet;
}

/** Photos or videos as tiles. A press opens the viewer, or chooses the tile while the member selects. */
export function PhotosGrid(props: Props) {
  const { data, onlyVideos = false, isAlbum = false, navigation, deletion, isManager = false } = props;
  const { picking, onCreatePress, countText = 'photos:itemsCount' } = props;
  const { colors } = useTheme();
  const windowWidth = useWindowWidth();
  const store = useAppStore();
  const openImages = useOpenImageCollection();
  const layout = useMemo(() => gridLayout(onlyVideos, windowWidth), [onlyVideos, windowWidth]);
  // Ten photos in four columns become rows of 4, 4 and 2 ids. The list deals in rows, not in
  // single tiles.
  const rows = useMemo(() => rowsOf(data.toArray(), layout.columns), [data, layout.columns]);
  // With `picking` the edit mode is on from the first render, and the header then offers no way to
  // switch it off, only to cancel.
  const { editing, selected, toggle, toggleEditMode } = useSelection(picking !== undefined);
  const sheet = useDeletion(deletion);

  const latest = useLatest(data); // each page brings another list, for which no tile needs another handler
  const press = useCallback(
    (id: number, index: number, mayEdit: boolean) => {
      // While choosing, a press never opens the viewer; on a tile without the right to edit it
      // does nothing at all.
      if (editing) {
        if (mayEdit) toggle(id);
        return;
      }
      // Read at the moment of the press, so the viewer gets the pages that have been loaded by
      // then. The starting page is searched by id in this same list, and an id that isn't found
      // opens the first image.
      const images = entitiesFromCache(latest.current, getMediaMap(store.getState()));
      const initialPage = Math.max(
        0,
        images.findIndex(image => image.id === id),
      );
      // Opening waits for the next frame, so the press can finish first.
      requestAnimationFrame(() =>
        openImages({
          images,
          initialPage,
          navigation,
          isActivityComponentEnabled: true,
          showPageIndicator: false,
          isMoveButtonEnabled: true,
        }),
      );
    },
    [editing, toggle, latest, store, openImages, navigation],
  );
  // A tile's index in the whole list is rebuilt from its row and column: row 2, column 1 of four
  // columns gives 2 * 4 + 1 = 9.
  const renderItem = useCallback(
    ({ item: ids, index: row }: ListRenderItemInfo<readonly number[]>) => (
      <View style={styles.row}>
        {ids.map((id, column) => (
          <PhotosGridItem
            key={id}
            id={id}
            index={row * layout.columns + column}
            layout={layout}
            editing={editing}
            isSelected={selected.has(id)}
            isManager={isManager}
            onPress={press}
          />
        ))}
      </View>
    ),
    [layout, editing, selected, isManager, press],
  );
  const getItemLayout = useCallback(
    (_rows: unknown, index: number) => {
      // Must equal what a row really takes up: the tile and the margin that the item puts below
      // it. On a screen 403 points wide, four columns give tiles of (403 - 3) / 4 = 100, so a row
      // takes 101 and row 3 starts at 303.
      const length = layout.height + ITEM_MARGIN;
      return { length, offset: length * index, index };
    },
    [layout],
  );
  const emptyText = useMemo(
    () =>
      onlyVideos
        ? {
            title: t('empty:videosTitle'),
            text: t('empty:videosText'),
            icon: { fontIconName: 'video-slash', weight: 400 },
          }
        : {
            title: t(isAlbum ? 'empty:mediaTitle' : 'empty:photosTitle'),
            text: t('empty:photosText'),
            icon: { fontIconName: 'image-slash', weight: 400 },
          },
    [onlyVideos, isAlbum],
  );

  const isMainScreen = useIsMainScreen();
  // False while choosing, or undefined when nothing may be added; either way both add buttons are
  // left out.
  const mayCreate = !editing && onCreatePress;
  const done = () => picking?.done([...selected]);
  // The caller's header settings come first, so what the grid sets after them wins. Picking
  // replaces the usual buttons by Done or the spinner, and during any choosing the left side
  // becomes the way out.
  const headerProps: HeaderProps = {
    ...props.headerProps,
    // On a tab's first screen the menu's icons stand there too.
    ...(isMainScreen && mayCreate && { headerAction: { key: HeaderAction.addNew, handler: mayCreate } }),
    headerRight: picking ? (
      picking.isSending ? (
        <ActivityIndicator size="small" color={colors.headerIconColor} />
      ) : (
        <HeaderText label={t('common:done')} onPress={done} />
      )
    ) : (
      <PhotosGridHeaderRight
        toggleEditMode={!editing && deletion && data.size > 0 ? toggleEditMode : undefined}
        onDeletePress={editing && selected.size > 0 ? () => sheet.current?.open() : undefined}
        onCreatePress={mayCreate || undefined}
      />
    ),
    alwaysShowHeaderRight: true,
    ...(editing && {
      getHeaderLeft: () => (
        <HeaderText
          label={t(picking ? 'common:cancel' : 'photos:selectCancel')}
          onPress={picking ? picking.cancel : toggleEditMode}
        />
      ),
    }),
  };
  const editTitle =
    selected.size > 0
      ? `${t(countText, { count: selected.size })} ${t('photos:editModeHeaderSelected')}`
      : t(onlyVideos ? 'videos:editModeHeader' : 'photos:editModeHeader');
  // The props are spread first, so the rows, the title and the header below replace those of the
  // caller. Coming back refreshes nothing while the member is choosing, and an album only as long
  // as fewer than two pages of it are loaded.
  return (
    <>
      <ListPure
        {...props}
        // The selection has the header for itself.
        {...(editing && { After: undefined, headerExtraHeight: 0 })}
        data={rows}
        smallInitialSpinner
        shouldRefreshOnReturn={!editing && (!isAlbum || props.getLastLoadedPage(props.filter) < 2)}
        screenTitle={editing ? editTitle : props.screenTitle}
        headerProps={headerProps}
        extraData={selected}
        getListProps={list => ({
          ...list,
          keyExtractor,
          renderItem,
          getItemLayout,
          initialNumToRender: onlyVideos ? 6 : 8,
          emptyText,
          // Tiles are low: on a tall screen the first page has no end to scroll to.
          onContentSizeChange(_width, height) {
            // An empty list has no next page to ask for, however low its content is.
            if (data.size > 0 && height < windowSize().height) list.onEndReached?.({ distanceFromEnd: 0 });
          },
        })}
      />
      {deletion ? (
        <DeleteSheet
          ref={sheet}
          isDeleting={deletion.isRunning}
          close={() => sheet.current?.close()}
          onDelete={() => {
            // The ids become strings, as `run` takes them. Leaving the edit mode empties the
            // selection at once, but the sheet stays open with its spinner until the deletion has
            // ended.
            deletion.run([...selected].map(String));
            toggleEditMode();
          }}
        />
      ) : null}
    </>
  );
}

/**
 * The first id names the row. No row is empty, as a new one is begun only while ids are left. A
 * photo added in front shifts the ids and so changes the keys of the rows.
 */
const keyExtractor = (row: readonly number[]) => String(row[0]);

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
