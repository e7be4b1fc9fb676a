/*
 * Shows the form for answering a topic or one of its replies, and for editing a reply.
 * NewReplyScreen passes an edit through NewestFirst, so that NewReply mounts with the current
 * record; an answer mounts it directly. NewReply keeps tags and subscription in its own state,
 * restores text kept under a key made of topic, reply and mode, and leaves the rest to
 * WritingFrame. Submitting sends an answer at once, while an edit first goes through
 * sendUnlessNewer and carries the body just if it was changed. The sent reply comes back through
 * useSending, which informs the opener and then leaves.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import { fixNBSP, shortContent, titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { getExternalCodeSetup } from '@/hooks/registry';
import { RichTextProvider, useReadText } from '@/kits/composer/editor/richText';
import { areSame } from '@/kits/composer/editor/sameText';
import { hasContent } from '@/kits/composer/finishedPost';
import type { Uploaded } from '@/kits/composer/frame/attachments';
import { NewestFirst, useSendUnlessNewer } from '@/kits/composer/frame/NewestFirst';
import { textToEdit } from '@/kits/composer/tiles/postText';
import type { SubmitRecord, TextHandle } from '@/kits/composer/types';
import { memberHasPermission, Permissions } from '@/kits/people/permissions';
import { useLeaveScreen } from '@/navigation/leaveScreen';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import type { ReplyRecord, TopicRecord } from '@/records/forums';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { isPlatformSettingEnabled } from '@/store/platformSettings';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

import { askForReply } from '../lists/singleRequests';
import { getRepliesCache } from '../topic/repliesCache';
import { newReply, newReplyExit, newReplyStart } from '../topic/singleTopicActions';
import { attachedTo, attachmentArgs, attachmentChanges, changedFiles, uploadedTo } from './attached';
import { groupOf } from './groupOf';
import { isAmong, keptPosts, seenReplies } from './keptPosts';
import { useSending } from './useSending';
import { WritingFrame } from './WritingFrame';

interface Params {
  topic: TopicRecord;
  reply?: ReplyRecord; // to answer, or to change
  edit?: boolean;
  previewEnabled?: boolean;
  onActionComplete?(reply: ReplyRecord): void;
}

/**
 * Merges with the same interface that other screens extend, which gives navigation to this screen
 * its parameter types.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    NewReplyScreen: Params;
  }
}

interface Props {
  navigation: ScreenNavigation;
  route: { params: Params };
}

/**
 * The prefix keeps an answer to reply 7 apart from an edit of reply 7: "reply 42 7" against
 * "edited reply 42 7". An answer to the topic itself ends in "undefined", which is still a stable
 * key.
 */
const placeOf = (topic: TopicRecord, reply: ReplyRecord | undefined, isEdit: boolean) =>
  `${isEdit ? 'edited ' : ''}reply ${topic.id} ${reply?.id}`;

/** A group decides for its own forum, then the site for the member, then for all. */
function mayAttach(state: RootState, topic: TopicRecord) {
  const group = groupOf(state, { topic });
  const permission = memberHasPermission(state);
  const setting = isPlatformSettingEnabled(state);
  // A group's value is final, even when it is false or missing. Without a group, a member
  // permission of false also settles it; the site setting is reached just when the permission is
  // null or undefined. So permission false with the setting on gives false, and permission
  // undefined with the setting on gives true.
  const may = (ofGroup: unknown, ofMember: boolean | undefined, ofSite: unknown) =>
    Boolean(group ? ofGroup : (ofMember ?? ofSite));
  // The group has no say over GIFs here, and neither has the member's permission. As the object is
  // new on each call, the selector that uses it needs shallowEqual.
  return {
    photosEnabled: may(
      group?.create_media,
      permission(Permissions.canCreateForumMedia),
      setting(Settings.ENABLE_FORUM_MEDIA),
    ),
    videosEnabled: may(
      group?.create_video,
      permission(Permissions.canCreateForumVideo),
      setting(Settings.ENABLE_FORUM_VIDEO),
    ),
    docsEnabled: may(
      group?.create_document,
      permission(Permissions.canCreateForumDocument),
      setting(Settings.ENABLE_FORUMS_DOCS),
    ),
    gifsEnabled: Boolean(setting(Settings.ENABLE_FORUM_GIFS)),
  };
}

