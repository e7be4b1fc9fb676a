import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { DEVICE_HEIGHT, GUTTER } from '@/config/theme/dimensions';
import { Header } from '@/kits/composer/frame/ComposerHeader';
import type { Id } from '@/kits/files/documentRecords';
import { useLeaveGuard } from '@/kits/forms/useLeaveGuard';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { useTheme } from '@/store/useTheme';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';

import { DocumentPrivacySelect } from './DocumentPrivacySelect';
import { useCreation } from './useCreation';

export interface CreateProps {
  navigation: ScreenNavigation;
  route: { params?: { folderId?: Id; groupId?: Id; afterSuccess?(): void } };
}

/** Names a folder and says who may see it. */
export function CreateFolder({ navigation, route }: CreateProps) {
  const { global, colors } = useTheme();
  const { folderId, groupId, afterSuccess } = route.params ?? {};
  const { isBusy, isSending, isDone, create } = useCreation(navigation, afterSuccess);
  const [title, setTitle] = useState('');
  const [privacy, setPrivacy] = useState<string>();
  useLeaveGuard(!isSending && !isDone && title.trim() !== '', 'composer');
  const submit = () => {
    if (isBusy) return;
    if (title.trim()) create('folder', { title, group_id: groupId, parent: folderId, privacy });
    else dialogs.alert(t('documents:folderCantBeEmpty'));
  };
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <Header
        title={t('documents:createNewFolderTitle')}
        cancelLabel={t('documents:createNewHeaderLeft')}
        postLabel={t('documents:createNewFolderHeaderRight')}
        handleSubmit={submit}
        submitLoading={isBusy}
        navigation={navigation}
      />
      <KeyboardAwareScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <TextInput
          multiline
          autoFocus
          value={title}
          onChangeText={setTitle}
          placeholder={t('documents:createNewFolderPlaceholder')}
          placeholderTextColor={colors.descLightTextColor}
          aria-label={t('documents:createNewFolderPlaceholder')}
          style={[global.text, styles.input]}
        />
        <DocumentPrivacySelect onSelectPrivacy={setPrivacy} />
      </KeyboardAwareScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { padding: GUTTER, gap: 16 },
  input: { minHeight: 44, maxHeight: DEVICE_HEIGHT / 4, outlineStyle: 'solid', outlineWidth: 0 },
});
