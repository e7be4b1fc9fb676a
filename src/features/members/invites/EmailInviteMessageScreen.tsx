/*
 * Lets a member rewrite subject and message of e-mail invitations and sends them. Both start from
 * words kept from an earlier visit, or else from the route's params. The subject lives in state,
 * the message in RichTextProvider, which therefore wraps the form. After sending, the callback of
 * useSendInvites marks the words as sent, tells the caller and leaves after a pause. Whether
 * leaving is guarded and whether words are kept depends on the same flags: changed, sending, sent
 * and given up.
 */
import { useEffect, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { RichTextProvider, useRichText } from '@/kits/composer/editor/richText';
import { RichTextEditor } from '@/kits/composer/editor/RichTextEditor';
import { RichTextToolbar } from '@/kits/composer/editor/RichTextToolbar';
import type { EditorHandle } from '@/kits/composer/editor/types';
import { useLeaveGuard } from '@/kits/forms/useLeaveGuard';
import { navigateAction } from '@/navigation/navigateAction';
import type { PlainRoute } from '@/navigation/routes';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import type { EmailInviteBody } from '@/records/members';
import { useTheme } from '@/store/useTheme';
import { FormScrollView } from '@/ui/FormScrollView';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { Field } from '@/ui/inputs/Field';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';

import { useSendInvites } from './useSendInvites';

interface Props {
  navigation: ScreenNavigation & { isFocused?(): boolean };
  route: {
    params: {
      fields: EmailInviteBody['fields'];
      subjectMessage?: string;
      contentMessage?: string;
      subjectEditEnabled: boolean;
      contentEditEnabled: boolean;
      redirectScreen?: PlainRoute;
      onSent?(): void;
    };
  };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    EmailInviteMessageScreen: ParamsIn<Props>;
  }
}

/**
 * content is left out when the editor has never had the focus and no earlier message was kept.
 */
const useUnsentWords = createUnsent<{ subject: string; content?: string }>({
  name: 'words to the invited by e-mail',
  isPersonal: true,
  lasting: words => words,
});

const farewell = 1200; // ms in which the member reads that the invitations are on their way
const editorTop = 130; // points of the page that stay above the editor

/** The words that go out with invitations. */
function InviteMessage({ navigation, route: { params } }: Props) {
  const { fields, subjectEditEnabled, contentEditEnabled, redirectScreen } = params;
  const { global, colors, calcFontSize } = useTheme();
  const unsent = useUnsentWords('');
  // The function itself is passed, so React reads the kept words once, in the first render; what
  // is written later doesn't change left.
  const [left] = useState(unsent.read);
  // With ?? a subject that the member had emptied stays empty and doesn't turn back into the
  // suggested one.
  const [subject, setSubject] = useState(left?.subject ?? params.subjectMessage ?? '');
  const [isWriting, setWriting] = useState(false);
  const { text: content } = useRichText();
  const [foundContent, setFoundContent] = useState<string>(); // as the editor has tidied it, before anything is typed
  const editor = useRef<EditorHandle>(null);
  const page = useRef<ScrollView>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Without this the timer would still navigate after the screen is gone.
  useEffect(() => () => clearTimeout(timer.current), []);
  const leave = () => {
    // A member who has gone on to another screen during the pause isn't pulled away from it. A
    // navigation without isFocused counts as focused.
    if (navigation.isFocused?.() !== false)
      navigation.dispatch(navigateAction({ name: redirectScreen ?? 'ProfileScreen' }));
  };
  const [isSent, setSent] = useState(false);
  const { isSending, send } = useSendInvites(() => {
    // Comes before the pause, so the guard is already lifted when leave navigates.
    setSent(true);
    params.onSent?.();
    timer.current = setTimeout(leave, farewell);
  });
  // Compared with the editor's own version, not with contentMessage: if "Hi" becomes "<p>Hi</p>"
  // there, a mere focus would otherwise look like a change. A message kept from before counts as
  // rewritten in any case.
  const isRewritten = left?.content !== undefined || (foundContent !== undefined && content !== foundContent);
  const isChanged = subject !== (params.subjectMessage ?? '') || isRewritten;
  // A ref, as the answer to the guard must be readable at once on leaving, without another render.
  const isGivenUp = useRef(false);
  useLeaveGuard(isChanged && !isSending && !isSent, 'emailInvites', () => {
    isGivenUp.current = true;
  });
  // Words the member gave up, or that are sent, aren't kept. While sending they are kept only if
  // isCutOff is set. Until the first focus foundContent is undefined, and the earlier message is
  // passed on instead of the editor's text.
  useKeptOnLeaving(unsent, isCutOff =>
    isChanged && (!isSending || isCutOff) && !isSent && !isGivenUp.current
      ? { subject, content: foundContent === undefined ? left?.content : content }
      : undefined,
  );
  // Empty texts are left out of the request. The subject goes along even when it can't be edited,
  // the message only when it can.
  const submit = () =>
    void send({
      fields,
      ...(subject && { email_subject: subject }),
      ...(contentEditEnabled && content && { email_content: content }),
    });
  const size = calcFontSize(16);
  return (
    <ManageFrame
      navigation={navigation}
      title="emailInvites:inviteMessage"
      action={{ label: 'common:send', onPress: submit, isBusy: isSending }}
    >
      <FormScrollView ref={page} contentContainerStyle={styles.body}>
        {subjectEditEnabled ? (
          <Field
            label={t('emailInvites:subjectTitle')}
            multiline
            value={subject}
            onChangeText={setSubject}
            style={styles.subject}
          />
        ) : null}
        {contentEditEnabled ? (
          <View style={styles.field}>
            <Text style={global.profileInputLabel}>{t('emailInvites:messageTitle')}</Text>
            <View style={[styles.frame, { backgroundColor: colors.bodyBg }]}>
              <RichTextEditor
                ref={editor}
                label={t('emailInvites:messageTitle')}
                initialHtml={left?.content ?? params.contentMessage}
                minHeight={130}
                maxHeight={295}
                theme={{ background: colors.bodyBg }}
                css={`
                  .ql-editor {
                    overflow: auto;
                  }
                  .ql-editor p {
                    font-size: ${size}px;
                    line-height: 1.4 !important;
                  }
                `}
                onFocus={() => {
                  setWriting(true);
                  // Only the first focus sets it. On a later one content already holds what was
                  // typed, and taking that as the starting point would make the change invisible
                  // to the guard.
                  setFoundContent(found => found ?? content);
                  page.current?.scrollTo({ y: editorTop });
                }}
                onBlur={() => setWriting(false)}
              />
            </View>
          </View>
        ) : null}
      </FormScrollView>
      <RichTextToolbar textInputRef={editor} visible={isWriting} containerStyle={styles.tools} />
    </ManageFrame>
  );
}

/**
 * The provider has to stand above InviteMessage, because useRichText is called there and the
 * editor and toolbar work on the same text.
 */
export const EmailInviteMessageScreen = (props: Props) => (
  <RichTextProvider>
    <InviteMessage {...props} />
  </RichTextProvider>
);

const styles = StyleSheet.create({
  body: { padding: GUTTER, gap: 24, paddingBottom: 40 },
  field: { gap: 8 },
  subject: { minHeight: 80 },
  frame: { borderRadius: 12, padding: 14, overflow: 'hidden' },
  tools: { minHeight: 48 },
});
