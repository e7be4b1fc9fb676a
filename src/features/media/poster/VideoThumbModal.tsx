/*
 * Lets a member replace a video's poster with an uploaded picture, a frame suggested by the site,
 * or a frame taken at a chosen moment. The form holds the choice, the picked file and the
 * suggested id, and its three boxes report into that state. Submitting dispatches one replace
 * request, whose progress comes back through the videos slice of the store; on success both
 * windows close. Removing an uploaded poster is a separate request that goes out at once.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { videoThumbDeleteRequested, videoThumbReplaceRequested } from '@/kits/composer/uploads/uploadActions';
import type { MediaRecord } from '@/records/media';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { WindowModal } from '@/ui/modals/WindowModal';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { tell } from '@/ui/toasts/tell';

import type { PosterFile } from './frame';
import { RadioBox } from './RadioBox';
import { usePosters } from './usePosters';
import { VideoThumbnailGenerator } from './VideoThumbnailGenerator';
import { VideoThumbnailSelector } from './VideoThumbnailSelector';
import { VideoThumbnailUploader } from './VideoThumbnailUploader';

interface Props {
  video: MediaRecord;
  parentActivityId?: number;
  closeThumbModal(): void;
  closeCollectionModal(): void; // the viewer below
}

type ThumbnailOption = 'upload' | 'suggested' | 'choose';

/** What the site refuses is said. A refusal from before has been read already. */
function useRefusals() {
  const error = useAppSelector(state => state.videos.updatingPosterError);
  // The ref starts as the error found at mount, so the effect's first run is silent; after that a
  // toast needs the error to go from empty to set.
  const last = useRef(error);
  useEffect(() => {
    if (error && !last.current) tell(messageToShow(error, t), 'error');
    last.current = error;
  }, [error]);
}

/** The window lies over the toasts, outside of what offers them. */

function ChangeVideoThumb(props: Props) {
  const { video, parentActivityId, closeThumbModal, closeCollectionModal } = props;
  const { global } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const dispatch = useAppDispatch();
  // Loaded here and not inside the boxes, which unmount their contents, so switching between boxes
  // does not fetch again.
  const { suggested, uploaded, isLoading } = usePosters(video.id);
  const [option, setOption] = useState<ThumbnailOption>('upload');
  // One slot for both the uploader and the generator: the later pick replaces the earlier, and the
  // uploader clears it with undefined.
  const [file, setFile] = useState<PosterFile>();
  // Kept here so that the selector can reopen on the same page. The selector's effect depends on
  // its onSelect, hence the useCallback around the setter below.
  const [suggestedId, setSuggestedId] = useState<number>();
  useRefusals();
  const { updatingPoster: loading, updatingPosterSuccess: success } = useAppSelector(state => state.videos);
  const change = useOwnRequest({ loading, success }, () => {
    tell(t('toasts:thumbSuccess'), 'success');
    closeThumbModal();
    // The viewer below is closed a frame after this window, so the two do not go in the same step.
    requestAnimationFrame(closeCollectionModal);
  });

  const submit = () => {
    const request = { videoId: video.id, parentActivityId };
    // With 'suggested' open and suggestedId 41, the request carries attachmentId 41 and a file
    // picked earlier is ignored. The disabled test of the button follows the same branches and has
    // to change with them.
    if (option === 'suggested' && suggestedId) {
      // begin comes before the dispatch, so that change is already waiting when the store reacts.
      change.begin();
      dispatch(videoThumbReplaceRequested({ ...request, attachmentId: suggestedId, mediatype: 'id' }));
    } else if (file) {
      change.begin();
      dispatch(videoThumbReplaceRequested({ ...request, ...file, mediatype: 'file' }));
    }
  };
  const remove = (attachmentId: number) =>
    dispatch(
      videoThumbDeleteRequested({ videoId: video.id, attachmentId, mediatype: 'id', parentActivityId }),
    );
  // All boxes compare against one option, so exactly one is open at a time.
  const choice = (value: ThumbnailOption) => ({
    selected: option === value,
    onSelect: () => setOption(value),
  });
  return (
    <>
      <BottomSheetHeader global={global} title={t('videos:changeThumbnail')} onClose={closeThumbModal} />
      <ScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
        <RadioBox
          title={t('videos:uploadImage')}
          description={t('videos:uploadImageText')}
          {...choice('upload')}
        >
          <VideoThumbnailUploader
            uploaded={uploaded[0]}
            isLoading={isLoading}
            onPick={setFile}
            onRemove={remove}
          />
        </RadioBox>
        <RadioBox
          title={t('videos:suggestedThumbnail')}
          description={t('videos:chooseImageText')}
          {...choice('suggested')}
        >
          <VideoThumbnailSelector
            posters={suggested}
            isLoading={isLoading}
            selectedId={suggestedId}
            onSelect={useCallback((id: number) => setSuggestedId(id), [])}
          />
        </RadioBox>
        <RadioBox
          title={t('videos:chooseFromVideo')}
          description={t('videos:generateImageText')}
          {...choice('choose')}
        >
          <VideoThumbnailGenerator video={video} onPick={setFile} />
        </RadioBox>
      </ScrollView>
      <View style={[styles.footer, { paddingBottom: Math.max(bottom, GUTTER) }]}>
        <AppButton
          global={global}
          label={t('videos:changeThumbnail')}
          loading={change.isSending}
          disabled={option === 'suggested' ? !suggestedId && !file : !file}
          onPress={submit}
        />
      </View>
    </>
  );
}

/** Changes the picture that is shown before a video plays. */
export function VideoThumbModal({ thumbModalVisible, ...props }: Props & { thumbModalVisible: boolean }) {
  return (
    <WindowModal visible={thumbModalVisible} onRequestClose={props.closeThumbModal}>
      <ChangeVideoThumb {...props} />
    </WindowModal>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: GUTTER, paddingBottom: GUTTER },
  footer: { paddingHorizontal: GUTTER, paddingTop: 12 },
});
