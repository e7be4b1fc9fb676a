/*
 * Draws the row of buttons for photos, films, documents, GIFs, polls and text styles, and lays the
 * rich text toolbar over it when that is opened. Each button is built once per render into a
 * record by icon name; the usual row takes its buttons from there, and so do the fixed components
 * handed to customers, through a context. Photo and film presses ask for gallery or camera before
 * they call the composer. The open state lives here, while the parent only hears of its changes.
 */
import {
  createContext,
  Fragment,
  memo,
  type ReactNode,
  useContext,
  useEffect,
  useRef,
  useState,
} from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { KeyIn, Translate } from '@/common/text';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { IconButton } from '@/ui/buttons/IconButton';
import { glyph } from '@/ui/icons/glyph';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import { GradientScrollView } from '@/ui/lists/GradientScrollView';

import {
  RichTextToolbar,
  RichTextToolbarCloseButton,
  RichTextToolbarOpenButton,
} from '../editor/RichTextToolbar';
import type { ComposerOptionsProps } from '../types';

export const RICH_TOOLBAR_HEIGHT = 58;

/**
 * The handlers the bar calls without a check are required; the remaining composer props may be
 * left out, and their buttons then stay hidden or do nothing.
 */
type FromComposer = Pick<
  ComposerOptionsProps,
  'takePicture' | 'pickImage' | 'takeVideo' | 'pickVideo' | 'pickFile' | 'onUploadImagePress' | 'textInputRef'
> &
  Partial<ComposerOptionsProps>;

interface Props extends FromComposer {
  t: Translate;
  global: GlobalStyles;
  colors: ThemeColors;
  richTextEnabled?: boolean;
  isRichTextToolbarEnabled?: boolean;
  hideToggleButton?: boolean;
  persistRichTextToolbar?: boolean;
  richTextToolbarStyle?: StyleProp<ViewStyle>;
  richTextToolbarExtraOffset?: number;
  richTextIconsColor?: string;
  hideOptions?: readonly string[];
  onToggleRichTextToolbar?(isOpen: boolean): void;
  iconSpacing?: number;
  containerStyle?: StyleProp<ViewStyle>;
  backgroundColor?: string;
  renderMoreOptions?(): ReactNode;
  openSelectMedia?: boolean;
  navigation?: ScreenNavigation;
  hookApi?: 'addActivityScreenApi' | 'newReplyScreenHooksApi';
}

/** Offers the gallery or the camera. Tells whether one was chosen. */
export async function chooseSource(t: Translate, fromGallery: () => void, fromCamera: () => void) {
  // The order gives the answer its meaning: 0 is the gallery, 1 the camera, 2 cancel. Moving a key
  // means changing cancelIndex and the comparisons below as well.
  const options = (['gallery', 'camera', 'cancel'] as const).map(key => t(`actionSheet:${key}`));
  const chosen = await dialogs.choose({ options, cancelIndex: 2 });
  if (chosen === 0) fromGallery();
  if (chosen === 1) fromCamera();
  return chosen === 0 || chosen === 1;
}

interface Button {
  icon: KeyIn<'composer'> & GlyphName; // also names its text
  size: number;
  /**
   * Whether the usual row shows the button; one that is shown can still be inactive.
   */
  is?: boolean;
  isActive?: boolean;
  isInactive?: boolean;
  onPress(): void;
}

interface ButtonProps extends Omit<Button, 'is'> {
  name: string;
  colors: ThemeColors;
}

const OptionButton = ({ icon, size, name, colors, isActive, isInactive, onPress }: ButtonProps) => (
  <IconButton
    icon={glyph(icon, isActive ? 300 : 400)}
    size={size}
    rtlStyleFix="handled" // letters stay readable
    accessibilityLabel={name}
    aria-disabled={isInactive}
    tintColor={isActive ? colors.fxDarkColor : colors.textIconColor}
    hitSlop={4}
    pressHandler={() => {
      // aria-disabled only announces the state, so the press itself has to be stopped here.
      if (!isInactive) onPress();
    }}
    touchableStyle={[
      styles.button,
      isActive && { backgroundColor: colors.lightGreyColor },
      isInactive && styles.inactive,
    ]}
  />
);

