/*
 * Holds the state of a composer and hands it to two views: the page that `renderPage` draws and
 * the options in the footer. Attachments, the GIF, the link, removals and picking each have their
 * own hook, and `CreatePost` feeds the results of one into the next, so the order of these calls
 * follows from what each needs. From them it derives what both views share, whether sending is
 * blocked and whether the form differs from its start. When `createSuccess` changes to a truthy
 * value, uploads, text, attachments and GIF are reset for the next post.
 */
import { type ReactNode, useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useWindow } from '@/config/theme/windowSize';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import { fileReset, mediaReset, videoReset } from '@/kits/posts/actions';
import { navigateAction } from '@/navigation/navigateAction';
import { Animated } from '@/platform/animation';
import { device } from '@/platform/device';
import { keyboard } from '@/platform/keyboard';
import { useAppDispatch } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';

import { useSetText } from '../editor/richText';
import { GifSelector } from '../gifs/GifSelector';
import { MentionPicker } from '../mentions/MentionPicker';
import { KeyboardOptionsBar } from '../pickers/KeyboardOptionsBar';
import { photoTile, videoTile } from '../tiles/sizes';
import type { ComposerOptionsProps, ComposerPageProps, SelectedGif } from '../types';
import { areChanged, kindsOf } from './attachments';
import { useKeptAttachments } from './keptAttachments';
import type { CreatePostProps } from './props';
import { focusText, replaceText } from './textHandle';
import { useAttachments } from './useAttachments';
import { useFooterMotion } from './useFooterMotion';
import { useLink } from './useLink';
import { useRemovals } from './useRemovals';
import { useSelection } from './useSelection';
import { useStrips } from './useStrips';
import { gifParamOf, isUploading, useSubmit } from './useSubmit';

const noGif: SelectedGif = { gif: null, image: null };
const isIos = device.os === 'ios';

function useGifs({ textInputRef, initialGifValue = noGif }: CreatePostProps) {
  const sheet = useRef<SheetHandle>(null);
  const [selectedGif, setSelectedGif] = useState(initialGifValue);
  const [isOpen, setOpen] = useState(false);
  const wasOpen = useRef(false);
  // Focus returns to the text only when the sheet goes from open to closed. `wasOpen` starts as
  // false, so mounting with a closed sheet doesn't take the focus.
  useEffect(() => {
    if (wasOpen.current && !isOpen) requestAnimationFrame(() => void focusText(textInputRef.current));
    wasOpen.current = isOpen;
  }, [isOpen, textInputRef]);
  // Keeps the value of the first render, even if the prop changes later. `startOver` returns to it
  // and `isChanged` compares with it.
  const [initial] = useState(initialGifValue);
  // These functions keep their identity as long as `textInputRef` and `initial` do. The effect
  // that empties the form depends on `startOver`, and would run after each render if it were made
  // anew.
  const steps = useMemo(() => {
    const close = () => sheet.current?.close();
    return {
      close,
      // Only a literal `false` closes. No argument, or a press event that a button passes on,
      // opens the sheet.
      toggle: (wanted?: unknown) => (wanted === false ? close() : sheet.current?.open()),
      choose(gif: SelectedGif) {
        setSelectedGif(gif);
        void focusText(textInputRef.current);
        close();
      },
      bringBack: setSelectedGif,
      // Differs from `startOver`: with a GIF to begin with, `forget` leaves none and counts as a
      // change, while `startOver` brings that GIF back.
      forget: () => setSelectedGif(noGif),
      startOver: () => setSelectedGif(initial),
      opened: () => setOpen(true),
      closed: () => setOpen(false),
    };
  }, [textInputRef, initial]);
  // Compared by reference, which is why `noGif` is one shared constant: a fresh empty object as
  // the default would count as a change.
  return { ...steps, sheet, selectedGif, isOpen, isChanged: selectedGif !== initial };
}

/** The page is resized by the keyboard while a composer is open. */
function useSoftInputMode(isKept: boolean) {
  useEffect(() => {
    keyboard.setInputMode('resize');
    return () => {
      // With `isKept` the mode stays 'resize' after the composer has gone.
      if (!isKept) keyboard.setInputMode('pan');
    };
  }, [isKept]);
}

/** What the screen draws with the composer's state. */
const Drawn = <T,>({ draw, given }: { draw(given: T): ReactNode; given: T }) => draw(given);

