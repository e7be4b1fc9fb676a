import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';

import { Header } from '../../composer/frame/ComposerHeader';
import { CreatePost } from '../../composer/frame/CreatePost';
import { PlainTextField } from '../../composer/frame/PlainTextField';
import { useUploads } from '../../composer/frame/useUploads';
import { AddTile, tileRows } from '../../composer/tiles/AddTile';
import type { ComposerPageProps, SubmitRecord, TextHandle } from '../../composer/types';
import type { CreateProps } from './CreateFolder';
import { DocumentPrivacySelect } from './DocumentPrivacySelect';
import { tellOfEmptyForm, useCreation } from './useCreation';

interface PageProps {
  composer: ComposerPageProps;
  setPrivacy(value: string): void;
}

function Page({ composer, setPrivacy }: PageProps) {
  return (
    <KeyboardAwareScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
      <PlainTextField
        textInputRef={composer.textInputRef}
        placeholder={t('documents:createNewPlaceholder')}
        onFocus={composer.onInputFocus}
      />
      <View style={tileRows}>
        {composer.defaultLocalFilesRenderer()}
        {composer.defaultUploadedFilesRenderer()}
        <AddTile
          icon="file-upload"
          name={t('documents:uploadFiles')}
          onPress={() => {
            composer.dismissWidgetModals();
            composer.pickFile();
          }}
        />
      </View>
      <DocumentPrivacySelect onSelectPrivacy={setPrivacy} />
    </KeyboardAwareScrollView>
  );
}

/** Sends files into a folder, with one description for all of them. */
export function CreateDocument({ navigation, route }: CreateProps) {
  const { folderId, groupId } = route.params ?? {};
  const { isBusy, create } = useCreation(navigation);
  const { uploadedFilesReduxState, documentRemovedAction, documentUploadRequestedAction } = useUploads();
  const textInputRef = useRef<TextHandle>(null);
  const [privacy, setPrivacy] = useState<string>();
  const submit = ({ text, fxFiles }: SubmitRecord) => {
    if (isBusy) return;
    const ids = fxFiles.map(({ id }) => id);
    if (ids.length === 0) tellOfEmptyForm();
    else
      create('document', {
        content: text,
        document_ids: ids,
        group_id: groupId,
        folder_id: folderId,
        privacy,
      });
  };
  return (
    <CreatePost
      docsEnabled
      plainText
      disableMedia
      textInputRef={textInputRef}
      navigation={navigation}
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
          <Page composer={composer} setPrivacy={setPrivacy} />
        </>
      )}
    />
  );
}

const styles = StyleSheet.create({ content: { padding: GUTTER } });