function useToolbar(props: Props) {
  const { isRichTextToolbarEnabled = false, persistRichTextToolbar = false, onToggleRichTextToolbar } = props;
  // The persistent setting counts only as the starting value; later changes of that prop don't
  // open or close the toolbar.
  const [isWanted, setWanted] = useState(persistRichTextToolbar);
  // Derived rather than stored: when the toolbar is disabled it closes, and it comes back when
  // enabled again because the wish is still there.
  const isOpen = isWanted && isRichTextToolbarEnabled;
  const tell = useEffectEvent((isNow: boolean) => onToggleRichTextToolbar?.(isNow));
  useEffect(() => {
    // Runs after mounting as well, so the parent learns the initial state without asking.
    tell(isOpen);
  }, [isOpen]);
  return [isOpen, setWanted] as const;
}

/**
 * Carries the drawn buttons down to the components below. Outside the bar the record is empty, and
 * they draw nothing.
 */
const ButtonsContext = createContext<Readonly<Record<string, ReactNode>>>({});

/**
 * These components are made once, when the module loads. Making them during a render would give
 * React a new type each time, and it would mount the buttons afresh.
 */
const builtIn = (name: string) =>
  function BuiltInButton() {
    return useContext(ButtonsContext)[name];
  };

/** The usual buttons, for customers who arrange them anew. */
const builtInButtons = {
  RichTextButton: builtIn('text'),
  PhotoButton: builtIn('camera'),
  VideoButton: builtIn('video'),
  DocButton: builtIn('file-attach'),
  GifButton: builtIn('gif'),
  PollButton: builtIn('poll'),
};

/** One component for good: its buttons would lose their state with another. */
const UsualButtons = ({ renderButtons }: { renderButtons(): ReactNode }) => renderButtons();

