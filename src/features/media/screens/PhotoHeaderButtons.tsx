/*
 * Draws a plus button that opens a sheet with two ways to go on, uploading or creating an album,
 * and calls the matching callback. The sheet is opened through its ref, so this component keeps no
 * state of its own. Where a choice leads is left to the caller.
 */
import { useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { IconButton } from '@/ui/buttons/IconButton';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';

import { AddPhotosToAlbumModal } from '../albums/AddPhotosToAlbumModal';

interface Props {
  onlyVideos: boolean;
  /**
   * Called for videos as well: every way but `createAlbum` ends here.
   */
  onCreatePhoto(): void;
  onCreateAlbum(): void;
  tintColor: string;
  style?: StyleProp<ViewStyle>;
}

/** Adds photos or an album. The usual header has a button of its own: this one is for customers' headers. */
export function PhotoHeaderButtons({ onlyVideos, onCreatePhoto, onCreateAlbum, tintColor, style }: Props) {
  const sheet = useRef<SheetHandle>(null);
  return (
    <>
      <IconButton
        icon={{ fontIconName: 'plus', weight: 200 }}
        size={26}
        tintColor={tintColor}
        accessibilityLabel={t('header:addNew')}
        pressHandler={() => sheet.current?.open()}
        touchableStyle={style}
      />
      <AddPhotosToAlbumModal
        ref={sheet}
        title={onlyVideos ? 'album:uploadVideosTitle' : 'album:uploadPhotosTitle'}
        ways={[onlyVideos ? 'uploadVideos' : 'uploadPhotos', 'createAlbum']}
        onChoose={way => (way === 'createAlbum' ? onCreateAlbum() : onCreatePhoto())}
      />
    </>
  );
}