/**
 * A single line that is cut off when too long, so a long reply cannot push the editor down.
 */
function AnsweredLine({ text }: { text: string }) {
  const { global, colors } = useTheme();
  return (
    <View style={[styles.answered, { backgroundColor: colors.bodyBg, borderColor: colors.borderColor }]}>
      <Icon fontIconName="reply" weight={400} size={18} tintColor={colors.textIconColor} />
      <Text style={global.textSmall}>{t('newReply:toLabel')}</Text>
      <Text numberOfLines={1} style={[global.textSmall, styles.name]}>
        {text}
      </Text>
    </View>
  );
}

function NewReply({ navigation, route }: Props) {
  const { topic, reply, edit = false, previewEnabled, onActionComplete } = route.params;
  const { colors } = useTheme();
  const textInputRef = useRef<TextHandle>(null);
  const rights = useAppSelector(state => mayAttach(state, topic), shallowEqual);
  const { newReplyLoading: isSending, newReplyResult } = useAppSelector(state => state.singleTopic);
  // Starts from the topic's present state, which is sent again as subscribeBefore so that the
  // action can tell whether the switch was moved.
  const [subscribe, setSubscribe] = useState(Boolean(topic.action_states?.subscribed));
  const place = placeOf(topic, reply, edit);
  const { getState } = useAppStore();
  // A snapshot of the replies known when the form opened. Being state, it does not take in replies
  // that reach the cache later, unlike the first test below, which reads the cache when it is
  // called.
  const [arrived] = useState(() => seenReplies(getRepliesCache(getState()).values(), getState()));
  // The first test looks for the text among the replies cached by now. The second is for answers
  // alone and looks in the snapshot for a reply with the same text in the same spot. Spots are
  // compared as strings: an answer to topic 42 itself is "42,0", and one to its reply 7 is "42,7".
  const left = keptPosts.useLeftText(
    place,
    text => isAmong(getRepliesCache(getState()).values(), getState())(text),
    text =>
      !edit &&
      arrived.some(
        each => String(each.place) === String([topic.id, reply?.id ?? 0]) && areSame(each.text, text),
      ),
  );
  // Kept tags win even when they are an empty string, so tags that were cleared stay cleared.
  const [tags, setTags] = useState(left?.tags ?? topic.topic_tags);
  // Held in state so that the baseline for detecting a correction stays the text this form was
  // opened with.
  const [html] = useState(() => (edit ? textToEdit(reply?.content) : ''));
  // When answering, the reply in the parameters is the one being answered, so its attachments and
  // preview must not be loaded into the new post. The record is therefore used for an edit alone.
  const [edited] = useState(() => {
    const record = edit ? reply : undefined;
    return {
      ...attachedTo(record),
      previewData: record?.preview_data,
      linkEmbedUrl: record?.link_embed_url,
      editingActivity: record,
    };
  });
  const leave = useLeaveScreen(navigation);
  const send = useSending({
    start: newReplyStart,
    exit: newReplyExit,
    result: newReplyResult,
    // The opener hears of the reply before the screen leaves.
    onSent(sent) {
      onActionComplete?.(sent);
      leave();
    },
  });
  const readText = useReadText();
  const { sendUnlessNewer } = useSendUnlessNewer();
  // A post without content stops here with an alert. This form has no poll or featured image, so
  // both are passed as null and cannot make an otherwise empty post count as filled.
  const submit = (post: SubmitRecord) => {
    if (!hasContent(post, { pollId: null, featuredImageId: null })) {
      dialogs.alert(t('newReply:emptyContentModalTitle'), t('newReply:cantBeEmpty'));
      return;
    }
    const isTagged = tags !== topic.topic_tags;
    const text = fixNBSP(post.text);
    // Compares the text as the editor gives it, before fixNBSP, so that replacing those characters
    // does not count as a correction.
    const isCorrected = edit && readText() !== html;
    // Editing keeps the reply's own parent, while answering points to the reply that was opened,
    // and 0 means the topic itself. Answering reply 7 sends 7, and so does editing reply 9 if that
    // was an answer to 7. Tags and their earlier value go along just when they differ from the
    // topic's. Attachments handed in override those of the post.
    const sendReply = (attached?: Uploaded) =>
      send(
        newReply({
          topicId: topic.id,
          replyTo: (edit ? reply?.reply_to : reply?.id) ?? 0,
          subscribe,
          subscribeBefore: Boolean(topic.action_states?.subscribed),
          ...(isTagged && { tags, tagsBefore: topic.topic_tags ?? '' }),
          ...(edit && reply
            ? {
                edit,
                edit_reply_id: reply.id,
                content: isCorrected ? text : undefined,
                ...attachmentChanges({ ...post, ...attached }, reply),
              }
            : { content: text, ...attachmentArgs(post) }),
        }),
      );
    // An edit could overwrite a newer version, so sendUnlessNewer decides when sendReply runs and
    // passes it the attachments. An answer replaces nothing and is sent without that step.
    if (edit && reply)
      sendUnlessNewer(
        { text: isCorrected ? text : undefined, attached: changedFiles(post, reply) },
        sendReply,
      );
    else sendReply();
  };
  // An answer to a reply shows a short form of that reply; an answer to the topic, and any edit,
  // shows the topic's title.
  const answered =
    reply && !edit ? shortContent(reply.content?.raw) : titleTrim(topic.title.raw ?? topic.title.rendered);
  // Tags are passed to the page just when they differ from the topic's, and begunOn just for an
  // edit. Text kept earlier takes the place of the record's body in the editor, while html remains
  // the baseline for the comparison in submit.
  return (
    <WritingFrame
      {...rights}
      {...edited}
      navigation={navigation}
      routeName="NewReplyScreen"
      textInputRef={textInputRef}
      previewEnabled={previewEnabled}
      title={t('newReply:headerTitle')}
      submitLabel={t('newReply:submit')}
      isSending={isSending}
      isSent={newReplyResult !== null}
      onSubmit={submit}
      top={<AnsweredLine text={answered} />}
      wasLeft={left !== undefined}
      page={{
        place,
        begunOn: edit ? html : undefined,
        tags: tags === topic.topic_tags ? undefined : tags,
        html: left?.text ?? html,
        placeholder: t('newReply:messagePlaceholder'),
        autoFocus: true,
      }}
      footer={{
        tags: tags ?? '',
        setTags,
        subscribe,
        setSubscribe,
        notifyLabel: t('newReply:notify'),
        hidden: getExternalCodeSetup().newReplyScreenHooksApi,
        hookApi: 'newReplyScreenHooksApi',
      }}
      bottomSafeAreaStyle={{ backgroundColor: colors.bodyFrontBg }}
    />
  );
}

