/*
 * Shows the form shared by new albums and titled photos, and checks it before handing it on.
 * CreatePost holds the text and the uploads; the header's button calls its handleSubmit, which
 * comes back through onSubmit to send. There the photos picked from the site are joined to the
 * uploaded ones, and the caller's submit gets the result. The caller answers through isSending and
 * isDone, which lock the header and end the keeping of the draft.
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
import { AddTile } from '@/kits/composer/tiles/AddTile';
import { renderUploadedMedia } from '@/kits/composer/tiles/tiles';
import type { ComposerPageProps, PhotoUpload, TextHandle } from '@/kits/composer/types';
import { UploadPage } from '@/kits/composer/UploadPage';
import { navigateAction } from '@/navigation/navigateAction';
import { dialogs } from '@/platform/dialogs';
import { keyboard } from '@/platform/keyboard';
import type { Audience } from '@/records/common';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';

import { AddPhotosToAlbumModal } from '../albums/AddPhotosToAlbumModal';
import { getAllMedia } from '../cache/mediaCache';
import type { ChosenMedia } from './AlbumAddPhotosScreen';
import { type FormNavigation, useUploadExit } from './useMediaCreation';

interface Props {
  navigation: FormNavigation;
  submit(title: string, photos: readonly PhotoUpload[], privacy: Audience): void;
  groupId?: Id;
  isPhoto?: boolean; // for photos with a title: there has to be one
  showMediaUpload?: boolean;
  isSending?: boolean;
  /**
   * Once true, the draft is no longer kept and the header goes on showing that it is busy.
   */
  isDone: boolean;
}

/** A photo of the site is taken by the id of its file, as if it had just been uploaded. */
const toUploads = ({ selectedPhotosWithMeta }: ChosenMedia): PhotoUpload[] =>
  Object.values(selectedPhotosWithMeta).map(({ attachment_id: id = 0, photo }) => ({
    upload_id: id,
    upload: photo.full ?? '',
    upload_thumb: photo.thumb,
  }));

/** Photos of the member's own that go into the album beside the new ones. */
function useOwnPhotos({ navigation }: Props) {
  const [photos, setPhotos] = useState<readonly PhotoUpload[]>([]);
  // Opens the picker with a handler in its route parameters. Having a handler makes the picker
  // return the choice instead of moving the photos into an album.
  const choose = () => {
    const handleSubmit = (chosen: ChosenMedia) => {
      // A new choice replaces the earlier one; it is not added to it. The picker stays open by
      // itself, so the handler also goes back.
      setPhotos(toUploads(chosen));
      navigation.goBack();
    };
    navigation.dispatch(navigateAction({ name: 'AlbumAddPhotosScreen', params: { handleSubmit } }));
  };
  // Asks first, and takes the photo out of this form's list alone; nothing is sent to the site.
  const remove = (id: number) =>
    dialogs.alert(t('newReply:removeModalTitle'), t('newReply:removeModalMessage'), [
      { text: t('common:cancel'), style: 'cancel' },
      {
        text: t('newReply:removeModalOk'),
        // Filters the list as it is when the member confirms, not as it was when the question
        // appeared.
        onPress: () => setPhotos(before => before.filter(photo => photo.upload_id !== id)),
      },
    ]);
  // Tiles may also pass a plain string, which has no upload_id and is therefore ignored.
  const tiles = renderUploadedMedia(photos, item => typeof item !== 'string' && remove(item.upload_id));
  return { photos, choose, tiles };
}

interface TilesProps {
  composer: ComposerPageProps;
  own: ReturnType<typeof useOwnPhotos>;
}

