/*
 * Draws the viewer's top bar: a close button and, for a member's media, a menu of actions with the
 * windows these open. Options gathers the newest record, the post's state and the download state
 * into one photo object, from which photoActionButtons builds the menu. Its callbacks set local
 * flags that show the move, thumbnail and privacy windows. Downloads and privacy changes are
 * dispatched to the store, whose updates flow back into the next render.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '@/config/languages/i18n';
import { shareToFiles } from '@/content/files/shareToFiles';
import { navigateToReport } from '@/kits/people/navigateToReport';
import {
  activityMediaDownloadFailure,
  activityMediaDownloadRequest,
  activityMediaDownloadSuccess,
} from '@/kits/posts/actions';
import { getActivityById } from '@/kits/posts/selectors';
import { ActivityStatus } from '@/kits/posts/vocabulary';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { device } from '@/platform/device';
import { isPhoneFull } from '@/platform/errors';
import type { MediaRecord } from '@/records/media';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/icons/Icon';
import type { ImageCollectionProps } from '@/ui/modals/imageCollection';
import { tell } from '@/ui/toasts/tell';

import { getMediaById } from '../cache/mediaCache';
import { getMediaDownloadState } from '../cache/mediaDownload';
import { VideoThumbModal } from '../poster/VideoThumbModal';
import { mediaUpdateRequest } from '../single/mediaActions';
import { MediaPrivacyOptions } from './MediaPrivacyOptions';
import { fileNameOf } from './pages';
import { type PhotoItem, photoActionButtons } from './photoActions';
import { PhotoMove } from './PhotoMove';

interface Props extends Pick<
  ImageCollectionProps,
  'isActivityComponentEnabled' | 'showActionButtons' | 'parentActivityId' | 'isMoveButtonEnabled'
> {
  /**
   * Without it only the close button is drawn.
   */
  media?: MediaRecord; // none: a picture that is no photo of a member
  navigation?: ScreenNavigation;
  close(): void;
}

/** The way out, and what the member may do with the photo. */
export function ViewerHeader({ media, close, ...props }: Props) {
  const { colors } = useTheme();
  const { top } = useSafeAreaInsets();
  const circle = [styles.circle, { backgroundColor: colors.headerBg }];
  // On iOS the bar clears the safe area: an inset of 47 gives 47, an inset of 0 gives 10. On other
  // systems it is 10 whatever the inset.
  return (
    <View style={[styles.row, { paddingTop: device.os === 'ios' ? Math.max(top, 10) : 10 }]}>
      <IconButton
        icon={{ fontIconName: 'times', weight: 400 }}
        size={18}
        tintColor={colors.headerIconColor}
        accessibilityLabel={t('common:close')}
        hitSlop={10}
        pressHandler={close}
        touchableStyle={circle}
      />
      {media ? <Options {...props} media={media} close={close} circle={circle} /> : null}
    </View>
  );
}

/**
 * A component of its own, because its hooks need media and the header may have none.
 */
function Options(props: Props & { media: MediaRecord; circle: object }) {
  const { media, navigation, close, circle, parentActivityId, isActivityComponentEnabled = false } = props;
  const { colors } = useTheme();
  // The prop can be older than the cache, for instance after a privacy change made here.
  const newest = useAppSelector(state => getMediaById(state)(String(media.id))) ?? media;
  const activity = useAppSelector(state => getActivityById(state)(String(media.activity_id)));
  // 0 stands for media without a post, so the download state can still be looked up by the pair of
  // activity and media id.
  const activityId = media.activity_id ?? 0;
  // No entry in the download state counts as not loading.
  const isDownloading = useAppSelector(
    state => getMediaDownloadState(state)(activityId, media.id)?.loading ?? false,
  );
  const store = useAppStore();
  // These three flags live here and not in the menu, because the windows are drawn beside it and
  // stay after a button was pressed.
  const [isChoosingPrivacy, setChoosingPrivacy] = useState(false);
  const [isMoving, setMoving] = useState(false);
  const [isChangingPoster, setChangingPoster] = useState(false);
  // Reads the token when pressed, so a render with an older one does not matter. The callbacks
  // record start, end and failure under the same pair of ids that isDownloading is read from,
  // which switches the menu entry.
  const download = () =>
    shareToFiles(media.download_url ?? '', store.getState().auth.token, fileNameOf(media), true, {
      beginCallback: () => store.dispatch(activityMediaDownloadRequest(activityId, media.id)),
      doneCallback: () => store.dispatch(activityMediaDownloadSuccess(activityId, media.id)),
      failCallback(error) {
        // Ends the loading state as well; without it the entry would remain at "in progress" and
        // the member could not try again.
        store.dispatch(activityMediaDownloadFailure(activityId, media.id));
        tell(t(isPhoneFull(error) ? 'common:disk_full' : 'common:failDefaultMessage'), 'error');
      },
    });
  // Stands after all hooks, as React needs the same hooks on each render. A scheduled post gets
  // neither menu nor windows.
  if (activity?.activity_status === ActivityStatus.scheduled) return null;

  // The newest record comes first in the spread, so the fields of the viewer win over fields of
  // the same name. Without a known post can_mute is undefined and is_muted false.
  const photo: PhotoItem = {
    ...newest,
    isDownloading,
    activityId: media.activity_id,
    parentActivityId,
    can_mute: activity?.can_toggle_notification,
    is_muted: activity?.is_receive_notification === false,
  };
  // Any type that contains "video", in whatever case, is reported as a video; the rest, including
  // a missing type, as media.
  const buttons = photoActionButtons({
    photo,
    handleClose: close,
    // Does nothing when the viewer was opened without navigation.
    openPost: id => navigation?.dispatch(navigateAction({ name: 'ActivitySingleScreen', params: { id } })),
    openPrivacyModal: () => setChoosingPrivacy(true),
    openMoveModal: () => setMoving(true),
    openThumbModal: () => setChangingPoster(true),
    // Tells the member why a photo of a comment cannot be moved.
    onDisabledMovePress: () => tell(t('photos:moveDisabledAlert')),
    isMoveButtonEnabled: props.isMoveButtonEnabled,
    download: () => void download(),
    isActivityComponentEnabled,
    showActionButtons: props.showActionButtons,
    onReport: navigateToReport(media.type?.toLowerCase().includes('video') ? 'video' : 'media'),
  });
  return (
    <>
      <ActionSheetButton
        actionButtons={buttons}
        object={photo}
        headerProps={{ title: media.title }}
        touchableStyle={circle}
        renderButton={() => (
          <Icon
            icon={{ fontIconName: 'ellipsis-h', weight: 300 }}
            size={20}
            tintColor={colors.headerIconColor}
          />
        )}
      />
      <PhotoMove media={newest} visible={isMoving} closeMoveModal={() => setMoving(false)} />
      <VideoThumbModal
        video={newest}
        parentActivityId={parentActivityId}
        thumbModalVisible={isChangingPoster}
        closeThumbModal={() => setChangingPoster(false)}
        closeCollectionModal={close}
      />
      <MediaPrivacyOptions
        visible={isChoosingPrivacy}
        type={newest.type}
        selectedPrivacy={newest.privacy}
        onRequestClose={() => setChoosingPrivacy(false)}
        onPrivacySelect={({ value }) => {
          setChoosingPrivacy(false);
          // Choosing the present value sends nothing: with "public" stored, picking "public" only
          // closes the window.
          if (value !== newest.privacy) store.dispatch(mediaUpdateRequest(newest, { privacy: value }));
        }}
      />
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 16, paddingBottom: 10 },
  circle: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
});
