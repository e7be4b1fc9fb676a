/*
 * Joins the composer frame, the list of messages and the sending into one page. Conversation
 * decides whether what is written answers the shown thread or begins something new; useSendMessage
 * and the check for restrictions both depend on that. CreatePost then calls back with its
 * composer, once for the page above and once for the bar below. The editor's ref, the text height
 * and the keyboard state are made here and shared by these parts.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';

import type { Id } from '@/common/records';
import { useReadText, withRichText } from '@/kits/composer/editor/richText';
import { CreatePost } from '@/kits/composer/frame/CreatePost';
import { TextShade } from '@/kits/composer/frame/textRoom';
import { type KeyboardRest, useKeyboardRest } from '@/kits/composer/frame/useKeyboardRest';
import { useUploads } from '@/kits/composer/frame/useUploads';
import type { ComposerPageProps, TextHandle } from '@/kits/composer/types';
import type { Thread as ThreadRecord } from '@/kits/messages/records';
import { activityPostExit } from '@/kits/posts/actions';
import { useLinking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import { Animated, type SharedValue, useSharedValue } from '@/platform/animation';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { offerWords } from '@/ui/offerWords';
import { useEndOf } from '@/ui/sharedHooks/useEndOf';

import { restrictionOf, restrictionsTypes } from '../data/restrictions';
import { MessageRestrictions } from '../thread/MessageRestrictions';
import { Thread } from '../thread/Thread';
import type { AttachmentRights } from './attachmentRights';
import { type GroupAudience, isAmong } from './audience';
import { attachmentsAt, useKeptDraft } from './drafts';
import { MessageBar } from './MessageBar';
import { SendError } from './SendError';
import { useSendMessage } from './useSendMessage';

interface Props {
  navigation: ScreenNavigation;
  routeName: string;
  thread: ThreadRecord | undefined; // the conversation that shows
  /**
   * If true, the thread that shows is answered only when its members are exactly the recipients.
   */
  isNewMessage: boolean;
  recipients: readonly Id[];
  audience?: GroupAudience;
  rights: AttachmentRights;
  conversation: string; // names the draft
  header(keyboard: KeyboardRest, isLinkLoading: boolean): ReactNode;
  children?: ReactNode; // between header and messages
  onSent(threadId?: Id): void;
}

interface PageProps {
  composer: ComposerPageProps;
  textHeight: SharedValue<number>;
  header: ReactNode;
  children: ReactNode;
}

/** All above the composer; it ends where that begins. */
function Page({ composer: { aboveFooter }, textHeight, header, children }: PageProps) {
  const { colors } = useTheme();
  return (
    <>
      {header}
      <SendError />
      <Animated.View style={[styles.content, { backgroundColor: colors.bodyFrontBg }, aboveFooter]}>
        {children}
      </Animated.View>
      <TextShade textHeight={textHeight} />
    </>
  );
}

function Conversation(props: Props) {
  const { navigation, thread, isNewMessage, recipients, audience, rights, onSent } = props;
  const dispatch = useAppDispatch();
  const editor = useRef<TextHandle>(null);
  const readText = useReadText();
  const uploads = useUploads();
  const rest = useKeyboardRest(editor);
  const { attemptDeepLink, loadingDeepLink } = useLinking(navigation);
  const textHeight = useSharedValue(0);
  const userId = useAppSelector(state => state.user.userObject?.id);
  // For a new message from member 1 to 5 and 8, a thread with the recipients 1, 5 and 8 makes this
  // a reply. With 9 chosen as well it is none: the thread still shows if given, but useSendMessage
  // gets undefined.
  const isReply = thread !== undefined && (!isNewMessage || isAmong(thread, recipients, userId));
  const { send, isSending, sentCount, hasRepliedLeaving } = useSendMessage({
    editor,
    thread: isReply ? thread : undefined,
    recipients,
    audience,
    onSent,
  });
  // Gets the thread whether or not this is a reply: it compares the draft's name with the thread's
  // id, and remembers the members in case the thread goes away.
  useKeptDraft(props.conversation, isSending, { editor, thread });
  // False unless this is a reply, so can_send_message of a thread that merely shows doesn't take
  // the bar away.
  const restriction = isReply && restrictionOf(thread.can_send_message);
  // An archived conversation has a restriction and loses its bar too, but doesn't count as closed
  // here.
  const isClosed = restriction ? restriction.type !== restrictionsTypes.archivedConversation : false;
  // Where the text stood, it now says why nobody can write.
  useEndOf(!isClosed, () => offerWords(readText()));
  // An audience is enough by itself, since a message to all members can come with an empty list of
  // recipients.
  const isAddressed = recipients.length > 0 || audience !== undefined;
  const isBarShown = isAddressed || thread !== undefined;
  // Has a value only while the bar shows; without one, activityPostExit below is given false.
  const keptAt = isBarShown && !restriction ? attachmentsAt(props.conversation) : undefined;
  // What was attached here must not turn up in a message to somebody else.
  const leave = useEffectEvent(() => dispatch(activityPostExit(keptAt !== undefined)));
  // With no dependencies the cleanup runs on unmount alone. Going through useEffectEvent, it sees
  // the latest keptAt and not the one of the first render.
  useEffect(() => () => void leave(), []);
  // The key on Thread makes React mount a fresh one for another conversation, so no component
  // state is carried from one to the next.
  return (
    <CreatePost
      {...uploads}
      {...rights}
      textInputRef={editor}
      navigation={navigation}
      routeName={props.routeName}
      componentType="messages"
      keptAt={keptAt}
      waitsWhenLeft={() => !hasRepliedLeaving()}
      isOnItsWay={isSending}
      group_id={audience?.group.id}
      createSuccess={sentCount}
      keyboardOptionsBarStyle={!isBarShown && styles.noBar}
      renderPage={composer => (
        <Page
          composer={composer}
          textHeight={textHeight}
          header={props.header(rest, loadingDeepLink !== null)}
        >
          {props.children}
          {thread ? (
            <Thread
              key={thread.id}
              thread={thread}
              navigation={navigation}
              attemptDeepLink={attemptDeepLink}
              hideKeyboard={rest.hide}
            />
          ) : null}
        </Page>
      )}
      renderKeybordOptions={composer => {
        // A restriction wins over the bar. With no restriction, no thread and nobody addressed,
        // nothing shows here, and noBar removes the border that would be left.
        if (restriction)
          return <MessageRestrictions thread={thread} navigation={navigation} hideKeyboard={rest.hide} />;
        return isBarShown ? (
          <MessageBar
            composer={composer}
            conversation={props.conversation}
            threadId={thread?.id}
            isAddressed={isAddressed}
            isSending={isSending}
            isLocked={rest.isLocked}
            textHeight={textHeight}
            onSend={attached => void send(attached)}
          />
        ) : null;
      }}
    />
  );
}

/** A conversation with the place to write in it: an open one, a new one, or a message to a group's members. */
export const MessagesCreatePost = withRichText(Conversation);

const styles = StyleSheet.create({ content: { flex: 1 }, noBar: { borderTopWidth: 0 } });