/** The buttons above the keyboard of every composer. */
export const KeyboardOptionsBar = memo(function KeyboardOptionsBar(props: Props) {
  const { t, colors, richTextEnabled, isRichTextToolbarEnabled, openSelectMedia, hookApi } = props;
  const [isToolbarOpen, setToolbarOpen] = useToolbar(props);
  const isPersistent = props.persistRichTextToolbar ?? false;

  /** Customers' own buttons call it, too. */
  const begin = (isInactive: boolean | undefined, pick: () => void) => {
    // Repeated here because a customer's button may not check for itself whether uploads are
    // inactive.
    if (isInactive) return;
    // The work waits for the next frame, and the composer hears of the upload before the choice or
    // picker opens.
    requestAnimationFrame(() => {
      props.onUploadImagePress();
      pick();
    });
  };
  const photos = () =>
    begin(
      props.photosInactive,
      () =>
        void chooseSource(
          t,
          () => props.pickImage(),
          () => props.takePicture(),
        ),
    );
  const videos = () =>
    begin(
      props.videosInactive,
      () =>
        void chooseSource(
          t,
          () => props.pickVideo(),
          () => props.takeVideo(),
        ),
    );
  // Files have just one source, so no choice comes first.
  const documents = () => begin(props.docsInactive, props.pickFile);

  // Lets the effect below use the current handlers without running again whenever they change.
  const openPhotos = useEffectEvent(photos);
  const wasOpened = useRef(false);
  // Opens the choice once each time openSelectMedia turns true, including when it is true from the
  // start. It has to turn false in between before it can open again.
  useEffect(() => {
    if (openSelectMedia && !wasOpened.current) openPhotos();
    wasOpened.current = openSelectMedia ?? false;
  }, [openSelectMedia]);

  const buttons: readonly Button[] = [
    {
      icon: 'camera',
      size: 24,
      is: props.photosEnabled,
      isActive: props.mediaActive,
      isInactive: props.photosInactive,
      onPress: photos,
    },
    {
      icon: 'video',
      size: 26,
      is: props.videosEnabled,
      isActive: props.videoActive,
      isInactive: props.videosInactive,
      onPress: videos,
    },
    {
      icon: 'file-attach',
      size: 20,
      is: props.docsEnabled,
      isActive: props.fileActive,
      isInactive: props.docsInactive,
      onPress: documents,
    },
    {
      icon: 'gif',
      size: 25,
      is: props.gifsEnabled,
      isInactive: props.gifsInactive,
      onPress: () => props.toggleGifSelector?.(),
    },
    {
      icon: 'poll',
      size: 24,
      is: props.pollEnabled,
      isActive: props.pollActive,
      // Polls have no inactive state here, so only a missing handler makes a press do nothing.
      onPress: () => props.pollPress?.(),
    },
  ];
  // Hiding the toggle takes away just its button. A toolbar that starts open through
  // persistRichTextToolbar is still shown.
  const hasToggle = richTextEnabled && isRichTextToolbarEnabled && !props.hideToggleButton;
  const openToolbar = () => setToolbarOpen(true);
  const drawn: Record<string, ReactNode> = { text: <RichTextToolbarOpenButton onPress={openToolbar} /> };
  // Every button is drawn here, even one the usual row leaves out, so customers' arrangements can
  // place any of them. The flag is split off because OptionButton doesn't take it.
  for (const { is: _is, ...button } of buttons)
    drawn[button.icon] = <OptionButton {...button} name={t(`composer:${button.icon}`)} colors={colors} />;
  // Whether customers replaced the buttons also decides where the further options go: with their
  // component they belong to the scrolling row, otherwise they stand beside it and stay in sight.
  const customers = getHookApiByName(hookApi)?.KeyboardOptionsButtons as undefined;
  // Passed on as a function, so a customer's component can put the usual row wherever it likes
  // among its own buttons.
  const usual = () => (
    <>
      {hasToggle ? drawn.text : null}
      {buttons.map(({ icon, is }) => (is ? <Fragment key={icon}>{drawn[icon]}</Fragment> : null))}
      {customers ? props.renderMoreOptions?.() : null}
    </>
  );
  // While the toolbar is open the row is made transparent and deaf to touches, but stays mounted
  // and keeps the bar's height. Customers' components get the bar's props first and the ready
  // handlers after them, so the latter win; richTextEnabled then tells whether the toggle is to be
  // shown.
  return (
    <View style={styles.bar}>
      <View style={[styles.line, isToolbarOpen && styles.hidden]}>
        <GradientScrollView
          color={props.backgroundColor ?? colors.bodyFrontBg}
          scrollViewProps={{
            horizontal: true,
            keyboardShouldPersistTaps: 'always',
            contentContainerStyle: [styles.row, { gap: props.iconSpacing ?? 8 }, props.containerStyle],
          }}
          containerStyle={styles.scroll}
        >
          <ButtonsContext value={drawn}>
            <HookComponent
              Custom={customers}
              Default={UsualButtons}
              renderButtons={usual}
              {...(hookApi && {
                ...props,
                ...builtInButtons,
                richTextEnabled: hasToggle,
                richTextButtonOnPress: openToolbar,
                photoButtonOnPress: photos,
                videoButtonOnPress: videos,
                docButtonOnPress: documents,
              })}
            />
          </ButtonsContext>
        </GradientScrollView>
        {customers ? null : props.renderMoreOptions?.()}
      </View>
      {richTextEnabled ? ( // also while it is closed: its link dialog takes the focus from the text
        <View
          style={
            isToolbarOpen && [
              styles.strip,
              { backgroundColor: colors.bodyFrontBg },
              props.richTextToolbarStyle,
            ]
          }
        >
          {isPersistent || !isToolbarOpen ? null : (
            <RichTextToolbarCloseButton onPress={() => setToolbarOpen(false)} />
          )}
          <RichTextToolbar
            visible={isToolbarOpen}
            textInputRef={props.textInputRef}
            hideOptions={props.hideOptions}
            iconColor={props.richTextIconsColor}
            containerStyle={styles.tools}
          />
        </View>
      ) : null}
    </View>
  );
});

/**
 * The strip covers the bar without adding to its height, so opening the toolbar doesn't move the
 * text above.
 */
const styles = StyleSheet.create({
  bar: { minHeight: 44, justifyContent: 'center' },
  line: { flexDirection: 'row', alignItems: 'center' },
  scroll: { flexGrow: 0, flexBasis: 'auto', minHeight: 44 }, // what follows the icons stays in sight
  hidden: { opacity: 0, pointerEvents: 'none' },
  row: { alignItems: 'center', paddingHorizontal: 8 },
  button: { width: 44, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: 5 },
  inactive: { opacity: 0.5 },
  strip: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 8,
    gap: 6,
  },
  tools: { flex: 1 },
});
