import { type ReactNode, type RefObject, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useRichTextIsActive } from '@/kits/composer/editor/richText';
import { RichTextEditor } from '@/kits/composer/editor/RichTextEditor';
import type { EditorHandle } from '@/kits/composer/editor/types';
import { holdsAny } from '@/kits/composer/frame/attachments';
import { AttachmentStrip } from '@/kits/composer/frame/AttachmentStrip';
import { useSendUnlessNewer } from '@/kits/composer/frame/NewestFirst';
import type { ComposerPageProps } from '@/kits/composer/types';
import { useLeaveGuard } from '@/kits/forms/useLeaveGuard';
import { useTheme } from '@/store/useTheme';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';

import { keptPosts } from './keptPosts';

interface Props {
  composer: ComposerPageProps;
  footerHeight: number; // of what is chosen right above the keyboard: attachments, tags, e-mails
  html: string;
  placeholder: string;
  autoFocus: boolean;
  onFocusChange(isFocused: boolean): void;
  title?: string;
  isTitled?: boolean;
  titledOn?: string; // the title that is being corrected
  forumId?: string; // that was chosen for a new discussion
  tags?: string; // if the member has changed them
  place: string; // what is left here unsent waits under this name
  begunOn?: string; // the text that is being corrected
  isUpdated: boolean; // the text, or what is attached
  isSending: boolean;
  isSent: boolean;
  children?: ReactNode; // above the text
}

const attachmentBar = 44; // points: what small phones leave of the footer

/** The text of a reply or a discussion, with what is attached to it. */
export function WritingPage(props: Props) {
  const { composer, footerHeight, html, placeholder, autoFocus, onFocusChange, children } = props;
  const { place, begunOn, forumId, tags, isSending } = props;
  // Another one may come from the site until next time.
  const { title = '', titledOn } = props.isTitled ? props : {};
  const { colors } = useTheme();
  const holdsText = useRichTextIsActive();
  const { isChecking } = useSendUnlessNewer();
  const isWritten = props.isUpdated && (holdsText || holdsAny(composer));
  const isBegun = (isWritten || Boolean(props.isTitled)) && !props.isSent;
  const isGivenUp = useRef(false);
  const [wasSending, setWasSending] = useState(false); // when the member left: the site may still refuse it
  useLeaveGuard(isBegun, isSending ? 'sending' : 'composer', () => {
    if (isSending) setWasSending(true);
    else isGivenUp.current = true;
  });
  const unsent = { title, titledOn, begunOn, forumId, tags, wasOnItsWay: isSending || wasSending };
  keptPosts.useKeptText(place, unsent, () => !isBegun || isGivenUp.current);
  const { textInputRef, onInputFocus, mentionsHeight } = composer;
  return (
    <KeyboardAwareScrollView
      extraScrollHeight={Math.max(footerHeight, mentionsHeight)} // members are offered over the footer
      fieldDistance={attachmentBar} // the title stands on top: small phones would move it out of sight
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[styles.content, { paddingBottom: GUTTER + mentionsHeight }]}
    >
      {children}
      <RichTextEditor
        ref={textInputRef as RefObject<EditorHandle | null>}
        initialHtml={html}
        placeholder={placeholder}
        autoFocus={autoFocus}
        minHeight={120}
        editable={!isSending && !isChecking && !composer.isPosting} // the page closes with what is on its way
        theme={{ background: colors.bodyFrontBg }}
        onFocus={() => {
          onFocusChange(true);
          onInputFocus();
        }}
        onBlur={() => onFocusChange(false)}
      />
      {composer.defaultPreviewRenderer()}
      <AttachmentStrip composer={composer} style={styles.strip} />
    </KeyboardAwareScrollView>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, padding: GUTTER },
  strip: { flexGrow: 0, marginTop: 8 },
});
