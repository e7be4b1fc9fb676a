import { type RefObject, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useRichTextHeight, useRichTextIsActive } from '@/kits/composer/editor/richText';
import { hintInOneLine, RichTextEditor } from '@/kits/composer/editor/RichTextEditor';
import type { EditorHandle } from '@/kits/composer/editor/types';
import { AttachmentStrip } from '@/kits/composer/frame/AttachmentStrip';
import { ExpandableEditor } from '@/kits/composer/frame/ExpandableEditor';
import { SendButton } from '@/kits/composer/frame/SendButton';
import { textLine, useTextRoom } from '@/kits/composer/frame/textRoom';
import type { Answered } from '@/kits/composer/keptReplies';
import { KeyboardOptionsBar } from '@/kits/composer/pickers/KeyboardOptionsBar';
import { AddMoreTile } from '@/kits/composer/tiles/AddMoreTile';
import type { ComposerOptionsProps } from '@/kits/composer/types';
import type { SharedValue } from '@/platform/animation';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';

interface Props {
  composer: ComposerOptionsProps;
  target?: Answered; // the comment that is answered
  isSending: boolean;
  isLocked: boolean;
  initialText?: string; // HTML
  autoFocus: boolean;
  isSecondary: boolean; // the comments are still to come
  isInsideModal: boolean; // too little room to pull the text up
  textHeight: SharedValue<number>;
  onSend(composer: ComposerOptionsProps): void;
  onCancelTarget(): void;
}

interface HeaderProps {
  target: Answered;
  onCancel(): void;
  onHeight(height: number): void;
}

function ReplyHeader({ target, onCancel, onHeight }: HeaderProps) {
  const { global, colors } = useTheme();
  return (
    <View
      onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}
      style={[styles.header, { backgroundColor: shadeColor(colors.borderColor, 0.1) }]}
    >
      <Text numberOfLines={1} style={[global.textSmall, styles.to]}>
        {`${t('activities:replyTo')} `}
        <Text style={styles.name}>{target.user.name}</Text>
      </Text>
      <AppTouchableOpacity hitSlop={12} onPress={onCancel}>
        <Text style={[global.textSmall, styles.name]}>{t('common:cancel')}</Text>
      </AppTouchableOpacity>
    </View>
  );
}

/** Where a comment is written, below the post: one line that grows, with attachments and the way to send it. */
export function ReplyBar(props: Props) {
  const { composer, target, isSending, isLocked, onSend, onCancelTarget } = props;
  const { fxMedia, fxVideos, fxFiles, fxMediaLocal, fxVideosLocal, fxFilesLocal, gifParam } = composer;
  const { global, colors } = useTheme();
  const [isFocused, setFocused] = useState(false);
  const [opensWriting, setOpensWriting] = useState(props.autoFocus); // once: not each time the text is unlocked
  const [isExpanded, setExpanded] = useState(false);
  const holdsText = useRichTextIsActive();
  const textHeight = useRichTextHeight();

  const uploading = fxMediaLocal.length + fxVideosLocal.length + fxFilesLocal.length;
  const attached = fxMedia.length + fxVideos.length + fxFiles.length;
  const isFormValid = holdsText || uploading + attached > 0 || Boolean(gifParam?.url);
  const isOpen = isFocused || isFormValid || Boolean(target);
  const [headerHeight, setHeaderHeight] = useState(0);
  const { usual, highest, attachments } = useTextRoom(composer.mediaViewHeight, target ? headerHeight : 0);
  const height = Math.max(textLine, Math.min(textHeight, usual));
  return (
    <AuthWrapper>
      {target ? <ReplyHeader target={target} onCancel={onCancelTarget} onHeight={setHeaderHeight} /> : null}
      <View style={[styles.bar, !isOpen && styles.row]}>
        <View style={[styles.text, { backgroundColor: colors.bodyBg }, !isOpen && styles.beside]}>
          <ExpandableEditor
            enable={isOpen && !props.isInsideModal}
            minHeight={height}
            maxHeight={highest}
            animatedCallbackRef={props.textHeight}
            createLoading={isSending}
            onOpen={() => setExpanded(true)}
            onClose={() => setExpanded(false)}
          >
            <View style={styles.editor}>
              <RichTextEditor
                ref={composer.textInputRef as RefObject<EditorHandle | null>}
                initialHtml={props.initialText}
                placeholder={t('activities:commentPlaceholder')}
                css={hintInOneLine}
                theme={{ background: colors.bodyBg }}
                minHeight={isExpanded ? highest : textLine}
                maxHeight={isExpanded ? highest : usual}
                editable={!isLocked && !isSending}
                autoFocus={opensWriting}
                isSecondary={props.isSecondary}
                onFocus={() => {
                  setFocused(true);
                  setOpensWriting(false);
                }}
                onBlur={() => setFocused(false)}
              />
            </View>
          </ExpandableEditor>
        </View>
        {uploading + attached > 0 || gifParam ? (
          <AttachmentStrip composer={composer} style={[styles.attachments, { maxHeight: attachments }]}>
            <AddMoreTile composer={composer} />
          </AttachmentStrip>
        ) : null}
        <View style={styles.row}>
          <View style={isOpen ? styles.options : styles.resting}>
            <KeyboardOptionsBar
              {...composer}
              t={t}
              global={global}
              colors={colors}
              iconSpacing={isOpen ? undefined : 0}
              containerStyle={isOpen ? undefined : styles.edgeToEdge}
              pollEnabled={false}
            />
          </View>
          {isOpen ? (
            <SendButton
              isBusy={isSending}
              isActive={isFormValid && uploading === 0}
              onPress={() => onSend(composer)}
            />
          ) : null}
        </View>
      </View>
    </AuthWrapper>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 12,
    paddingVertical: 8,
    paddingHorizontal: GUTTER,
  },
  to: { flexShrink: 1 },
  name: { fontWeight: '600' },
  bar: { paddingHorizontal: 10, paddingVertical: 8 },
  row: { flexDirection: 'row', alignItems: 'center' },
  text: { borderRadius: 20, paddingVertical: 9, paddingHorizontal: 14 },
  beside: { flex: 1 },
  editor: { flex: 1 },
  attachments: { flexGrow: 0, marginTop: 8 },
  options: { flex: 1 },
  resting: { width: 176 }, // four whole icons
  edgeToEdge: { paddingHorizontal: 0 },
});
