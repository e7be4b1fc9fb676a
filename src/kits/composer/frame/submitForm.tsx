/*
 * Draws a writing bar with attachment buttons, a rich editor or a plain field, and a send button.
 * `submitForm` takes the settings first and returns the function that takes the composer's
 * options; `InlineComposer` gets both. Focus and the length of the text decide whether the buttons
 * shrink to an arrow, and `useRoom` turns that into animated styles. Pressing the arrow hands the
 * focus to a hidden field and brings the buttons back. Sending joins the text held here with the
 * attachments from the options and passes them to `onSubmit`.
 */
import { type ReactNode, type RefObject, useEffect, useRef, useState } from 'react';
import {
  ActivityIndicator,
  type StyleProp,
  StyleSheet,
  type TextInput,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { startOf, stripHTMLTags } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { useWindowHeight } from '@/config/theme/windowSize';
import {
  Animated,
  Easing,
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  useDerivedValue,
  withTiming,
} from '@/platform/animation';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { Field } from '@/ui/inputs/Field';

import { useRichText } from '../editor/richText';
import { RichTextEditor } from '../editor/RichTextEditor';
import type { EditorHandle, PlainTextHandle } from '../editor/types';
import { KeyboardOptionsBar, RICH_TOOLBAR_HEIGHT } from '../pickers/KeyboardOptionsBar';
import type { ComposerOptionsProps, GifParam, PhotoUpload, TextHandle } from '../types';
import { AttachmentStrip } from './AttachmentStrip';

/** What the sheet gets to send; documents as their ids. */
interface Written {
  text: string;
  fxMedia: readonly PhotoUpload[];
  fxVideos: ComposerOptionsProps['fxVideos'];
  fxFiles: readonly number[];
  gifParam: GifParam;
}

interface Settings {
  /**
   * Filled by the rich editor or by the plain field, whichever `richTextEnabled` chooses, so its
   * reader has to find out which kind of handle it holds.
   */
  textInputRef: RefObject<TextHandle | null>;
  onSubmit(written: Written): void;
  submitEnabled: boolean;
  /**
   * Locks the input and puts a spinner in place of the send button, so that nothing can be sent by
   * it meanwhile.
   */
  createLoading?: boolean;
  initialText?: string;
  autoFocus?: boolean;
  /**
   * Leaves out the whole bar, with the attachments and the send button.
   */
  hideEditor?: boolean;
  replyHeader?(): ReactNode;
  fixedWidth?: boolean; // never collapses
  placeholder?: string;
  richTextEnabled?: boolean;
  onRichTextToggle?(isOpen: boolean): void;
  /**
   * `optionsContainer` goes to the whole row and not just to the buttons; `textInput` reaches the
   * plain field, but not the rich editor.
   */
  styles?: { optionsContainer?: StyleProp<ViewStyle>; textInput?: StyleProp<TextStyle> };
}

const longText = 30; // characters that want the whole row
/**
 * The 14 is also the `iconSpacing` given to the buttons' bar. Change both together, or the group's
 * width no longer fits its buttons: five of them get 5 * 36 = 180 points.
 */
const iconSpace = 22 + 14; // points
/**
 * The 18 is the width of `arrowIcon`, so the collapsed group is 32 points wide.
 */
const arrowSpace = 18 + 14;
const slowly = { duration: 300, easing: Easing.inOut(Easing.ease) };

/**
 * For an unfocused plain field: 31 characters become the first 29 and three dots, while 30 stay
 * whole. The full text has to be back before anyone types, or `onChangeText` would store the short
 * one.
 */
const shortened = (text: string) => (text.length > longText ? `${startOf(text, longText - 1)}...` : text);

/** The buttons make room while a long text is written. */
function useRoom(isExpanded: boolean, isToolbarOpen: boolean, settings: Settings, buttons: number) {
  const { fixedWidth, richTextEnabled } = settings;
  // Goes from 0, with the buttons in view, to 1, with the text expanded. The group, the bar and
  // the arrow all read this one value, so they move in step.
  const expansion = useDerivedValue(() => withTiming(isExpanded ? 1 : 0, slowly));
  const toolbar = useDerivedValue(() => withTiming(isToolbarOpen ? 1 : 0));
  const between = (from: number, to: number) => {
    'worklet';
    // Animated styles call this on the UI thread, which the directive above makes possible. With
    // three buttons and no fixed width, the group goes from 108 points to 32 and is 70 wide at
    // half way.
    return interpolate(expansion.get(), [0, 1], [from, to], Extrapolation.CLAMP);
  };
  // An open toolbar lifts the whole composer by its height. As the group narrows, the buttons
  // slide 150 points to the left while the arrow comes in from 100 points to the right. With
  // `fixedWidth` the bar doesn't slide: the group's width goes to 0 instead, which clips it.
  return {
    whole: useAnimatedStyle(() => ({
      transform: [{ translateY: richTextEnabled ? -RICH_TOOLBAR_HEIGHT * toolbar.get() : 0 }],
    })),
    group: useAnimatedStyle(() => ({ width: between(buttons * iconSpace, fixedWidth ? 0 : arrowSpace) })),
    bar: useAnimatedStyle(() => ({ transform: [{ translateX: fixedWidth ? 0 : between(0, -150) }] })),
    arrow: useAnimatedStyle(() => ({ transform: [{ translateX: between(100, 0) }] })),
  };
}

function InlineComposer({ settings, options }: { settings: Settings; options: ComposerOptionsProps }) {
  const { textInputRef, richTextEnabled = false, fixedWidth = false, onRichTextToggle } = settings;
  const { global, colors } = useTheme();
  const { text, setText } = useRichText(settings.initialText ?? '');
  // Limits the plain field alone; the rich editor has its own limit of 120 points.
  const maxHeight = useWindowHeight() / 4;
  // Set when the text gets the focus, and unset by the arrow alone. Nothing listens for a blur, so
  // a closed keyboard by itself doesn't bring the buttons back.
  const [isFocused, setFocused] = useState(false);
  const [isToolbarOpen, setToolbarOpen] = useState(false);
  const focusHolder = useRef<TextInput>(null);
  // Also reports the closed toolbar once after mounting, and reports again whenever the callback
  // is a new function.
  useEffect(() => {
    onRichTextToggle?.(isToolbarOpen);
  }, [isToolbarOpen, onRichTextToggle]);

  // Markup and hard spaces don't count, as the text may be HTML: "a&nbsp;b" has a length of 2
  // here, not 8.
  const isLong = stripHTMLTags(text.replaceAll('&nbsp;', '')).length > longText;
  // `fixedWidth` makes this true from the start, whatever the focus and the length.
  const isExpanded = fixedWidth || (isFocused && isLong);
  const { photosEnabled, videosEnabled, gifsEnabled, docsEnabled } = options;
  // The count sets the width of the group, so this list has to agree with what the bar below may
  // show. Polls are missing because the bar gets `pollEnabled={false}`.
  const buttons = [photosEnabled, videosEnabled, gifsEnabled, richTextEnabled, docsEnabled].filter(Boolean);
  const room = useRoom(isExpanded, isToolbarOpen, settings, buttons.length);

  const { fxMedia, fxVideos, fxFiles, gifParam } = options;
  // One attachment is enough without a text; a GIF counts once it has a `url`.
  const isSomething =
    text !== '' || fxMedia.length + fxVideos.length + fxFiles.length > 0 || Boolean(gifParam?.url);
  // Takes the full text from the state, not the shortened one that the field may show. Nothing is
  // emptied here afterwards: that is left to `onSubmit`.
  const send = () =>
    settings.onSubmit({ text, fxMedia, fxVideos, fxFiles: fxFiles.map(({ id }) => id), gifParam });
  const placeholder = settings.placeholder ?? t('messages:typeMessage');

  return (
    <AuthWrapper>
      <Animated.View
        style={[
          styles.composer,
          { backgroundColor: colors.bodyBg, borderColor: colors.borderColor },
          room.whole,
        ]}
      >
        <AttachmentStrip composer={options} />
        {settings.replyHeader?.()}
        <View style={[styles.row, settings.styles?.optionsContainer]}>
          <Animated.View style={[styles.group, room.group]}>
            {buttons.length > 0 ? (
              <Animated.View style={room.bar}>
                <KeyboardOptionsBar
                  {...options}
                  t={t}
                  global={global}
                  colors={colors}
                  pollEnabled={false}
                  richTextEnabled={richTextEnabled}
                  isRichTextToolbarEnabled={richTextEnabled}
                  iconSpacing={14}
                  richTextToolbarStyle={styles.toolbar}
                  richTextToolbarExtraOffset={RICH_TOOLBAR_HEIGHT + 5}
                  onToggleRichTextToolbar={setToolbarOpen}
                  backgroundColor={colors.bodyBg}
                />
              </Animated.View>
            ) : null}
            {fixedWidth ? null : (
              <Animated.View style={[styles.arrow, room.arrow]}>
                <IconButton
                  icon={{ fontIconName: 'angle-right', weight: 300 }}
                  accessibilityLabel={t('common:showMore')}
                  tintColor={colors.textIconColor}
                  style={styles.arrowIcon}
                  hitSlop={10}
                  pressHandler={() => {
                    // The hidden field has to take the focus over directly: if the text merely
                    // lost it, the keyboard would close.
                    focusHolder.current?.focus(); // the keyboard stays
                    // Without this the group would stay collapsed, since the move of the focus
                    // doesn't change the state.
                    setFocused(false);
                  }}
                />
              </Animated.View>
            )}
          </Animated.View>
          <View
            style={[styles.box, { backgroundColor: colors.bodyFrontBg, borderColor: colors.borderColor }]}
          >
            {richTextEnabled ? (
              <RichTextEditor
                ref={textInputRef as RefObject<EditorHandle | null>}
                initialHtml={text}
                editable={!settings.createLoading}
                autoFocus={settings.autoFocus}
                onFocus={() => setFocused(true)}
                placeholder={placeholder}
                maxHeight={120}
                style={styles.editor}
                css={`
                  body {
                    background-color: ${colors.bodyFrontBg};
                  }
                `}
              />
            ) : (
              <Field
                isPlain
                ref={textInputRef as RefObject<(TextInput & PlainTextHandle) | null>}
                multiline
                editable={!settings.createLoading}
                autoFocus={settings.autoFocus}
                style={[styles.input, { maxHeight }, settings.styles?.textInput]}
                placeholder={placeholder}
                value={isExpanded || isFocused ? text : shortened(text)}
                onChangeText={setText}
                onFocus={() => setFocused(true)}
              />
            )}
            <Field isPlain ref={focusHolder} value="" aria-hidden tabIndex={-1} style={styles.focusHolder} />
          </View>
          <View style={styles.send}>
            {settings.createLoading ? (
              <ActivityIndicator size="small" />
            ) : (
              <IconButton
                icon={{ fontIconName: 'paper-plane', weight: 200 }}
                accessibilityLabel={t('common:send')}
                tintColor={settings.submitEnabled && isSomething ? colors.linkColor : colors.greyColor}
                style={styles.sendIcon}
                hitSlop={10}
                pressHandler={send}
              />
            )}
          </View>
        </View>
      </Animated.View>
    </AuthWrapper>
  );
}

/** The one-line writing bar of comment sheets, for a composer's `renderKeybordOptions`. */
export const submitForm =
  (settings: Settings) =>
  (options: ComposerOptionsProps): ReactNode =>
    settings.hideEditor ? null : <InlineComposer settings={settings} options={options} />;

/**
 * `group` must clip its content, or the sliding buttons and the arrow would show beside it.
 * `focusHolder` has no size and sits far above the bar, but stays mounted, as only a mounted field
 * can take the focus.
 */
const styles = StyleSheet.create({
  composer: { width: '100%', borderTopWidth: StyleSheet.hairlineWidth },
  row: { flexDirection: 'row', alignItems: 'center' },
  group: { flexDirection: 'row', alignItems: 'center', overflow: 'hidden' },
  toolbar: { bottom: 0 },
  arrow: { position: 'absolute', start: 0, end: 0, alignItems: 'center', zIndex: 1 },
  arrowIcon: { width: 18, height: 18 },
  box: { flex: 1, flexDirection: 'row', borderRadius: 18, borderWidth: 1 },
  editor: { marginTop: 8, marginStart: 10, marginEnd: 8 },
  input: { flex: 1, paddingHorizontal: 10 },
  focusHolder: { position: 'absolute', top: -2000, width: 0, height: 0 },
  send: { marginStart: 12 },
  sendIcon: { width: 36, height: 36 },
});
