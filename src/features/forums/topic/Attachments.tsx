import { StyleSheet, View } from 'react-native';

import type { ForumAttachmentFields } from '@/api/records/media';
import { fromPhp } from '@/common/records';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';

import { ActivityPiece } from '../../activity/components/pieces';
import { GifVideoPlayer } from '../../composer/gifs/GifVideoPlayer';
import { ImageCollection } from '../../media/collage/ImageCollection';

interface Props {
  of: ForumAttachmentFields;
  width: number;
  navigation: ScreenNavigation;
}

/** Photos, videos, a GIF and documents below a text. */
export function Attachments({ of, width, navigation }: Props) {
  const isMediaShown = useAppSelector(({ config }) => config.plugins?.forum_fenwix_media !== false);
  const { bbp_media: media = [], bbp_videos: videos = [], bbp_documents: documents = [] } = of;
  const { preview_url: poster, video_url: film } = fromPhp(of.bbp_media_gif);
  return (
    <>
      {isMediaShown && media.length > 0 ? (
        <ImageCollection
          item={{ media }}
          navigation={navigation}
          showActionButtons={false}
          containerStyle={styles.attachment}
        />
      ) : null}
      {isMediaShown && videos.length > 0 ? (
        <ImageCollection
          item={{ videos }}
          navigation={navigation}
          showActionButtons={false}
          containerStyle={styles.attachment}
        />
      ) : null}
      {poster && film ? (
        <GifVideoPlayer url={film} poster={poster} width={width} containerStyle={styles.attachment} />
      ) : null}
      {documents.length > 0 ? (
        <View style={styles.attachment}>
          <ActivityPiece piece="ActivityDocuments" documents={documents} navigation={navigation} />
        </View>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({ attachment: { marginTop: 10 } });