/** Everything between a writing screen's page, which it draws through `renderPage`, and the post that it gets back. */
export function CreatePost(props: CreatePostProps) {
  const { textInputRef, navigation, pollId, group_id: groupId, groupInfo, createSuccess } = props;
  const { setIsUpdated, fullPageMentions = false, gifsEnabled = false } = props;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  useSoftInputMode(props.skipSoftInputModeRest ?? false);

  const { attachments: sent, clear, bringBack, ...changes } = useAttachments(props);
  const [stilled, setStilled] = useState<readonly string[]>([]); // videos whose still is being made
  // Videos whose still is being made count as uploading from the start, so they already rule out
  // other kinds of attachment. A path in both lists appears once: ['a'] sent and ['a', 'b']
  // stilled give ['a', 'b'].
  const attachments = useMemo(() => {
    const isNew = (path: string) => !sent.fxVideosLocal.includes(path);
    return { ...sent, fxVideosLocal: [...sent.fxVideosLocal, ...stilled.filter(isNew)] };
  }, [sent, stilled]);
  const gifs = useGifs(props);
  const { selectedGif, close: closeGifs, startOver } = gifs;
  const [isWritten, setWritten] = useState(props.isUpdated ?? false);
  const link = useLink(props, () => setWritten(true));
  const removals = useRemovals(props, changes, gifs.forget);
  const strips = useStrips(props, { attachments, selectedGif, link, removals });
  const { pickers, picked, goOn } = useSelection(props, attachments, closeGifs, setStilled);
  // An undefined GIF means that it is still the one from the start. A GIF that was taken away is
  // held as `noGif`, so the two cases can be told apart.
  const held = { attachments, gif: gifs.isChanged ? selectedGif : undefined, picked };
  useKeptAttachments(props, held, left => {
    bringBack(left);
    if (left.gif) gifs.bringBack(left.gif);
    void goOn(left);
  });
  const isBlocked = stilled.length > 0 || isUploading(props);
  const submitting = useSubmit(props, { attachments, selectedGif, link, closeGifs, isBlocked });

  const { setText } = useSetText();
  // Starts with the value at mounting, so a success left from an earlier post doesn't empty a form
  // that has just opened.
  const lastSuccess = useRef(createSuccess);
  // Before the next press can send it once more.
  useLayoutEffect(() => {
    // The effect also runs when one of its callbacks changes, and must not empty the form then. A
    // second success is noticed only if `createSuccess` has changed in between, for example from
    // true to false and back.
    if (lastSuccess.current === createSuccess) return;
    lastSuccess.current = createSuccess;
    if (!createSuccess) return;
    for (const reset of [mediaReset, videoReset, fileReset]) dispatch(reset());
    replaceText(textInputRef.current, '');
    setText(''); // the editor's page takes its time to say so
    clear();
    startOver();
  }, [createSuccess, dispatch, textInputRef, setText, clear, startOver]);

  // Any one of the three is enough. `isWritten` only ever turns true, whereas a GIF or file that
  // is added and taken away again leaves the form unchanged.
  const isUpdated = isWritten || gifs.isChanged || areChanged(attachments, props);
  useEffect(() => setIsUpdated?.(isUpdated), [isUpdated, setIsUpdated]);

  const pollPress = useCallback(() => {
    // `??` falls back to `groupInfo` only for a missing id. An id of 0 is kept, but picks the
    // 'activity' screen below because it is falsy.
    const group = groupId ?? groupInfo?.id;
    const params = pollId
      ? { pollId }
      : { screen: group ? ('group' as const) : ('activity' as const), groupId: group };
    navigation.dispatch(navigateAction({ name: 'PollsFormScreen', params }));
  }, [groupId, groupInfo, pollId, navigation]);

  const [areMentionsActive, setMentionsActive] = useState(false);
  const [mentionsHeight, setMentionsHeight] = useState(0);
  // A full-page mention list leaves the footer in place; otherwise an active list hides it.
  const isFooterShown = !areMentionsActive || fullPageMentions;
  const { footerStyle, mentionsStyle, homeBar, measureFooter, aboveFooter } = useFooterMotion(
    props,
    isFooterShown,
  );

  const gifParam = gifParamOf(selectedGif);
  const kinds = kindsOf(attachments, gifParam !== null);
  const isTall = kinds.mediaActive || kinds.fileActive || gifParam !== null;
  // Read even when no tall tile is drawn, because hooks have to run in the same order on each
  // render.
  const tileHeight = useWindow(photoTile);
  // Photos, files and a GIF take the photo tile's height and win over videos. Videos alone take
  // the video tile's height, and with nothing attached it is 0.
  const mediaViewHeight = isTall ? tileHeight : kinds.videoActive ? videoTile().height : 0;
  const shared = { ...attachments, ...strips, ...pickers, gifParam, pollId, mediaViewHeight, textInputRef };

  const page: ComposerPageProps = {
    ...shared,
    ...removals,
    // On iOS, focusing the text closes the GIF sheet; elsewhere focus leaves it alone.
    onInputFocus: () => isIos && closeGifs(),
    selectedGif,
    showGifSelector: gifs.isOpen,
    ...submitting,
    isWaiting: isBlocked,
    dismissWidgetModals: closeGifs,
    aboveFooter,
    mentionsHeight,
  };
  const { photosEnabled, videosEnabled, docsEnabled, pollEnabled, commentDisabled } = props;
  const options: ComposerOptionsProps = {
    ...shared,
    isWaiting: isBlocked,
    ...kinds,
    pollActive: Boolean(pollId),
    pollPress,
    toggleGifSelector: gifs.toggle,
    photosEnabled,
    videosEnabled,
    gifsEnabled,
    docsEnabled,
    pollEnabled,
    commentDisabled,
  };
  // Documents or polls alone don't bring up the default bar. `renderKeybordOptions` takes
  // precedence and is drawn whatever this says.
  const hasOptionsBar = !props.disableMedia && (photosEnabled || videosEnabled || gifsEnabled);

  return (
    <View style={[styles.composer, { backgroundColor: colors.bodyFrontBg }]}>
      <View style={[global.container, props.containerStyle]}>
        <Drawn draw={props.renderPage} given={page} />
      </View>
      {gifsEnabled ? (
        <GifSelector
          modalRef={gifs.sheet}
          height={props.gifSelectorHeight}
          forceClose={closeGifs}
          onOpen={gifs.opened}
          onClose={gifs.closed}
          onGifPress={gifs.choose}
          {...props.gifModalProps}
        />
      ) : null}
      <Animated.View
        onLayout={({ nativeEvent }: LayoutChangeEvent) => measureFooter(nativeEvent.layout.height)}
        style={[
          styles.footer,
          { backgroundColor: colors.bodyFrontBg, borderColor: colors.borderColor },
          props.keyboardOptionsBarStyle,
          footerStyle,
          !isFooterShown && styles.untouchable,
        ]}
      >
        <HookComponent
          Custom={getHookApiByName(props.hookApi)?.ToolbarHeader}
          Default={props.renderToolBarHeader}
          t={t}
          renderToolBarHeader={props.renderToolBarHeader}
          globalStyles={global}
          colors={colors}
          navigation={navigation}
        />
        {props.renderKeybordOptions ? (
          <Drawn draw={props.renderKeybordOptions} given={options} />
        ) : hasOptionsBar ? (
          <KeyboardOptionsBar {...options} t={t} global={global} colors={colors} navigation={navigation} />
        ) : null}
        {props.renderToolBarFooter?.()}
        {homeBar > 0 ? (
          <View
            style={[
              styles.homeBar,
              { height: homeBar, backgroundColor: colors.bodyFrontBg },
              props.bottomSafeAreaStyle,
            ]}
          />
        ) : null}
      </Animated.View>
      {props.mentionsEnabled ? (
        <MentionPicker
          textInputRef={textInputRef}
          groupInfo={groupInfo}
          fullPage={fullPageMentions}
          plainText={props.plainText}
          onActive={() => setMentionsActive(true)}
          onInActive={() => setMentionsActive(false)}
          onHeight={setMentionsHeight}
          style={[props.mentionContainerStyle, styles.mentions, mentionsStyle]}
        />
      ) : null}
    </View>
  );
}

/**
 * The footer lies over the page instead of taking room from it, so the page is given
 * `aboveFooter`. `homeBar` hangs from the footer's lower edge: it moves with the footer but, being
 * absolute, adds nothing to the height that `measureFooter` gets. `untouchable` lets touches
 * through a hidden footer, which stays mounted.
 */
const styles = StyleSheet.create({
  composer: { flex: 1 },
  footer: {
    position: 'absolute',
    bottom: 0,
    width: '100%',
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  untouchable: { pointerEvents: 'none' },
  homeBar: { position: 'absolute', top: '100%', start: 0, end: 0 },
  mentions: { position: 'absolute' },
});