function AlbumTiles({ composer, own }: TilesProps) {
  const sheet = useRef<SheetHandle>(null);
  // The keyboard goes first, so that it does not stand over the sheet.
  const open = () => {
    keyboard.dismiss();
    sheet.current?.open();
  };
  // When chooseSource resolves to something falsy, the sheet with both ways opens again, so the
  // member can still pick from the site's photos.
  const upload = async () => {
    if (!(await chooseSource(t, composer.pickImage, composer.takePicture))) open();
  };
  return (
    <>
      {own.tiles}
      {composer.defaultUploadedMediaRenderer()}
      {composer.defaultLocalMediaRenderer()}
      <AddTile icon="image-plus" name={t('album:uploadPhotosTitle')} onPress={open} />
      <AddPhotosToAlbumModal
        ref={sheet}
        title="album:uploadPhotosTitle"
        ways={['uploadPhotos', 'uploadSelectPhotos']}
        onChoose={way => (way === 'uploadPhotos' ? void upload() : own.choose())}
      />
    </>
  );
}

/** A title, photos and who may see them: for albums, and for photos with a title. */
export function AlbumsCreatePost(props: Props) {
  // The defaults describe an album with uploads. They apply to undefined too, so a caller may pass
  // on a route parameter that was never set.
  const {
    navigation,
    groupId,
    submit,
    isPhoto = false,
    showMediaUpload = true,
    isSending = false,
    isDone,
  } = props;
  const { mediaReduxState, mediaUploadRequestAction, mediaRemovedAction } = useUploads();
  const textInputRef = useRef<TextHandle>(null);
  // Names the draft by kind and group: titled photos for group 7 give "titled photos 7", and an
  // album without a group gives "album " with the space at its end. useBegunForm and keptAt must
  // get the same text, or a kept draft would not be found again.
  const place = `${isPhoto ? 'titled photos' : 'album'} ${groupId ?? ''}`;
  const form = useBegunForm(place, getAllMedia, undefined, groupId);
  const own = useOwnPhotos(props);
  useUploadExit();

  // Refuses in a fixed order, with one message at a time. Titled photos need at least one photo,
  // while an album may have none; both need a title that is more than spaces. The title is passed
  // on untrimmed.
  const send = (title: string, uploaded: readonly PhotoUpload[]) => {
    // Uploaded photos come first and the site's own after them, which is also the order of the ids
    // that the callers send.
    const photos = [...uploaded, ...own.photos];
    if (isPhoto && photos.length === 0)
      dialogs.alert(t('messages:emptyPostTitle'), t('messages:cantBeEmpty'));
    else if (!title.trim()) dialogs.alert(t('album:emptyPostTitle'), t('album:cantBeEmpty'));
    else submit(title, photos, form.privacy ?? 'public');
  };
  // mayBeEmpty lets an empty form through to onSubmit, where send gives the messages that fit
  // albums and titled photos. The selector starts at 'public' when the form has no first privacy,
  // and send falls back to the same value, so the two have to be changed together.
  return (
    <CreatePost
      plainText
      disableMedia
      mayBeEmpty
      photosEnabled
      animateBottom={false}
      textInputRef={textInputRef}
      navigation={navigation}
      keptAt={isDone ? undefined : place}
      isOnItsWay={isSending}
      hasArrived={form.hasArrived}
      mediaReduxState={mediaReduxState}
      mediaUploadRequestAction={mediaUploadRequestAction}
      mediaRemovedAction={mediaRemovedAction}
      onSubmit={({ text, fxMedia }) => send(text, fxMedia)}
      renderKeybordOptions={() => null}
      renderPage={composer => (
        <>
          <Header
            title={t('album:headerTitle')}
            cancelLabel={t('album:createNewHeaderLeft')}
            postLabel={t('album:createNewHeaderRight')}
            handleSubmit={() => void composer.handleSubmit()}
            submitLoading={isSending || isDone}
            isWaiting={composer.isWaiting}
            navigation={navigation}
          />
          <UploadPage
            composer={composer}
            form={form}
            placeholder={t('album:createNewPlaceholder')}
            audience={
              <ActivityPrivacySelect
                disableSelection
                initialPrivacy={form.firstPrivacy ?? { value: 'public', text: t('documents:public') }}
                onSelectPrivacy={form.setPrivacy}
              />
            }
            isSending={isSending}
            isDone={isDone}
          >
            {showMediaUpload ? <AlbumTiles composer={composer} own={own} /> : null}
          </UploadPage>
        </>
      )}
    />
  );
}
