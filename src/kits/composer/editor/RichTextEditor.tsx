import { type Ref, useCallback, useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { FontManager } from '@/config/fonts/FontManager';
import { barTextScale } from '@/config/theme/dimensions';
import { generateAssetsCustomFonts } from '@/content/webViews/fontCss';
import { webTextScale } from '@/content/webViews/textScale';
import { keyboard } from '@/platform/keyboard';
import { isFieldFocused } from '@/platform/keyboard/focusedField';
import { languages } from '@/platform/languages';
import { lifecycle } from '@/platform/lifecycle';
import type { Size, Unsubscribe } from '@/platform/types';
import { WebView } from '@/platform/webView';
import { useTheme } from '@/store/useTheme';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { createEditorHandle } from './createEditorHandle';
import { filterInitialHtmlForRichText } from './html';
import { editorPage } from './page';
import { useRichText } from './richText';
import type { EditorEvents, EditorHandle } from './types';
import { useCaretSight } from './useCaretSight';
import { useEarlyPress } from './useEarlyPress';

interface Props {
  ref?: Ref<EditorHandle>;
  initialHtml?: string;
  placeholder?: string;
  label?: string; // spoken; without it the placeholder
  css?: string;
  editable?: boolean;
  autoFocus?: boolean;
  /** What the member has come to read isn't there yet: an empty page for writing is made after it, or with a press. */
  isSecondary?: boolean;
  autoSize?: boolean; // the height follows the text
  minHeight?: number;
  maxHeight?: number;
  style?: StyleProp<ViewStyle>;
  webViewStyles?: StyleProp<ViewStyle>;
  theme?: { background?: string; color?: string; placeholder?: string };
  onDimensionsChange?(size: Size): void;
  onSelectionChange?(selection: EditorEvents['selection-change']): void;
  onFocus?(): void;
  onBlur?(): void;
}

/** For fields that have room for one line while they are empty. */
export const hintInOneLine =
  '.ql-editor.ql-blank::before { white-space: nowrap; overflow: hidden; text-overflow: ellipsis; }';

const textParts = 'body, .ql-container, .ql-editor, p, table';

/** The site's font is large: it follows the page, which can be written in without. */
async function addFont({ addCss }: EditorHandle, family: string) {
  // The face of plain letters: sites name their files in any order, the bold ones first.
  const { fontFamily: face = family } = FontManager.createFontStyles(family, { weight: 400 });
  const [font] = await FontManager.withFontData(() => generateAssetsCustomFonts(face));
  if (font?.css) addCss(`${font.css} ${textParts} { font-family: "${face}", sans-serif; }`);
}

/** The site's look inside the page. */
function usePageCss({ theme = {}, css = '' }: Props): string {
  const { colors, typography, htmlStylesCss, calcFontSize } = useTheme();
  const family = typography.bodyText?.family ?? 'Default';
  const { background = colors.bodyFrontBg, color = colors.textColor } = theme;
  const placeholder = theme.placeholder ?? colors.placeholderColor;
  return useMemo(() => {
    const font = family === 'Default' ? 'sans-serif' : `"${family}", sans-serif`;
    return [
      htmlStylesCss,
      `${textParts} { font-size: ${calcFontSize(16) * webTextScale()}px; font-family: ${font};
        color: ${color}; background: ${background}; text-align: start; margin: 0; padding: 0; }
      .ql-editor { padding: 0; overflow: hidden; }
      .ql-editor.ql-blank { display: grid; align-content: start; }
      .ql-editor.ql-blank > *, .ql-editor.ql-blank::before { grid-area: 1 / 1; min-width: 0; }
      .ql-editor.ql-blank::before { position: static; z-index: 1; font-style: normal; line-height: 1.2; color: ${placeholder}; }
      .ql-editor p { margin: 0 !important; padding: 0 !important; line-height: 1.2 !important; }
      .ql-editor > * { unicode-bidi: plaintext; }
      .ql-editor :has(> br) { direction: inherit; unicode-bidi: normal; }
      .ql-editor ol { padding-left: 0; padding-inline-start: 1.5em; }
      .ql-editor li { padding-left: 0; padding-inline-start: 1.5em; text-align: start; }
      .ql-editor li > .ql-ui:before { margin: 0; margin-inline: -1.5em .3em; text-align: end; }
      a { color: ${colors.linkColor}; }
      a.bp-suggestions-mention { text-decoration: none !important; }`,
      css,
    ].join('\n');
  }, [family, htmlStylesCss, calcFontSize, color, background, placeholder, colors.linkColor, css]);
}

const calm = 100; // ms in which what came first is drawn

/** Whether the page is made by now: a heavy one, which holds up all that is drawn beside it. */
function usePageTurn({ isSecondary, initialHtml, autoFocus }: Props) {
  const [isDue, setDue] = useState(isSecondary === undefined || Boolean(initialHtml) || Boolean(autoFocus));
  const bring = useCallback(() => setDue(true), []);
  useEffect(() => {
    if (isDue || isSecondary) return undefined;
    const timer = setTimeout(bring, calm);
    return () => clearTimeout(timer);
  }, [isDue, isSecondary, bring]);
  return { isDue, bring };
}

/** Formatted text, written in a page of its own that knows nothing of the app. */
export function RichTextEditor(props: Props) {
  const { ref, placeholder = '', label = placeholder } = props;
  // Forms hand back what is typed: the page has it already, and by then it may hold more.
  const [initialHtml] = useState(props.initialHtml ?? '');
  const { editable, autoFocus, autoSize = true } = props;
  const { minHeight = 0, maxHeight, style } = props;
  const latest = useLatest(props);
  const { setText, setDimensions, dimensions } = useRichText(initialHtml);
  const css = usePageCss(props);
  const { global, colors, typography } = useTheme();
  const family = useLatest(typography.bodyText?.family ?? 'Default');
  const hintColor = props.theme?.placeholder ?? colors.placeholderColor;
  // Until the page has loaded, phones draw the view white.
  const backgroundColor = props.theme?.background ?? colors.bodyFrontBg;
  const [html] = useState(() =>
    editorPage({
      html: filterInitialHtmlForRichText(initialHtml),
      placeholder,
      label,
      isEditable: editable !== false,
      css,
      isRTL: languages.isRTL(),
    }),
  );
  const source = useMemo(() => ({ html }), [html]);

  const { isDue, bring } = usePageTurn(props);
  const [{ handle, receive, attach }] = useState(() => createEditorHandle(bring));
  const press = useEarlyPress(handle);
  const [isReady, setReady] = useState(false);
  useImperativeHandle(ref, () => handle, [handle]);

  const written = useRef<string>(undefined);
  useEffect(() => {
    handle.on('ready', () => {
      // The phone had ended the page, which begins again with its first text.
      if (written.current !== undefined) handle.setHtml(written.current);
      setReady(true);
      if (family.current !== 'Default') void addFont(handle, family.current);
    });
    handle.on('html-change', change => {
      written.current = change.html;
      setText(change.html);
    });
    handle.on('dimensions-change', size => {
      setDimensions(size);
      latest.current.onDimensionsChange?.(size);
    });
    handle.on('selection-change', selection => latest.current.onSelectionChange?.(selection));
    let release: Unsubscribe | undefined;
    handle.on('focus', () => {
      release = keyboard.holdFor(handle.blur);
      latest.current.onFocus?.();
    });
    handle.on('blur', () => {
      release?.();
      latest.current.onBlur?.();
    });
    return () => release?.();
  }, [handle, setText, setDimensions, latest, family]);

  const isWished = Boolean(autoFocus) && editable !== false;
  useEffect(() => {
    if (!isReady) return undefined;
    handle.enable(editable !== false);
    const mayBegin = () => isWished && !isFieldFocused(); // the title may be in writing
    if (mayBegin()) {
      handle.focus();
      if (initialHtml) handle.setSelection(Number.MAX_SAFE_INTEGER, 0); // members go on at the end
    }
    return lifecycle.subscribe(state => {
      if (state === 'background') handle.blur();
      else if (state === 'active' && mayBegin()) handle.focus();
    });
  }, [handle, isReady, editable, isWished, initialHtml]);

  const { keyboardShown } = useKeyboard();
  const wasShown = useRef(keyboardShown);
  useEffect(() => {
    if (wasShown.current && !keyboardShown) handle.blur();
    wasShown.current = keyboardShown;
  }, [handle, keyboardShown]);

  const frame = useRef<View>(null);
  useCaretSight(handle, frame);

  const height = Math.max(minHeight, Math.min(dimensions.height, maxHeight ?? Infinity));
  return (
    <View ref={frame} style={[style, autoSize ? { height } : { flex: 1, minHeight, maxHeight }]}>
      {isDue ? (
        <WebView
          ref={attach}
          source={source}
          accessibilityLabel={label}
          originWhitelist={['*']}
          onMessage={({ nativeEvent }) => receive(nativeEvent.data)}
          keyboardSuggestions
          opensKeyboard
          style={[{ flex: 1, opacity: 0.99, backgroundColor }, props.webViewStyles]}
        />
      ) : null}
      {props.isSecondary === undefined || isReady || initialHtml ? null : (
        <Text
          numberOfLines={1}
          maxFontSizeMultiplier={barTextScale} // the field grows with its page, which isn't there yet
          accessibilityRole="button"
          onPress={press}
          style={[StyleSheet.absoluteFill, global.text, { color: hintColor }]}
        >
          {placeholder}
        </Text>
      )}
    </View>
  );
}
