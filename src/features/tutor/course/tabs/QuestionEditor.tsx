/*
 * Offers a rich text field with a button that posts its HTML, used both for new questions and for
 * replies. The text lives in a RichTextProvider of its own, and Editor must be drawn inside it
 * because useRichText reads from there. After a successful post the field is emptied; after a
 * failed one the text remains for another try.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { holdsText } from '@/kits/composer/editor/html';
import { RichTextProvider, useRichText } from '@/kits/composer/editor/richText';
import type { EditorHandle } from '@/kits/composer/editor/types';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { buttonRow } from '@/ui/buttons/buttonRow';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

import { useUnsentText } from '../../useUnsentText';
import { WritingField } from '../../WritingField';

interface Props {
  place: string; // what it is about, for a text that is left behind
  loading: boolean;
  errorMessage: string | null; // of the last post
  isReply?: boolean;
  /**
   * Without this callback there is no cancel button, as when asking a new question.
   */
  onCancelPress?(): void;
  postQuestion(html: string): void;
}

/**
 * Passed as both minimum and maximum, so the field doesn't grow with the text.
 */
const height = 120;

function Editor({ place, loading, errorMessage, isReply, onCancelPress, postQuestion }: Props) {
  const { global } = useTheme();
  const editor = useRef<EditorHandle>(null);
  const { text, setText } = useRichText();
  const left = useUnsentText(place, loading);
  // The text is held twice, in the provider and in the editor behind the ref. Both must be
  // emptied: clearing only the provider would leave the sent words on the screen, and clearing
  // only the editor could leave them to be posted again.
  const clear = () => {
    setText('');
    editor.current?.setText('');
  };
  // What couldn't be sent stays where it is.
  const post = useOwnRequest({ loading, success: !errorMessage }, clear, undefined, left?.wasOnItsWay);
  const submit = () => {
    // A second press during a post is ignored, and so is markup that holds no text.
    if (loading || !holdsText(text)) return;
    // begin comes before postQuestion, so the post is already marked as this editor's own when
    // loading changes.
    post.begin();
    postQuestion(text);
  };
  return (
    <View style={styles.editor}>
      <WritingField
        editor={editor}
        initialHtml={left?.text}
        editable={!post.isSending}
        placeholder={t(isReply ? 'qna:reply' : 'qna:ask_question')}
        minHeight={height}
        maxHeight={height}
      />
      <View style={buttonRow.row}>
        <AppButton
          global={global}
          label={t(isReply ? 'qna:reply' : 'qna:ask_question')}
          loading={loading}
          onPress={submit}
          style={buttonRow.button}
        />
        {onCancelPress ? (
          <AppButton
            global={global}
            isSecondary
            label={t('common:cancel')}
            onPress={onCancelPress}
            style={buttonRow.button}
          />
        ) : null}
      </View>
    </View>
  );
}

/** Asks a question, or answers one. Each keeps its own text. */
export const QuestionEditor = (props: Props) => (
  <AuthWrapper>
    <RichTextProvider>
      <Editor {...props} />
    </RichTextProvider>
  </AuthWrapper>
);

const styles = StyleSheet.create({
  editor: { gap: 10 },
});
