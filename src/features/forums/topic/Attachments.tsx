/*
 * Shows what is attached to a forum text, in a fixed order: photos, videos, the GIF, documents. A
 * kind without content is left out altogether. Photos and videos also depend on useForumMedia,
 * while the GIF and the documents are shown whatever it says.
 */
import { View } from 'react-native';

import { fromPhp } from '@/common/records';
import { GifVideoPlayer } from '@/kits/composer/gifs/GifVideoPlayer';
import { ImageCollection } from '@/kits/files/collage/ImageCollection';
import { Piece } from '@/kits/pieces';
import type { ScreenNavigation } from '@/navigation/types';
import type { PhpObject } from '@/records/common';
import type { DocumentRecord, GifAttachment, MediaRecord } from '@/records/media';

import { useForumMedia } from './useForumMedia';

interface Props {
  of: {
    media?: readonly MediaRecord[] | null;
    videos?: readonly MediaRecord[] | null;
    documents?: readonly DocumentRecord[];
    gif?: PhpObject<GifAttachment>;
  };
  gap?: number; // above each
  /**
   * Used for the GIF alone; the other parts aren't given a width here.
   */
  width: number;
  navigation: ScreenNavigation;
}

/** Photos, videos, a GIF and documents below a text. */
export function Attachments({ of, gap = 10, width, navigation }: Props) {
  const isMediaShown = useForumMedia();
  const { media, videos, documents } = of;
  // The result is taken apart without a check, so fromPhp has to give an object even when there is
  // no gif. The player needs both addresses; with only one of them no GIF is shown.
  const { preview_url: poster, video_url: film } = fromPhp(of.gif);
  // The space belongs to each part and not to a wrapper, so a text without attachments gets no
  // empty space below it.
  const style = { marginTop: gap };
  return (
    <>
      {isMediaShown && media?.length ? (
        <ImageCollection
          item={{ media }}
          navigation={navigation}
          showActionButtons={false}
          containerStyle={style}
        />
      ) : null}
      {isMediaShown && videos?.length ? (
        <ImageCollection
          item={{ videos }}
          navigation={navigation}
          showActionButtons={false}
          containerStyle={style}
        />
      ) : null}
      {poster && film ? (
        <GifVideoPlayer url={film} poster={poster} width={width} containerStyle={style} />
      ) : null}
      {documents?.length ? (
        <View style={style}>
          <Piece piece="ActivityDocuments" documents={documents} navigation={navigation} />
        </View>
      ) : null}
    </>
  );
}
