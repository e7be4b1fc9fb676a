/*
 * Lets the member pick an album for a photo or video and sends the move. The hook joins the album
 * tree in the store, the walk through its folders and two requests, one to move and one to create
 * an album, and hands the result to MovePure. Opening the window does not load the tree: the move
 * button in photoActions asks for it, and here it is loaded again only after an album was created
 * or on retry.
 */
import { useMemo, useRef } from 'react';

import { t } from '@/config/languages/i18n';
import { MovePure, type MoveTexts } from '@/kits/files/MovePure';
import { useFolderWalk } from '@/kits/files/useFolderWalk';
import { dialogs } from '@/platform/dialogs';
import type { MediaRecord } from '@/records/media';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { WindowModal } from '@/ui/modals/WindowModal';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';
import { tell } from '@/ui/toasts/tell';

import { createAlbumRequest, createGroupAlbumRequest, fetchAlbumPhotos } from '../albums/albumActions';
import { defaultAlbumFilter, defaultFilter as allMedia } from '../albums/albumSlices';
import { albumTreeRequest, mediaUpdateRequest } from '../single/mediaActions';

interface Props {
  media: MediaRecord;
  visible: boolean;
  closeMoveModal(): void;
}

/** The window lies over the toasts, outside of what offers them. */
type ScreenProps = Omit<Props, 'visible'>;

const texts = (isVideo: boolean): MoveTexts => {
  // Only the sentences about the item differ by kind, such as videos:notInFolder against
  // photos:notInFolder; the labels for albums are shared.
  const kind = isVideo ? 'videos' : 'photos';
  return {
    top: t('photos:albums'),
    cancel: t('photos:createNewHeaderLeft'),
    notInFolder: t(`${kind}:notInFolder`),
    willBeMovedTo: where => t(`${kind}:willBeMovedTo`, { where }),
    currentlyIn: where => t(`${kind}:currentlyIn`, { where }),
    moveHere: t('photos:moveHere'),
    currentlyInAlbum: t(`${kind}:currentlyInAlbum`),
    noFolders: t('photos:noFolders'),
    create: t('photos:createAFolder'),
    move: t('photos:move'),
  };
};

/** Walks through the albums of the photo's member or group. */
function useMovePhoto({ media, closeMoveModal }: ScreenProps) {
  // An album_id of 0 stands for no album.
  const { group_id: groupId, user_id: userId = 0, album_id: albumId = 0, type } = media;
  const dispatch = useAppDispatch();
  const { tree, loading: isLoading, errorMessage } = useAppSelector(state => state.photos.albumTree);
  // Memoized so that the walk gets the same array until the tree changes; it stays undefined while
  // there is no tree.
  const albums = useMemo(() => tree?.map(({ id, title, parent = 0 }) => ({ id, title, parent })), [tree]);
  const { tree: _tree, target, ...walk } = useFolderWalk(albums, albumId);
  // Kept in a ref because media may already carry the new album when the request is done.
  const leftAlbum = useRef(0);
  const moving = useOwnRequest(
    useAppSelector(state => state.photos.updatePhoto),
    () => {
      // Closes before the toast is shown, since the window would cover it.
      closeMoveModal();
      // The album that it has left counts its photos anew.
      if (leftAlbum.current) dispatch(fetchAlbumPhotos(allMedia, null, true, '', leftAlbum.current));
      tell(t(type === 'video' ? 'toasts:moveVideoSuccess' : 'toasts:movePhotoSuccess'), 'success');
    },
  );
  const loadTree = () =>
    void dispatch(albumTreeRequest({ hierarchical: false, group_id: groupId || undefined, user_id: userId }));
  const creation = useOwnRequest(
    useAppSelector(state => state.albums.createAlbum),
    loadTree,
  );
  const createFolder = async () => {
    const title = await dialogs.prompt({
      title: t('photos:createAFolder'),
      ok: t('common:ok'),
      cancel: t('common:cancel'),
    });
    // Covers both a cancelled prompt and a title of nothing but spaces.
    if (!title?.trim()) return;
    // Comes before the dispatch, so that the request is known as this window's own; the store's
    // state for it is shared.
    creation.begin();
    // With group 7 the album is created for group 7; without a group the owner is the user.
    const [create, owner] = groupId ? [createGroupAlbumRequest, groupId] : [createAlbumRequest, userId];
    dispatch(create(defaultAlbumFilter, true, owner, [], title, 'public'));
  };
  // Retry is offered only while there is no tree at all, so a failed reload leaves the old one
  // usable. Creating is offered only at the top, as the request names no parent album.
  return {
    ...walk,
    isLoading: isLoading || creation.isSending,
    isMoving: moving.isSending,
    retry: errorMessage && !tree ? loadTree : undefined,
    createFolder: walk.path.length === 0 ? createFolder : undefined,
    move() {
      moving.begin();
      // Noted before the dispatch; 0 means that no old album has to be fetched again afterwards.
      leftAlbum.current = albumId;
      dispatch(mediaUpdateRequest(media, { album_id: Number(target) }));
    },
  };
}

function PhotoMoveScreen(props: ScreenProps) {
  const { media, closeMoveModal } = props;
  return (
    <MovePure
      texts={texts(media.type === 'video')}
      icon="images"
      groupName={media.group_id ? media.group_name : undefined}
      move={useMovePhoto(props)}
      closeMoveModal={closeMoveModal}
    />
  );
}

/** Puts a photo or video into an album, or out of it. */
export function PhotoMove({ visible, ...props }: Props) {
  return (
    <WindowModal visible={visible} onRequestClose={props.closeMoveModal}>
      <PhotoMoveScreen {...props} />
    </WindowModal>
  );
}
