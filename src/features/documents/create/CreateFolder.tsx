/*
 * Shows a form with a folder's name and its audience, and creates the folder inside the given
 * parent or group. The begun form holds both values, with the name as its text, and useKeptForm
 * follows it together with the state of the sending. A submit checks the name and passes it to the
 * creation, which gets the caller's afterSuccess as well.
 */
import { StyleSheet, View } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindowHeight } from '@/config/theme/windowSize';
import { useBegunForm, useKeptForm } from '@/kits/composer/begunForm';
import { Header } from '@/kits/composer/frame/ComposerHeader';
import { FormAudience } from '@/kits/composer/target/FormAudience';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';
import { FormScrollView } from '@/ui/FormScrollView';
import { Field } from '@/ui/inputs/Field';
import { tell } from '@/ui/toasts/tell';

import { getDocumentById } from '../data/documentsCache';
import { DocumentPrivacySelect } from './DocumentPrivacySelect';
import { useCreation } from './useCreation';

/**
 * Shared with the form for documents, which reads the two ids but not afterSuccess.
 */
export interface CreateProps {
  navigation: ScreenNavigation;
  route: { params?: { folderId?: Id; groupId?: Id; afterSuccess?(): void } };
}

/**
 * Merges both screens into the app's table of routes, so that their params are typed wherever the
 * table is used. The module path must stay the one that declares RouteParams, or the entries would
 * not join it.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    CreateFolder: ParamsIn<CreateProps>;
    CreateDocument: ParamsIn<CreateProps>;
  }
}

/** Names a folder and says who may see it. */
export function CreateFolder({ navigation, route }: CreateProps) {
  const { colors } = useTheme();
  const windowHeight = useWindowHeight();
  const { folderId, groupId, afterSuccess } = route.params ?? {};
  const { isBusy, isSending, isDone, create } = useCreation(navigation, afterSuccess);
  // The key begins with "folder" where the form for documents uses "files", so a name begun here
  // and a text begun there for the same place don't mix. For group 5 and folder 12 it is "folder
  // 5,12".
  const form = useBegunForm(
    `folder ${groupId ?? ''},${folderId ?? ''}`,
    undefined,
    state => getDocumentById(state)(`f${folderId}`),
    groupId,
  );
  const { text: title, privacy } = form;
  // Needs the progress of the creation, so it stands after useCreation and gets its isSending and
  // isDone.
  useKeptForm(form, { isSending, isDone });
  const submit = () => {
    // Repeated taps are ignored while a creation runs, before the name is even looked at.
    if (isBusy) return;
    // The trimming serves the check only: a name of mere spaces is refused with a toast, while "
    // Plans " is sent as typed. The folder that the form was opened in becomes the parent;
    // undefined means that there is none.
    if (title.trim()) create('folder', { title, group_id: groupId, parent: folderId, privacy });
    else tell(t('documents:folderCantBeEmpty'), 'error');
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
      <FormScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <Field
          isPlain
          multiline
          autoFocus
          value={title}
          onChangeText={form.setText}
          placeholder={t('documents:createNewFolderPlaceholder')}
          style={[styles.input, { maxHeight: windowHeight / 4 }]}
        />
        <FormAudience groupId={form.groupId}>
          <DocumentPrivacySelect first={form.firstPrivacy} onSelectPrivacy={form.setPrivacy} />
        </FormAudience>
      </FormScrollView>
    </View>
  );
}

/**
 * The input starts at 50 and grows with its lines up to a quarter of the window, a limit set at
 * render because the height can change.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { padding: GUTTER, gap: 16 },
  input: { minHeight: 50 },
});
