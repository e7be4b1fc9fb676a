/*
 * Adds photos or videos with a text to the member's own media, a group or an album. Both screens
 * run one component, and a table by kind supplies the tiles, the request and the message for an
 * empty form. The composer calls submit with everything it holds; the uploads of the right kind
 * are reduced to their ids and dispatched, while useMediaCreation supplies the sending and done
 * flags that steer the form.
 */
import { useRef, useState } from 'react';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { useBegunForm } from '@/kits/composer/begunForm';
import { Header } from '@/kits/composer/frame/ComposerHeader';
import { CreatePost } from '@/kits/composer/frame/CreatePost';
import { useUploads } from '@/kits/composer/frame/useUploads';
import { chooseSource } from '@/kits/composer/pickers/KeyboardOptionsBar';
import { ActivityPrivacySelect } from '@/kits/composer/target/ActivityPrivacySelect';
import { initialPrivacyOf } from '@/kits/composer/target/initialPrivacy';
import { AddTile } from '@/kits/composer/tiles/AddTile';
import { videoTile } from '@/kits/composer/tiles/sizes';
import type { ComposerPageProps, SubmitRecord, TextHandle } from '@/kits/composer/types';
import { UploadPage } from '@/kits/composer/UploadPage';
import type { ParamsIn } from '@/navigation/routes';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppStore } from '@/store/hooks';

import { getAlbumsMap } from '../cache/albumsCache';
import { getAllMedia } from '../cache/mediaCache';
import { newPhotosRequest, newVideosRequest } from '../single/mediaActions';
import { type FormNavigation, useMediaCreation, useUploadExit } from './useMediaCreation';

interface Props {
  navigation: FormNavigation;
  route: { params?: { userId?: Id; groupId?: Id; albumId?: Id } };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    CreateNewPhotosScreen: ParamsIn<Props>;
    CreateNewVideosScreen: ParamsIn<Props>;
  }
}

/**
 * Shows finished uploads before those still held locally, and the tile for adding more at the end.
 * VideoTiles keeps the same order.
 */
const PhotoTiles = ({ composer }: { composer: ComposerPageProps }) => (
  <>
    {composer.defaultUploadedMediaRenderer()}
    {composer.defaultLocalMediaRenderer()}
    <AddTile
      icon="image-plus"
      name={t('photos:createNewTitle')}
      onPress={() => {
        // The composer is told of the press before the source is asked for. The choice runs on by
        // itself; its result is not needed here, unlike in the album form.
        composer.onUploadImagePress();
        void chooseSource(t, composer.pickImage, composer.takePicture);
      }}
    />
  </>
);

const VideoTiles = ({ composer }: { composer: ComposerPageProps }) => (
  <>
    {composer.defaultUploadedVideoRenderer()}
    {composer.defaultLocalVideoRenderer()}
    <AddTile
      icon="plus"
      name={t('videos:createNewTitle')}
      onPress={() => {
        composer.onUploadImagePress();
        // Same steps as for photos, but with the composer's two video sources.
        void chooseSource(t, composer.pickVideo, composer.takeVideo);
      }}
      style={videoTile()}
    />
  </>
);

/**
 * A row has to stay within one kind: tiles that pick videos beside the request for photos would
 * leave submit with an empty list. The texts not listed here are built from the key itself, as in
 * "photos:createNewTitle", so a new kind also needs translations under its name.
 */
const kinds = {
  photos: { Tiles: PhotoTiles, request: newPhotosRequest, missing: 'messages:cantBeEmpty' },
  videos: { Tiles: VideoTiles, request: newVideosRequest, missing: 'videos:cantBeEmpty' },
} as const;

