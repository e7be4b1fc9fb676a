/*
 * Lays out the writing area of a conversation: typing indicator, growing editor, attachments, then
 * options and send button. Uploads and attachments come in through composer, while the text lives
 * behind the rich text hooks, which tell its height and whether there is any. Together these
 * decide whether sending is possible, and a press hands the whole composer to onSend. Opening the
 * editor to full size changes its height limits and hides the typing indicator.
 */
import { type RefObject, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useRichTextHeight, useRichTextIsActive } from '@/kits/composer/editor/richText';
import { hintInOneLine, RichTextEditor } from '@/kits/composer/editor/RichTextEditor';
import type { EditorHandle } from '@/kits/composer/editor/types';
import { AttachmentStrip } from '@/kits/composer/frame/AttachmentStrip';
import { ExpandableEditor } from '@/kits/composer/frame/ExpandableEditor';
import { SendButton } from '@/kits/composer/frame/SendButton';
import { textLine, useTextRoom } from '@/kits/composer/frame/textRoom';
import { KeyboardOptionsBar } from '@/kits/composer/pickers/KeyboardOptionsBar';
import { AddMoreTile } from '@/kits/composer/tiles/AddMoreTile';
import type { ComposerOptionsProps } from '@/kits/composer/types';
import type { SharedValue } from '@/platform/animation';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { TypingIndicator } from '../thread/TypingIndicator';
import { useDraft } from './drafts';
import { TypingSignals } from './typingSignals';
import type { Attached } from './useSendMessage';

interface Props {
  composer: ComposerOptionsProps;
  conversation: string; // names the draft
  threadId: number | undefined;
  /**
   * Attachments without text can be sent only where this is true; a text doesn't need it.
   */
  isAddressed: boolean;
  isSending: boolean; // what has to wait for the site's answer
  isLocked: boolean;
  /**
   * Made by the parent, which gives the same value to TextShade. It isn't the number of the same
   * name that is read from the text inside MessageBar.
   */
  textHeight: SharedValue<number>;
  onSend(attached: Attached): void;
}

/** Where a message is written: a text that grows, with attachments and the way to send it. */
export function MessageBar(props: Props) {
  const { composer, isAddressed, isSending, isLocked, onSend } = props;
  const { fxMedia, fxVideos, fxFiles, fxMediaLocal, fxVideosLocal, fxFilesLocal, gifParam } = composer;
  const { global, colors } = useTheme();
  // Fixed at the first render. If the conversation changes later, this stays as it is, and text
  // left under the new name comes in through useKeptDraft in the parent.
  const draft = useDraft(props.conversation);
  const holdsText = useRichTextIsActive();
  const textHeight = useRichTextHeight();
  const isStoring = useAppSelector(state => state.thread.creatingMessage.loading);
  // Stays the same object until the colors change, so the editor isn't given a new theme with
  // every render.
  const theme = useMemo(() => ({ background: colors.bodyBg }), [colors]);
  const [isExpanded, setExpanded] = useState(false);

  // Whatever is in one of the local lists counts as still uploading and holds back sending, even
  // when there is text.
  const isUploading = fxMediaLocal.length + fxVideosLocal.length + fxFilesLocal.length > 0;
  const isAttached = fxMedia.length + fxVideos.length + fxFiles.length > 0 || gifParam !== null;
  // One finished photo without text makes this true if isAddressed. A second photo in fxMediaLocal
  // turns it false until that list is empty again.
  const isActive = !isUploading && (holdsText || (isAddressed && isAttached));
  const { usual, highest, attachments } = useTextRoom(composer.mediaViewHeight);
  // At least one line, at most the usual room: were textLine 20 and usual 120, a text 300 high
  // would give 120 and an empty one 20. The expanded editor takes highest instead.
  const height = Math.max(textLine, Math.min(textHeight, usual));
  // The press checks isActive itself, so an inactive button sends nothing, whatever SendButton
  // does with a press. The text can't be edited while isLocked or isSending is true.
  return (
    <View style={styles.bar}>
      <TypingSignals threadId={props.threadId} draft={draft} />
      {props.threadId === undefined ? null : (
        <TypingIndicator
          threadId={String(props.threadId)}
          labelStyle={global.textMeta}
          style={styles.typing}
          hideTypingIndicator={isExpanded}
        />
      )}
      <View style={[styles.text, { backgroundColor: colors.bodyBg }]}>
        <ExpandableEditor
          enable
          minHeight={height}
          maxHeight={highest}
          createLoading={isStoring}
          animatedCallbackRef={props.textHeight}
          onOpen={() => setExpanded(true)}
          onClose={() => setExpanded(false)}
        >
          <View style={styles.editor}>
            <RichTextEditor
              ref={composer.textInputRef as RefObject<EditorHandle | null>}
              initialHtml={draft}
              placeholder={t('messages:typeMessage')}
              css={hintInOneLine}
              theme={theme}
              minHeight={isExpanded ? highest : textLine}
              maxHeight={isExpanded ? highest : usual}
              editable={!isLocked && !isSending}
            />
          </View>
        </ExpandableEditor>
      </View>
      {isUploading || isAttached ? (
        <AttachmentStrip composer={composer} style={[styles.attachments, { maxHeight: attachments }]}>
          <AddMoreTile composer={composer} />
        </AttachmentStrip>
      ) : null}
      <View style={styles.row}>
        <View style={styles.options}>
          <KeyboardOptionsBar
            {...composer}
            t={t}
            global={global}
            colors={colors}
            pollEnabled={false}
            richTextEnabled
            isRichTextToolbarEnabled
            richTextIconsColor={colors.descLightTextColor}
          />
        </View>
        <SendButton isBusy={isSending} isActive={isActive} onPress={() => isActive && onSend(composer)} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { paddingHorizontal: 10, paddingTop: 8, paddingBottom: 4 },
  typing: { paddingHorizontal: 14, paddingBottom: 6 },
  text: { borderRadius: 20, paddingVertical: 9, paddingHorizontal: 14 },
  editor: { flex: 1 },
  attachments: { flexGrow: 0, marginTop: 8 },
  row: { flexDirection: 'row', alignItems: 'center' },
  options: { flex: 1 },
});
