import { type RefObject, useRef, useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { DEVICE_HEIGHT, GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';

import { Header } from '../../composer/frame/ComposerHeader';
import { CreatePost } from '../../composer/frame/CreatePost';
import { replaceText } from '../../composer/frame/textHandle';
import { useUploads } from '../../composer/frame/useUploads';
import { IMAGE_PREVIEW_HEIGHT } from '../../composer/tiles/sizes';
import type { ComposerPageProps, SubmitRecord, TextHandle } from '../../composer/types';
import type { CreateProps } from './CreateFolder';
import { DocumentPrivacySelect } from './DocumentPrivacySelect';
import { tellOfEmptyForm, useCreation } from './useCreation';

interface PageProps {
  composer: ComposerPageProps;
  setPrivacy(value: string): void;
}

function Page({ composer, setPrivacy }: PageProps) {
  const { global, colors } = useTheme();
  const { textInputRef, onInputFocus } = composer;
  return (
    <KeyboardAwareScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
      <TextInput
        ref={textInputRef as RefObject<(TextInput & { text?: string }) | null>}
        multiline
        autoFocus
        onFocus={onInputFocus}
        onChangeText={text => replaceText(textInputRef.current, text)}
        placeholder={t('documents:createNewPlaceholder')}
        placeholderTextColor={colors.descLightTextColor}
        aria-label={t('documents:createNewPlaceholder')}
        style={[global.text, styles.input]}
      />
      <View style={styles.tiles}>
        {composer.defaultLocalFilesRenderer()}
        {composer.defaultUploadedFilesRenderer()}
        <AppTouchableOpacity
          accessibilityLabel={t('documents:uploadFiles')}
          onPress={() => {
            composer.dismissWidgetModals();
            composer.pickFile();
          }}
          style={[styles.tile, { borderColor: colors.borderColor, backgroundColor: colors.bodyBg }]}
        >
          <Icon fontIconName="file-upload" weight={400} size={28} tintColor={colors.textIconColor} />
        </AppTouchableOpacity>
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

const styles = StyleSheet.create({
  content: { padding: GUTTER },
  input: {
    minHeight: 80,
    maxHeight: DEVICE_HEIGHT / 4,
    textAlignVertical: 'top',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  tiles: { flexDirection: 'row', flexWrap: 'wrap' },
  tile: {
    width: IMAGE_PREVIEW_HEIGHT,
    height: IMAGE_PREVIEW_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 5,
    borderRadius: 10,
    borderWidth: StyleSheet.hairlineWidth,
  },
});
