/*
 * Creates an album from the shared form and swaps the form for the new album's screen. Submitting
 * dispatches the request for a group or for the member, and the answer arrives through the
 * createAlbum state, which useSent watches. From there isSending and isDone go back down to the
 * form.
 */
import { StackActions } from '@react-navigation/native';

import type { Id } from '@/common/records';
import { useSent } from '@/kits/composer/frame/useSent';
import type { ParamsIn } from '@/navigation/routes';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { createAlbumRequest, createGroupAlbumRequest } from '../albums/albumActions';
import { defaultAlbumFilter } from '../albums/albumSlices';
import { AlbumsCreatePost } from './AlbumsCreatePost';
import type { FormNavigation } from './useMediaCreation';

interface Props {
  navigation: FormNavigation;
  route: { params?: { groupId?: Id; showMediaUpload?: boolean } };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    CreateNewAlbum: ParamsIn<Props>;
  }
}

/** Makes an album of the member's own or of a group, and opens it in its place. */
export function CreateNewAlbum({ navigation, route }: Props) {
  const { groupId, showMediaUpload } = route.params ?? {};
  const dispatch = useAppDispatch();
  const userId = useAppSelector(state => state.user.userObject?.id ?? 0);
  const creation = useAppSelector(state => state.albums.createAlbum);
  const { isSending, isDone, begin } = useSent(creation, () => {
    const { album } = creation;
    // A member who has moved on to another screen is not pulled away to the album.
    if (!album || !navigation.isFocused()) return;
    const params = { isOwnAccount: true, screenTitle: album.title, albumId: album.id, groupId };
    // Replacing instead of pushing means that going back from the album does not lead to the
    // finished form.
    navigation.dispatch(StackActions.replace('AlbumSingleScreen', params));
  });
  return (
    <AlbumsCreatePost
      navigation={navigation}
      groupId={groupId}
      showMediaUpload={showMediaUpload}
      isSending={isSending}
      isDone={isDone}
      submit={(title, photos, privacy) => {
        // A second press while the first is on its way would otherwise create a second album.
        if (isSending) return;
        begin();
        // Request and owner are picked as a pair so that a group's id cannot end up in the
        // member's request. An empty or zero groupId counts as no group.
        const [create, owner] = groupId
          ? ([createGroupAlbumRequest, groupId] as const)
          : ([createAlbumRequest, userId] as const);
        const ids = photos.map(({ upload_id: id }) => id);
        dispatch(create(defaultAlbumFilter, true, owner, ids, title, privacy));
      }}
    />
  );
}