function CreateNewMedia({ navigation, route, kind }: Props & { kind: keyof typeof kinds }) {
  const { userId, groupId, albumId } = route.params ?? {};
  const { Tiles, request, missing } = kinds[kind];
  const dispatch = useAppDispatch();
  const uploads = useUploads();
  const textInputRef = useRef<TextHandle>(null);
  const { getState } = useAppStore();
  // Names the draft by kind and target. join() turns a missing id into an empty text but keeps its
  // comma, so the positions stay apart: member 5 with album 12 gives "photos 5,,12", while group 5
  // alone gives "photos ,5,".
  const place = `${kind} ${[userId, groupId, albumId].join()}`;
  // The third argument looks up the album that the media go into, with its id as text because the
  // map is asked by string keys.
  const form = useBegunForm(place, getAllMedia, state => getAlbumsMap(state).get(String(albumId)), groupId);
  // Worked out once, at the first render, and then held: the selector's starting value does not
  // jump when the store or the form changes later. The form's own first privacy goes before the
  // general one.
  const [initialPrivacy] = useState(() => form.firstPrivacy ?? initialPrivacyOf(getState()));
  const { isSending, isDone, begin } = useMediaCreation(navigation);
  useUploadExit();

  const submit = ({ text, fxMedia, fxVideos }: SubmitRecord) => {
    // Keeps a second press from sending the same uploads twice.
    if (isSending) return;
    // Takes the list of this screen's kind alone and ignores the other one in the record.
    const uploadIds = (kind === 'photos' ? fxMedia : fxVideos).map(({ upload_id: id }) => id);
    // Words without a file are not enough. mayBeEmpty lets such a form get this far, so it has to
    // be stopped here, before begin marks it as sending.
    if (uploadIds.length === 0) {
      dialogs.alert(t('messages:emptyPostTitle'), t(missing));
      return;
    }
    begin();
    dispatch(request({ uploadIds, content: text, privacy: form.privacy, userId, albumId, groupId }));
  };
  // The upload state of the other kind is passed as undefined, so the composer sees the uploads of
  // one kind, although the actions for both are handed over. keptAt repeats the place given to
  // useBegunForm and is dropped once the media have been created, so that a finished form is not
  // offered again.
  return (
    <CreatePost
      plainText
      disableMedia
      mayBeEmpty
      photosEnabled={kind === 'photos'}
      videosEnabled={kind === 'videos'}
      textInputRef={textInputRef}
      navigation={navigation}
      keptAt={isDone ? undefined : place}
      isOnItsWay={isSending}
      hasArrived={form.hasArrived}
      mediaReduxState={kind === 'photos' ? uploads.mediaReduxState : undefined}
      mediaUploadRequestAction={uploads.mediaUploadRequestAction}
      mediaRemovedAction={uploads.mediaRemovedAction}
      videosReduxState={kind === 'videos' ? uploads.videosReduxState : undefined}
      videoUploadRequestAction={uploads.videoUploadRequestAction}
      videoRemovedAction={uploads.videoRemovedAction}
      onSubmit={submit}
      renderKeybordOptions={() => null}
      renderPage={composer => (
        <>
          <Header
            title={t(`${kind}:createNewTitle`)}
            cancelLabel={t(`${kind}:createNewHeaderLeft`)}
            postLabel={t(`${kind}:createNewHeaderRight`)}
            handleSubmit={() => void composer.handleSubmit()}
            submitLoading={isSending || isDone}
            isWaiting={composer.isWaiting}
            navigation={navigation}
          />
          <UploadPage
            composer={composer}
            form={form}
            placeholder={t(`${kind}:createNewPlaceholder`)}
            audience={
              <ActivityPrivacySelect
                disableSelection
                initialPrivacy={initialPrivacy}
                onSelectPrivacy={form.setPrivacy}
              />
            }
            isSending={isSending}
            isDone={isDone}
          >
            <Tiles composer={composer} />
          </UploadPage>
        </>
      )}
    />
  );
}

/** Adds photos to the member's own, to a group's or to an album, with a few words about them. */
export const CreateNewPhotosScreen = (props: Props) => <CreateNewMedia {...props} kind="photos" />;
/**
 * The kind is fixed per screen, so it cannot change under a mounted form and its draft.
 */
export const CreateNewVideosScreen = (props: Props) => <CreateNewMedia {...props} kind="videos" />;
