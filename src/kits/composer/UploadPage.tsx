/*
 * Lays out a form for uploads: a text, tiles for the files, and the choice of audience, in one
 * scrolling page. The text lives in the begun form and the files in the composer. This page brings
 * both together for the hook that keeps them when the page is left.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { FormScrollView } from '@/ui/FormScrollView';

import { type BegunForm, useKeptForm } from './begunForm';
import { holdsAny, idsOf } from './frame/attachments';
import { PlainTextField } from './frame/PlainTextField';
import { FormAudience } from './target/FormAudience';
import { tileRows } from './tiles/AddTile';
import type { ComposerPageProps } from './types';

interface Props {
  composer: ComposerPageProps;
  form: BegunForm;
  placeholder: string;
  audience: ReactNode; // the chip that chooses it, outside groups
  isSending: boolean;
  isDone: boolean;
  children: ReactNode; // tiles
}

/** A text, what is sent with it, and who may see it. */
export function UploadPage(props: Props) {
  const { composer, form, placeholder, audience, isSending, isDone, children } = props;
  // The hook sees only the form's text by itself. `holdsMore` makes a form with files but no words
  // count as begun, so that leaving it asks first, and the ids let a later start recognise files
  // that have arrived.
  useKeptForm(form, { isSending, isDone, files: idsOf(composer), holdsMore: holdsAny(composer) });
  return (
    <FormScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
      <PlainTextField
        textInputRef={composer.textInputRef}
        placeholder={placeholder}
        onFocus={composer.onInputFocus}
        text={form.text}
        onChangeText={form.setText}
      />
      <View style={tileRows}>{children}</View>
      <View style={styles.audience}>
        <FormAudience groupId={form.groupId}>{audience}</FormAudience>
      </View>
    </FormScrollView>
  );
}

const styles = StyleSheet.create({
  content: { padding: GUTTER },
  audience: { paddingVertical: 16 },
});
