/*
 * Collects uploaded files and one text, and creates documents from them in a folder, a group or
 * neither. CreatePost holds the text and the uploads, the begun form holds the audience, and
 * useCreation sends the request and reports its progress. On submit the three meet: the ids of the
 * files and the text come from the composer, the privacy from the form, the place from the route.
 */
import { useRef } from 'react';

import { t } from '@/config/languages/i18n';
import { useBegunForm } from '@/kits/composer/begunForm';
import { Header } from '@/kits/composer/frame/ComposerHeader';
import { CreatePost } from '@/kits/composer/frame/CreatePost';
import { useUploads } from '@/kits/composer/frame/useUploads';
import { AddTile } from '@/kits/composer/tiles/AddTile';
import type { ComposerPageProps, SubmitRecord, TextHandle } from '@/kits/composer/types';
import { UploadPage } from '@/kits/composer/UploadPage';
import { dialogs } from '@/platform/dialogs';

import { getDocumentById, getDocumentsCache } from '../data/documentsCache';
import type { CreateProps } from './CreateFolder';
import { DocumentPrivacySelect } from './DocumentPrivacySelect';
import { useCreation } from './useCreation';

/**
 * Local files come first, then the uploaded ones, and the tile that adds more stays at the end.
 */
function FileTiles({ composer }: { composer: ComposerPageProps }) {
  return (
    <>
      {composer.defaultLocalFilesRenderer()}
      {composer.defaultUploadedFilesRenderer()}
      <AddTile
        icon="file-upload"
        name={t('documents:uploadFiles')}
        onPress={() => {
          // Open widgets of the composer are put away before the file picker is called.
          composer.dismissWidgetModals();
          composer.pickFile();
        }}
      />
    </>
  );
}

/** Sends files into a folder, with one description for all of them. */
export function CreateDocument({ navigation, route }: CreateProps) {
  // The route may come without params; both ids are then undefined and the documents belong to no
  // folder or group.
  const { folderId, groupId } = route.params ?? {};
  const { isBusy, isSending, isDone, create } = useCreation(navigation);
  const { uploadedFilesReduxState, documentRemovedAction, documentUploadRequestedAction } = useUploads();
  const textInputRef = useRef<TextHandle>(null);
  // Names the place under which unsent work is kept, so each folder has its own. Group 5 with
  // folder 12 gives "files 5,12", and no ids give "files ,". The comma keeps group 1 with folder
  // 23 apart from group 12 with folder 3.
  const place = `files ${groupId ?? ''},${folderId ?? ''}`;
  // Given the same place as the composer's keptAt below, so that the audience and the text belong
  // to the same unsent work.
  const form = useBegunForm(
    place,
    state => getDocumentsCache(state).values(),
    state => getDocumentById(state)(`f${folderId}`),
    groupId,
  );
  const submit = ({ text, fxFiles }: SubmitRecord) => {
    // A second tap while a creation is under way must not create the documents twice.
    if (isBusy) return;
    // The request names files by id only. The text may be empty, as mayBeEmpty allows below, but
    // without a file there is nothing to create, and the member is told so.
    const ids = fxFiles.map(({ id }) => id);
    if (ids.length === 0) dialogs.alert(t('messages:emptyPostTitle'), t('documents:cantBeEmpty'));
    else
      create('document', {
        content: text,
        document_ids: ids,
        group_id: groupId,
        folder_id: folderId,
        privacy: form.privacy,
      });
  };
  // Once the creation is done, keptAt turns undefined, so the finished text has no place to be
  // kept at. The uploads and their actions are handed in from useUploads, and the file tiles reach
  // them through the composer.
  return (
    <CreatePost
      docsEnabled
      plainText
      disableMedia
      mayBeEmpty
      textInputRef={textInputRef}
      navigation={navigation}
      keptAt={isDone ? undefined : place}
      isOnItsWay={isSending}
      hasArrived={form.hasArrived}
      uploadedFilesReduxState={uploadedFilesReduxState}
      documentRemovedAction={documentRemovedAction}
      documentUploadRequestedAction={documentUploadRequestedAction}
      onSubmit={submit}
      renderKeybordOptions={() => null}
      renderPage={composer => (
        <>
          <Header
            title={t('documents:createNewTitle')}
            cancelLabel={t('documents:createNewHeaderLeft')}
            postLabel={t('documents:createNewHeaderRight')}
            handleSubmit={() => void composer.handleSubmit()}
            submitLoading={isBusy}
            navigation={navigation}
          />
          <UploadPage
            composer={composer}
            form={form}
            placeholder={t('documents:createNewPlaceholder')}
            audience={<DocumentPrivacySelect first={form.firstPrivacy} onSelectPrivacy={form.setPrivacy} />}
            isSending={isSending}
            isDone={isDone}
          >
            <FileTiles composer={composer} />
          </UploadPage>
        </>
      )}
    />
  );
}
