/*
 * Draws a row of buttons that show and change the formats at the caret of an editor reached
 * through a ref, and two plain buttons with which a page opens and closes such a row. State goes
 * one way round: the editor reports its selection, the formats in that report light the buttons,
 * and a press only sends a call to the editor. A link takes a detour through a dialog, which hands
 * the text range back unchanged when it is done, so the link lands where it was asked for.
 */
import { type RefObject, useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { glyph } from '@/ui/icons/glyph';

import { asEditor } from '../frame/textHandle';
import type { TextHandle } from '../types';
import { InsertLink, type LinkDialog } from './InsertLink';
import { useSetText } from './richText';
import type { EditorEvents, TextFormats, TextRange } from './types';

/**
 * `hideOptions` takes the names of the tools, not their formats: 'ordered' hides one list button
 * and leaves 'bullet', though both set the format 'list'.
 */
interface Props {
  textInputRef: RefObject<TextHandle | null>;
  iconColor?: string;
  containerStyle?: StyleProp<ViewStyle>;
  visible?: boolean;
  hideOptions?: readonly string[];
}

/** A format with its value, or the app's own way to a link. */
const tools = [
  { name: 'bold', icon: 'bold', format: 'bold', value: true },
  { name: 'italic', icon: 'italic', format: 'italic', value: true },
  { name: 'ordered', icon: 'list-number', format: 'list', value: 'ordered' },
  { name: 'bullet', icon: 'list', format: 'list', value: 'bullet' },
  { name: 'blockquote', icon: 'quote-right', format: 'blockquote', value: true },
  { name: 'link', icon: 'link', format: 'link', value: undefined },
  { name: 'code-block', icon: 'code', format: 'code-block', value: true },
] as const;

const retry = 500; // ms until a focused editor has a selection

/** Formats at the caret, as the editor tells them. */
function useFormats(textInputRef: RefObject<TextHandle | null>, isVisible: boolean): TextFormats {
  // Empty until the first report, so no button starts out pressed.
  const [formats, setFormats] = useState<TextFormats>({});
  // A filled ref causes no render, so the editor is looked up again each time the bar is shown or
  // hidden.
  useEffect(() => {
    const editor = asEditor(textInputRef.current);
    const follow = (selection: EditorEvents['selection-change']) => setFormats(selection.formats);
    editor?.on('selection-change', follow);
    // The editor finds a handler by identity: it has to be the same `follow` that was added, from
    // the same editor.
    return () => editor?.off('selection-change', follow);
  }, [textInputRef, isVisible]);
  return formats;
}

/**
 * `open` gathers range, words and address for the dialog, `insert` writes what the dialog returns.
 * Both look the editor up afresh, as it may have gone while the dialog was open.
 */
function useLink(textInputRef: RefObject<TextHandle | null>, dialog: RefObject<LinkDialog | null>) {
  const { setText } = useSetText();
  const open = async () => {
    const editor = asEditor(textInputRef.current);
    if (!editor) return;
    const range = await editor.getSelection();
    // Without a selection there is no place for a link: the editor gets the focus and the question
    // is put again, until there is a range or the ref is empty.
    if (!range) {
      editor.focus();
      setTimeout(() => void open(), retry);
    } else if (range.length === 0) dialog.current?.setModalVisible(true, '', '', range);
    else {
      // The first run speaks for the whole selection: its words and link fill the dialog, while
      // the range keeps its full length.
      const [run] = await editor.getContents(range.index, range.length);
      const { insert, attributes } = run ?? {};
      // A run that isn't text, such as an embedded picture, opens no dialog.
      if (typeof insert !== 'string' || !insert) return;
      const url = typeof attributes?.link === 'string' ? attributes.link : '';
      dialog.current?.setModalVisible(true, insert, url, range);
    }
  };
  // Without an address nothing is written, and the editor merely gets the focus back.
  const insert = async (link: { title: string; url: string; rangeText: TextRange }) => {
    const editor = asEditor(textInputRef.current);
    const { title, url, rangeText } = link;
    if (editor && url) {
      // With the caret at 4 and the title "Map", the link fills 4 to 7, the space goes in at 7 and
      // the caret ends at 8.
      if (rangeText.length === 0) {
        const text = title || url;
        editor.insertText(rangeText.index, text, { link: url });
        // `link: false` keeps the space from taking on the link before it.
        editor.insertText(rangeText.index + text.length, ' ', { link: false });
        editor.setSelection(rangeText.index + text.length + 1, 0); // what is typed next follows the link
        setText(await editor.getHtml());
      } else {
        // Selected words stay as they are and only get the address. For 5 letters from 4 on, the
        // caret then stands at 9.
        await editor.formatText(rangeText.index, rangeText.length, { link: url });
        editor.setSelection(rangeText.index + rangeText.length, 0);
      }
    }
    editor?.focus();
  };
  return { open, insert };
}

/** Buttons for the format of the selected text. */
export function RichTextToolbar(props: Props) {
  const { textInputRef, iconColor, containerStyle, visible = false, hideOptions = [] } = props;
  const { colors } = useTheme();
  const dialog = useRef<LinkDialog>(null);
  const formats = useFormats(textInputRef, visible);
  const link = useLink(textInputRef, dialog);
  const color = iconColor ?? colors.textIconColor;
  // The dialog stays mounted while the bar is hidden, so hiding the bar doesn't close it.
  return (
    <>
      <InsertLink
        ref={dialog}
        onDone={done => void link.insert(done)}
        onCancel={() => textInputRef.current?.focus?.()}
      />
      {visible ? (
        <View role="toolbar" style={[styles.bar, { backgroundColor: colors.bodyFrontBg }, containerStyle]}>
          {tools
            .filter(({ name }) => !hideOptions.includes(name))
            .map(({ name, icon, format, value }) => {
              const found = formats[format]; // of code its language
              // Both list buttons read the same format, so the value has to match: 'bullet' lights
              // one and not the other. For the rest anything truthy will do.
              const isActive = typeof value === 'string' ? found === value : Boolean(found);
              // Pressing a lit button sends `false`, which takes the format away; a tool without a
              // value goes to the dialog.
              const press = () =>
                value === undefined
                  ? void link.open()
                  : asEditor(textInputRef.current)?.format(format, isActive ? false : value);
              return (
                <IconButton
                  key={name}
                  icon={glyph(icon)}
                  size={20}
                  accessibilityLabel={t(`editor:${name}`)}
                  aria-pressed={isActive}
                  tintColor={color}
                  pressHandler={press}
                  touchableStyle={[styles.tool, isActive && { backgroundColor: `${colors.textIconColor}33` }]}
                />
              );
            })}
        </View>
      ) : null}
    </>
  );
}

interface ToggleProps {
  onPress(): void;
  tintColor?: string;
}

/**
 * Keeps no state: whether the bar is open is up to whoever passes `onPress`.
 */
export function RichTextToolbarOpenButton({ onPress, tintColor }: ToggleProps) {
  const { colors } = useTheme();
  return (
    <IconButton
      icon={{ fontIconName: 'font', weight: 400 }}
      size={24}
      accessibilityLabel={t('editor:formats')}
      tintColor={tintColor ?? colors.textIconColor}
      hitSlop={{ top: 10, bottom: 20, left: 20, right: 20 }}
      pressHandler={onPress}
    />
  );
}

export function RichTextToolbarCloseButton({ onPress }: ToggleProps) {
  const { colors } = useTheme();
  return (
    <IconButton
      icon={{ fontIconName: 'angle-down', weight: 300 }}
      size={22}
      accessibilityLabel={t('common:close')}
      tintColor={colors.bodyFrontBg}
      hitSlop={10}
      pressHandler={onPress}
      touchableStyle={[styles.close, { backgroundColor: colors.highlightColor }]}
    />
  );
}

/**
 * A tool takes up 44 across with its margins, so all seven need 308. The close button is round
 * because its radius is half its side.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-evenly', maxWidth: '100%' },
  tool: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    marginHorizontal: 4,
    borderRadius: 3,
  },
  close: { width: 28, height: 28, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
});
