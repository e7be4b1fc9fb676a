/*
 * Wraps the rich text editor as a form input that reports HTML through onChange. The text comes
 * from the context that withRichText provides, and an effect compares it with the last one
 * reported. Until the first focus nothing is reported, which keeps the editor's own tidying out of
 * the form.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { getExternalCodeSetup } from '@/hooks/registry';
import { useRichText, withRichText } from '@/kits/composer/editor/richText';
import { RichTextEditor } from '@/kits/composer/editor/RichTextEditor';
import { RichTextToolbar } from '@/kits/composer/editor/RichTextToolbar';
import type { EditorHandle } from '@/kits/composer/editor/types';
import { formBox } from '@/kits/forms/boxedInput';
import { getFormTheme } from '@/kits/forms/formThemes';
import { useTheme } from '@/store/useTheme';
import { useLatest } from '@/ui/sharedHooks/useLatest';

interface Props {
  label: string; // spoken
  /**
   * Used as the editor's first text; what is written afterwards lives in the rich text context.
   */
  html: string;
  onChange(html: string): void;
}

/** A longer text with formats. The editor tidies the first text up by itself: that is no change of the member's. */
export const TextArea = withRichText(function Area({ label, html, onChange }: Props) {
  const { colors } = useTheme();
  const editor = useRef<EditorHandle>(null);
  const { text } = useRichText();
  // Lets the effect call the newest onChange without running again whenever the parent passes a
  // new function.
  const latest = useLatest({ text, onChange });
  const reported = useRef<string>(undefined); // none: nobody has written yet
  useEffect(() => {
    // Skips both the time before the first focus and a text that was already reported.
    if (reported.current === undefined || reported.current === text) return;
    reported.current = text;
    latest.current.onChange(text);
  }, [text, latest]);
  return (
    <View style={[formBox(getFormTheme(colors)), styles.box]}>
      <RichTextEditor
        ref={editor}
        label={label}
        initialHtml={html}
        minHeight={130}
        theme={{ background: colors.bodyBg }}
        onFocus={() => {
          // Takes the tidied text as the baseline on the first focus. Later focuses leave it
          // alone: with '<p>Hi</p>' as the baseline, '<p>Hi!</p>' is reported and becomes the next
          // text to compare with.
          reported.current ??= latest.current.text;
        }}
      />
      {getExternalCodeSetup().profileScreenHooksApi.disableKeyboardToolbar ? null : (
        <RichTextToolbar
          visible
          textInputRef={editor}
          containerStyle={[styles.tools, { backgroundColor: colors.bodyBg }]}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  box: { minHeight: 162, padding: 14, paddingBottom: 0 },
  tools: { minHeight: 48 },
});
