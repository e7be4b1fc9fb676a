/*
 * Lets the member write an essay with formatting and shows how many characters are left. The
 * current text lives in the rich text context, from which the counter here and the code that hands
 * it in both read. The editor receives a starting text alone, and the toolbar acts on it through
 * the shared ref.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useRichText } from '@/kits/composer/editor/richText';
import { RichTextEditor } from '@/kits/composer/editor/RichTextEditor';
import { RichTextToolbar } from '@/kits/composer/editor/RichTextToolbar';
import type { EditorHandle } from '@/kits/composer/editor/types';
import { useTheme } from '@/store/useTheme';

import { charactersLeft } from './assignmentBar';

interface Props {
  editable: boolean;
  isSending: boolean;
  limit: number | string; // characters
}

/**
 * Toolbar options that this form leaves out. Being outside the component, the array stays the same
 * object across renders.
 */
const hidden = ['blockquote', 'code-block'];

/** Begins with what the member had handed in before. */
export function EssayForm({ editable, isSending, limit }: Props) {
  const { global, colors } = useTheme();
  const editor = useRef<EditorHandle>(null);
  const { text } = useRichText();
  // Frozen at mounting: later changes of the context don't flow back into the editor as a new
  // starting text while the member types. Another starting text therefore needs a remount with a
  // new key.
  const [initialHtml] = useState(text);
  // Markup doesn't count: "<p>Hello</p>" with a limit of 100 leaves 95. Past the limit the result
  // stays at 0, and without a usable limit it is undefined, which hides the counter.
  const left = charactersLeft(text, limit);
  // Sending locks the editor but leaves the toolbar in place; it goes away when the work isn't
  // editable at all.
  return (
    <View style={styles.form}>
      <View style={[styles.box, { backgroundColor: colors.bodyBg, borderColor: colors.borderColor }]}>
        <RichTextEditor
          ref={editor}
          editable={editable && !isSending} // only what was sent counts as handed in
          initialHtml={initialHtml}
          placeholder={t('assignment:writeEssayHere')}
          minHeight={150}
          theme={{ background: colors.bodyBg }}
          css=".ql-editor { min-height: 150px; } .ql-container, p, table { border: none; }"
        />
      </View>
      <View style={styles.tools}>
        {editable ? (
          <RichTextToolbar
            visible
            textInputRef={editor}
            hideOptions={hidden}
            containerStyle={[styles.toolbar, { backgroundColor: colors.bodyBg }]}
          />
        ) : null}
        {left === undefined ? null : (
          <Text style={[global.textMeta, styles.count]}>{t('assignment:charsLeft', { count: left })}</Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: 8 },
  box: { minHeight: 200, padding: 10, borderWidth: StyleSheet.hairlineWidth, borderRadius: 10 },
  tools: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', alignItems: 'center' },
  toolbar: { minHeight: 44 },
  count: { pointerEvents: 'none' },
});