/** Where a member answers a discussion or one of its replies, or changes an answer. */
export function NewReplyScreen(props: Props) {
  const { navigation, route } = props;
  const { topic, reply, edit } = route.params;
  const { getState } = useAppStore();
  // If the request yields no reply, the one from the route is edited instead. The newest record is
  // put into the parameters, so NewReply builds the same key that draftOf looks under; both must
  // go through placeOf with the edit flag set.
  return (
    <RichTextProvider>
      {edit && reply ? (
        <NewestFirst
          ask={api => askForReply(api, getState(), topic.id, reply.id).then(newest => newest ?? reply)}
          draftOf={(newest, state) => ({
            draft: keptPosts.draftAt(state, placeOf(topic, newest, true)),
            text: textToEdit(newest.content),
            attached: uploadedTo(newest),
          })}
          header={{
            title: t('newReply:headerTitle'),
            cancelLabel: t('addTopic:cancel'),
            postLabel: t('newReply:submit'),
            navigation,
          }}
        >
          {newest => (
            <NewReply navigation={navigation} route={{ params: { ...route.params, reply: newest } }} />
          )}
        </NewestFirst>
      ) : (
        <NewReply {...props} />
      )}
    </RichTextProvider>
  );
}

/**
 * The name takes the remaining width of the row, which is what lets its single line be shortened.
 */
const styles = StyleSheet.create({
  answered: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 40,
    paddingHorizontal: GUTTER,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  name: { flex: 1, fontWeight: '600' },
});
