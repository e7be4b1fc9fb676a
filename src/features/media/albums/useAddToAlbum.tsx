/*
 * Leads the user through two questions on one bottom sheet and then to the screen that does the
 * work. The first answer swaps the question and opens the sheet again; the second navigates with
 * the album's ids as parameters. The caller has to render the returned modal, because open works
 * through its ref and does nothing to the sheet until that is set.
 */
import { useRef, useState } from 'react';

import type { Id } from '@/common/records';
import type { TextKey } from '@/common/text';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';

import { AddPhotosToAlbumModal, type Way } from './AddPhotosToAlbumModal';

/**
 * Each way offered here needs its branch in follow; without one, choosing it has no effect.
 */
const questions = {
  media: { title: 'album:uploadMediaTitle', ways: ['uploadPhotosTitle', 'uploadVideosTitle'] },
  photo: { title: 'album:uploadPhotosTitle', ways: ['uploadPhotos', 'uploadSelectPhotos'] },
  video: { title: 'album:uploadVideosTitle', ways: ['uploadVideos', 'uploadSelectVideos'] },
} satisfies Record<string, { title: TextKey; ways: Way[] }>;

interface Album {
  albumId: Id;
  groupId?: Id;
}

/** Asks what goes into the album, then whether it is new or on the site already. */
export function useAddToAlbum(navigation: ScreenNavigation, album: Album) {
  const sheet = useRef<SheetHandle>(null);
  const [question, setQuestion] = useState<keyof typeof questions>('media');
  const ask = (next: keyof typeof questions) => {
    setQuestion(next);
    sheet.current?.open();
  };
  const upload = (name: 'CreateNewPhotosScreen' | 'CreateNewVideosScreen') =>
    navigation.dispatch(navigateAction({ name, params: album }));
  // The key differs by type, AlbumAddPhotosScreenphoto or AlbumAddPhotosScreenvideo, so the two
  // uses of one screen aren't taken for the same route.
  const select = (type: 'photo' | 'video') =>
    navigation.dispatch(
      navigateAction({
        name: 'AlbumAddPhotosScreen',
        params: { ...album, type },
        key: `AlbumAddPhotosScreen${type}`,
      }),
    );
  const follow = (way: Way) => {
    if (way === 'uploadPhotosTitle') ask('photo');
    if (way === 'uploadVideosTitle') ask('video');
    if (way === 'uploadPhotos') upload('CreateNewPhotosScreen');
    if (way === 'uploadVideos') upload('CreateNewVideosScreen');
    if (way === 'uploadSelectPhotos') select('photo');
    if (way === 'uploadSelectVideos') select('video');
  };
  const modal = <AddPhotosToAlbumModal ref={sheet} {...questions[question]} onChoose={follow} />;
  return { modal, open: () => ask('media') };
}
