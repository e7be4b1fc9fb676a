import type { ReactNode, RefObject } from 'react';
import { StyleSheet } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';

import { RichTextEditor } from '../../composer/editor/RichTextEditor';
import type { EditorHandle } from '../../composer/editor/types';
import { AttachmentStrip } from '../../composer/frame/AttachmentStrip';
import { useCaretInView } from '../../composer/frame/useCaretInView';
import type { ComposerPageProps } from '../../composer/types';

interface Props {
  composer: ComposerPageProps;
  html: string;
  placeholder: string;
  autoFocus: boolean;
  onFocusChange(isFocused: boolean): void;
  children?: ReactNode; // above the text
}

/** The text of a reply or a discussion, with what is attached to it. */
export function WritingPage({ composer, html, placeholder, autoFocus, onFocusChange, children }: Props) {
  const { colors } = useTheme();
  const { textInputRef, mediaViewHeight, onInputFocus } = composer;
  const { scroller, showCaret } = useCaretInView(textInputRef, mediaViewHeight);
  return (
    <KeyboardAwareScrollView
      ref={scroller}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.content}
    >
      {children}
      <RichTextEditor
        ref={textInputRef as RefObject<EditorHandle | null>}
        initialHtml={html}
        placeholder={placeholder}
        autoFocus={autoFocus}
        minHeight={120}
        theme={{ background: colors.bodyFrontBg }}
        onFocus={() => {
          onFocusChange(true);
          onInputFocus();
        }}
        onBlur={() => onFocusChange(false)}
        onDimensionsChange={showCaret}
        onSelectionChange={showCaret}
      />
      {composer.defaultPreviewRenderer()}
      <AttachmentStrip composer={composer} style={styles.strip} />
    </KeyboardAwareScrollView>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, padding: GUTTER },
  strip: { flexGrow: 0, marginTop: 8 },
});
