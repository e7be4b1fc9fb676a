import type { RefObject } from 'react';
import { StyleSheet, View } from 'react-native';

import { RichTextEditor } from '@/kits/composer/editor/RichTextEditor';
import { RichTextToolbar } from '@/kits/composer/editor/RichTextToolbar';
import type { EditorHandle } from '@/kits/composer/editor/types';
import { useTheme } from '@/store/useTheme';

interface Props {
  editor: RefObject<EditorHandle | null>;
  placeholder: string;
  minHeight: number;
  maxHeight: number;
  initialHtml?: string;
  editable?: boolean; // not while the text is on its way: it leaves the field then
}

const css =
  '.ql-editor { padding: 10px; min-height: 100px; overflow: auto; } .ql-editor.ql-blank::before { left: 10px; right: 10px; }';

/** A formatted text in a frame, with its tools below. */
export function WritingField({ editor, ...props }: Props) {
  const { colors } = useTheme();
  return (
    <View style={[styles.frame, { borderColor: colors.borderColor, backgroundColor: colors.bodyFrontBg }]}>
      <RichTextEditor ref={editor} css={css} {...props} />
      <RichTextToolbar textInputRef={editor} visible />
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { borderWidth: StyleSheet.hairlineWidth, borderRadius: 10, overflow: 'hidden' },
});
