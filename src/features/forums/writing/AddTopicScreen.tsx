/*
 * Shows the form in which a member begins a topic or edits one, drawn by the shared WritingFrame.
 * For an edit, AddTopicScreen has NewestFirst ask for the current record and mounts AddTopic with
 * that; a new topic mounts AddTopic directly. The starting values come from formOf, with whatever
 * was kept from an earlier visit laid over them, and the title field, forum picker, footer and
 * moderation controls then change one shared form state. On submit a new topic goes out whole,
 * while an edit is compared with formOf again so that it carries differences, and passes through
 * sendUnlessNewer first. When the result arrives, useSending calls back, the opener is told, and
 * the screen leaves.
 */
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { shallowEqual } from 'react-redux';

import { errorToAction } from '@/common/errors';
import { changedFields } from '@/common/records';
import { decodeHtmlEntities, fixNBSP, titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { RichTextProvider, useReadText } from '@/kits/composer/editor/richText';
import { NewestFirst, useSendUnlessNewer } from '@/kits/composer/frame/NewestFirst';
import { focusText } from '@/kits/composer/frame/textHandle';
import { textToEdit } from '@/kits/composer/tiles/postText';
import type { SubmitRecord, TextHandle } from '@/kits/composer/types';
import { useLeaveScreen } from '@/navigation/leaveScreen';
import type { ScreenNavigation } from '@/navigation/types';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import type { ForumRecord, TopicRecord } from '@/records/forums';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { isPlatformSettingEnabled } from '@/store/platformSettings';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';
import { IntercomButton } from '@/ui/buttons/IntercomButton';
import { Field } from '@/ui/inputs/Field';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';

import { newTopic, newTopicExit, newTopicStart, type WrittenTopic } from '../forum/newTopicActions';
import { askForTopic } from '../lists/singleRequests';
import { topicRequestFailure } from '../lists/topicActions';
import { getTopicsMap } from '../lists/topicCache';
import { attachedTo, attachmentArgs, attachmentChanges, changedFiles, uploadedTo } from './attached';
import { ForumPicker } from './ForumPicker';
import { groupOf } from './groupOf';
import { isAmong, keptPosts } from './keptPosts';
import { TopicModeration } from './TopicModeration';
import { useSending } from './useSending';
import { WritingFrame } from './WritingFrame';

interface Params {
  action?: string; // "edit", or anything else for a new one
  forum?: ForumRecord;
  topic?: TopicRecord;
  /**
   * Runs once the topic is sent, just before the screen leaves.
   */
  onActionComplete?(topic: TopicRecord): void;
}

/**
 * Merges this screen's parameters into the app-wide route types, so the interface name has to stay
 * RouteParams.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    AddTopicScreen: Params;
  }
}

interface Props {
  navigation: ScreenNavigation;
  route: { params?: Params };
}

/**
 * Required removes the optional marks, so formOf has to supply a value for these fields. The
 * status stays optional because an edited record's own status is copied as it stands.
 */
type Form = Required<
  Pick<WrittenTopic, 'id' | 'action' | 'title' | 'forumId' | 'topic_tags' | 'topicType' | 'subscribe'>
> &
  Pick<WrittenTopic, 'topicStatus'>;

/**
 * An empty raw title is kept, since ?? passes on to the rendered one just for null or undefined.
 * Decoding lets the field show "Q & A" where the record holds "Q &amp; A".
 */
const titleOf = ({ title }: TopicRecord) => decodeHtmlEntities(title.raw ?? title.rendered);

/**
 * Works out the untouched form. It is called again during render and on submit as the baseline for
 * what has changed, so it must depend on nothing but the parameters. An edit that comes without a
 * topic takes the new-topic branch and gets id 0.
 */
function formOf({ action = 'newTopics', forum, topic }: Params): Form {
  if (action !== 'edit' || !topic)
    return {
      id: 0,
      action,
      title: '',
      forumId: forum?.id ?? 0,
      topic_tags: '',
      topicType: 'unstick',
      topicStatus: 'publish',
      subscribe: false,
    };
  // A record without states counts as not sticky and not subscribed. A forum id that is found
  // nowhere becomes 0, which submit treats as no forum chosen.
  const { action_states: states } = topic;
  return {
    id: topic.id,
    action,
    title: titleOf(topic),
    forumId: topic.forum_id ?? forum?.id ?? 0,
    topic_tags: topic.topic_tags ?? '',
    topicType: states?.sticky ? 'stick' : 'unstick',
    topicStatus: topic.topic_status,
    subscribe: states?.subscribed ?? false,
  };
}

/**
 * Names the spot where unfinished text for an edit is kept, such as "edit 42". AddTopic and the
 * draftOf callback both use it; if they built different keys, the draft that NewestFirst compares
 * would not be the one the form restores.
 */
const placeOf = ({ id }: TopicRecord) => `edit ${id}`;

/** A group decides together with the site, also where the forum belongs to no group. */
function mayAttach(state: RootState, { forum, topic }: Params) {
  const group = groupOf(state, { forum, topic });
  const setting = isPlatformSettingEnabled(state);
  // Without a group the site setting decides alone; with one, both must agree. A group whose
  // create_media is false gives false even while the site setting is on.
  const may = (ofGroup: unknown, ofSite: unknown) => Boolean((!group || ofGroup) && ofSite);
  // GIFs and link previews are not asked of the group. The object is new on each call, so its
  // caller has to compare it by content.
  return {
    photosEnabled: may(group?.create_media, setting(Settings.ENABLE_GROUP_MEDIA)),
    videosEnabled: may(group?.create_video, setting(Settings.ENABLE_GROUP_VIDEO)),
    docsEnabled: may(group?.create_document, setting(Settings.ENABLE_GROUP_DOCS)),
    gifsEnabled: Boolean(setting(Settings.ENABLE_FORUM_GIFS)),
    previewEnabled: Boolean(setting(Settings.ENABLE_FORUM_LINK_PREVIEW)),
  };
}

/**
 * The form and the attachments are read from the parameters at mount, so later parameters do not
 * reset what the member has entered. The comparisons with formOf do use the current parameters.
 */
function AddTopic({ navigation, params }: { navigation: ScreenNavigation; params: Params }) {
  const { forum, topic, onActionComplete } = params;
  // The body as it stood before editing. It fills the editor when nothing was kept, and submit
  // compares against it to see whether the body was touched.
  const html = params.action === 'edit' ? textToEdit(topic?.content) : '';
  const { colors, baseFontStyle } = useTheme();
  const textInputRef = useRef<TextHandle>(null);
  // Without shallowEqual the fresh object from mayAttach would look like a change after each store
  // update and render the whole form again.
  const rights = useAppSelector(state => mayAttach(state, params), shallowEqual);
  const { newTopicLoading: isSending, newTopicResult } = useAppSelector(state => state.singleForum);
  const mayModerate = useAppSelector(state => state.user.userObject?.loggedin_user_permissions?.can_moderate);
  // A new topic is kept per forum, for example "forum 12". Topics begun without a forum share the
  // place "forum undefined".
  const place = params.action === 'edit' && topic ? placeOf(topic) : `forum ${forum?.id}`;
  const { getState } = useAppStore();
  // The store is read when the callback runs, so the test sees the topics cached at that moment
  // without subscribing this form to the cache.
  const left = keptPosts.useLeftText(place, text =>
    isAmong(getTopicsMap(getState()).values(), getState())(text),
  );
  // Order matters: kept values must come after formOf to win. An empty kept title or a missing
  // forum leaves formOf's value, but tags are tested against undefined, so a kept empty string
  // still counts and tags the member took away do not come back. The forum was kept as a string,
  // hence Number: "15" becomes 15.
  const [form, setForm] = useState(() => ({
    ...formOf(params),
    ...(left?.title && { title: left.title }),
    ...(left?.forumId && { forumId: Number(left.forumId) }),
    ...(left?.tags !== undefined && { topic_tags: left.tags }),
  }));
  // Merges into the latest state, so two changes made before the next render do not undo each
  // other.
  const change = (fields: Partial<Form>) => setForm(before => ({ ...before, ...fields }));
  // Built once, so the frame receives the same attachment values on later renders. The record is
  // handed over as editingActivity for an edit alone.
  const [edited] = useState(() => ({
    ...attachedTo(topic),
    previewData: topic?.preview_data,
    linkEmbedUrl: topic?.link_embed_url,
    editingActivity: params.action === 'edit' ? topic : undefined,
  }));
  const leave = useLeaveScreen(navigation);
  const send = useSending({
    start: newTopicStart,
    exit: newTopicExit,
    result: newTopicResult,
    // Embedded entries of the sent record win, and those it lacks are filled from the topic that
    // was opened. For a new topic without one, spreading undefined adds nothing.
    onSent(sent) {
      onActionComplete?.({ ...sent, _embedded: { ...topic?._embedded, ...sent._embedded } });
      leave();
    },
  });
  const readText = useReadText();
  const { sendUnlessNewer } = useSendUnlessNewer();
  // The title is checked before the forum, and the first check that fails shows its alert and
  // sends nothing. The form stays as it was, so the member can complete it and submit again.
  const submit = (post: SubmitRecord) => {
    const content = fixNBSP(post.text);
    // A title of nothing but spaces counts as empty. Trimming serves this test alone; the title is
    // sent as typed.
    if (form.title.trim() === '')
      dialogs.alert(t('addTopic:emptyTitleModalTitle'), t('addTopic:cantBeEmpty'), [
        { text: t('newReply:emptyModalOk') },
      ]);
    else if (!form.forumId)
      dialogs.alert(t('addTopic:emptyForumTitle'), t('addTopic:addForums'), [
        { text: t('addTopic:emptyModalOk') },
      ]);
    else if (params.action === 'edit' && topic) {
      // The id and action are set aside from the comparison and put back below, because the
      // request needs them even though the member cannot change them here.
      const { id, action, ...fields } = form;
      const changes = changedFields(fields, formOf(params));
      // The earlier tags go along with the edit whether or not the tags were changed.
      const tagsBefore = formOf(params).topic_tags;
      const edit = { id, action, tagsBefore, ...changes };
      // The editor's own text is compared, not the content that went through fixNBSP; otherwise
      // that replacement alone could make an untouched body look edited. Undefined stands for an
      // unchanged body.
      const text = readText() === html ? undefined : content;
      // The request is built inside the callback because it needs the attachments handed to it,
      // which override those in the post. An unchanged body leaves the content key out altogether
      // instead of sending it as empty.
      sendUnlessNewer({ text, title: changes.title, attached: changedFiles(post, topic) }, attached => {
        const all = { ...edit, ...attachmentChanges({ ...post, ...attached }, topic) };
        send(newTopic(text === undefined ? all : { ...all, content: text }));
      });
    } else send(newTopic({ ...form, content, ...attachmentArgs(post) }));
  };
  // Forum and tags reach the page as undefined while they equal the starting values: a topic
  // opened in forum 12 passes nothing until it is moved, say to 15, and then passes "15". For an
  // edit, begunOn and titledOn carry the text and title it started from; a new topic has neither.
  // Kept text takes precedence over the record's body in the editor.
  return (
    <WritingFrame
      {...rights}
      {...edited}
      navigation={navigation}
      routeName="AddTopicScreen"
      textInputRef={textInputRef}
      title={t('addTopic:headerTitle')}
      submitLabel={t('addTopic:submit')}
      isSending={isSending}
      isSent={newTopicResult !== null}
      onSubmit={submit}
      top={
        <>
          <ForumPicker
            forumId={form.forumId}
            title={titleTrim(forum?.title.raw ?? forum?.title.rendered)}
            onPick={forumId => change({ forumId })}
          />
          <HelpBesideText />
        </>
      }
      wasLeft={left !== undefined}
      page={{
        place,
        begunOn: params.action === 'edit' ? html : undefined,
        title: form.title,
        titledOn: params.action === 'edit' ? formOf(params).title : undefined,
        forumId: form.forumId === formOf(params).forumId ? undefined : String(form.forumId),
        tags: form.topic_tags === formOf(params).topic_tags ? undefined : form.topic_tags,
        html: left?.text ?? html,
        placeholder: t('addTopic:description'),
        autoFocus: false,
        isTitled: form.title !== formOf(params).title,
        children: (
          <Field
            isPlain
            autoFocus
            autoCapitalize="sentences"
            returnKeyType="next"
            submitBehavior="submit"
            onSubmitEditing={() => void focusText(textInputRef.current)}
            defaultValue={form.title}
            onChangeText={title => change({ title })}
            placeholder={t('addTopic:topicLabel')}
            placeholderTextColor={colors.placeholderColor}
            style={[baseFontStyle(20), styles.title, { color: colors.textColor }]}
          />
        ),
      }}
      footer={{
        tags: form.topic_tags,
        setTags: tags => change({ topic_tags: tags }),
        subscribe: form.subscribe,
        setSubscribe: subscribe => change({ subscribe }),
        notifyLabel: t('addTopic:notify'),
        hidden: getExternalCodeSetup().addTopicScreenHooksApi,
        children: mayModerate ? (
          <TopicModeration type={form.topicType} status={form.topicStatus} onChange={change} />
        ) : null,
      }}
    />
  );
}

/** The right-hand corner belongs to the composer. Laid over the page, it leaves the tags and the switch below free. */
function HelpBesideText() {
  const { keyboardShown } = useKeyboard();
  const { bottom } = useSafeAreaInsets();
  // With an inset of 34 the button sits 44 from the bottom on iOS, and 10 elsewhere.
  const homeBar = device.os === 'ios' ? bottom : 0; // there the footer stands above it, over the page's end
  return keyboardShown ? null : <IntercomButton style={[styles.help, { bottom: homeBar + 10 }]} />;
}

/** Where a member begins a discussion, or changes one. */
export function AddTopicScreen({ navigation, route: { params = {} } }: Props) {
  // The selector builds a new object on each run, so shallowEqual is what keeps unrelated store
  // updates from rendering the screen again.
  const site = useAppSelector(({ auth, config }) => ({ auth, config }), shallowEqual);
  const { topic, action } = params;
  const dispatch = useAppDispatch();
  // Both the edit action and a topic are needed for the first branch. There the newest record
  // replaces the one from the route, so AddTopic derives the same place from it as draftOf does,
  // and the title is decoded by titleOf on both sides of the comparison. A refusal reported
  // through onGone is dispatched as a failed request for this topic's id.
  return (
    <RichTextProvider>
      {action === 'edit' && topic ? (
        <NewestFirst
          ask={api => askForTopic(api, site, topic.id)}
          onGone={refusal =>
            dispatch(errorToAction(refusal, message => topicRequestFailure(message, topic.id, true)))
          }
          draftOf={(newest, state) => ({
            draft: keptPosts.draftAt(state, placeOf(newest)),
            text: textToEdit(newest.content),
            title: titleOf(newest),
            attached: uploadedTo(newest),
          })}
          header={{
            title: t('addTopic:headerTitle'),
            cancelLabel: t('addTopic:cancel'),
            postLabel: t('addTopic:submit'),
            navigation,
          }}
        >
          {newest => (
            <AddTopic
              navigation={navigation}
              // Moderators may have moved it since the phone heard of it last.
              params={{ ...params, topic: newest, forum: newest._embedded?.forum?.[0] ?? params.forum }}
            />
          )}
        </NewestFirst>
      ) : (
        <AddTopic navigation={navigation} params={params} />
      )}
    </RichTextProvider>
  );
}

/**
 * Setting right to auto lets the left distance place the help button.
 */
const styles = StyleSheet.create({
  title: { minHeight: 44, marginBottom: 8 },
  help: { right: 'auto', left: 20 },
});
