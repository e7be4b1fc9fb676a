/*
 * Shows the author, date and description of a photo or video, followed by the comments of its
 * post. It combines the media prop with fresher records from the store, so an edited description
 * appears without the caller passing a new prop. Edits go out through mediaUpdateRequest, and when
 * the comments report the photo as gone, it is taken out of the store. Comments appear only if the
 * media has a post and its privacy is not "comment".
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { getApi } from '@/api/getApi';
import { formatDate } from '@/common/dates';
import { isSameId } from '@/common/records';
import { i18n } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { PhotoDescription } from '@/kits/files/description/PhotoDescription';
import { getUsersMap } from '@/kits/people/users/usersCache';
import { getActivityById } from '@/kits/posts/selectors';
import { useAuthModal } from '@/navigation/modalContext';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { Blur } from '@/platform/controls';
import type { MediaRecord } from '@/records/media';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';

import { getMediaById } from '../cache/mediaCache';
import { deletePhotosSuccess, mediaUpdateRequest } from '../single/mediaActions';
import { PhotoComments } from './PhotoComments';

interface Props {
  media: MediaRecord;
  navigation: ScreenNavigation;
  close(): void;
  isOver?: boolean; // lies over the picture, not below it
}

const ground = 'rgba(0, 0, 0, 0.68)';

/** Below a photo or video: who shared it, what it shows, and what others say. */
export function ViewerFooter({ media, navigation, close, isOver }: Props) {
  const dispatch = useAppDispatch();
  // The store itself is needed because askForNewest reads the config when it is called, not when
  // the footer renders.
  const { getState } = useAppStore();
  const { showModal } = useAuthModal();
  const { bottom } = useSafeAreaInsets();
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  // Compared with false further down, so a login state that is still undefined does not hide the
  // post's actions.
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  // Falls back to the prop for media that the cache does not hold.
  const newest = useAppSelector(state => getMediaById(state)(String(media.id))) ?? media;
  const author = useAppSelector(state => getUsersMap(state).get(String(media.user_id)));
  const activity = useAppSelector(state => getActivityById(state)(String(media.activity_id)));

  // Identity, author and date come from the prop; only the description is read from the newest
  // record.
  const { id, activity_id: activityId, user_id: userId, display_name: name, date_created: date } = media;
  // Tries the cached user first, then the one embedded in the media, and last a bare record of id
  // and name, so that there is a user to show in each case.
  const user = author ?? media._embedded?.user?.[0] ?? { id: userId, name };
  // Muted needs both a post whose notifications can be toggled and an explicit false. If
  // is_receive_notification is undefined, the post does not count as muted.
  const isMuted = Boolean(activity?.can_toggle_notification) && activity?.is_receive_notification === false;
  return (
    <Blur
      kind="dark"
      amount={100}
      fallbackColor={ground}
      style={[isOver && styles.over, { paddingBottom: correctBottomSafeArea(bottom) + 10 }]}
    >
      <AuthWrapper actionOnGuestLogin="handled" handledOnPressHandler={showModal}>
        <View style={styles.description}>
          <PhotoDescription
            lightMode
            user={user}
            date={date ? formatDate(i18n.language, false, 'LL')(date) : ''}
            description={newest.description}
            userPermissions={media.user_permissions}
            showMuted={isMuted}
            toUserBasedOnSettings={toUserBasedOnSettings}
            handleClose={close}
            askForNewest={() => {
              // Videos and photos have separate endpoints. The answer is searched by id, and the
              // result is undefined if the item is not in it.
              const api = getApi(getState().config);
              const query = { include: [media.id] };
              return (media.type === 'video' ? api.getVideos(query) : api.getPhotos(query)).then(
                ({ data }) => data.find(found => isSameId(found.id, media.id))?.description,
              );
            }}
            updateDescription={content => dispatch(mediaUpdateRequest(newest, { content }))}
          />
        </View>
        {activityId && media.privacy !== 'comment' ? (
          <PhotoComments
            lightMode
            id={id}
            activityId={activityId}
            navigation={navigation}
            hideActivityActions={isLoggedIn === false}
            closeModal={close}
            onGone={() => dispatch(deletePhotosSuccess([id], [activityId]))}
          />
        ) : null}
      </AuthWrapper>
    </Blur>
  );
}

const styles = StyleSheet.create({
  over: { position: 'absolute', bottom: 0, start: 0, end: 0 },
  description: { marginTop: 15, marginHorizontal: GUTTER },
});
