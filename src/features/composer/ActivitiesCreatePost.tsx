/*
 * Puts together the full-page composer for new posts, edits and long replies. What was left unsent
 * and the opening parameters give the starting values; usePostDraft then holds the title, place,
 * privacy and schedule, while CreatePost holds the text and attachments. CreatePost calls
 * renderPage with its own state, and from both the header, the page and the guard for unsent work
 * are drawn. Submitting runs through usePostSubmit, and useFinished follows the request to its
 * end. On leaving, activityPostExit is dispatched.
 */
import { CommonActions } from '@react-navigation/native';
import { use, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import { t } from '@/config/languages/i18n';
import { ActivityCreatePostModalBgContext } from '@/kits/composer/backdrop';
import { useReadText } from '@/kits/composer/editor/richText';
import { CreatePost } from '@/kits/composer/frame/CreatePost';
import { useSendUnlessNewer } from '@/kits/composer/frame/NewestFirst';
import { useUploads } from '@/kits/composer/frame/useUploads';
import { KeyboardOptionsBar } from '@/kits/composer/pickers/KeyboardOptionsBar';
import { ActivityPrivacySelect, type Privacy } from '@/kits/composer/target/ActivityPrivacySelect';
import { GroupSelect } from '@/kits/composer/target/GroupSelect';
import { initialPrivacyOf } from '@/kits/composer/target/initialPrivacy';
import type { ComposerOptionsProps, ComposerPageProps, TextHandle } from '@/kits/composer/types';
import { getFeaturedImage } from '@/kits/composer/uploads/featuredImage';
import { activityPostExit } from '@/kits/posts/actions';
import { mayEditPrivacy } from '@/kits/posts/viewModel';
import type { ScreenNavigation } from '@/navigation/types';
import type { Audience } from '@/records/common';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings, isPlatformComponentEnabled } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { CardModalBG } from '@/ui/modals/CardModalBG';

import { ActivitiesCreatePostHeader } from './ActivitiesCreatePostHeader';
import { initialValues, placeholderOf, pollIdOf } from './edited';
import { type ComposerParams, isOnComment } from './params';
import { PostPage } from './PostPage';
import { PrivacyAndTopic } from './PrivacyAndTopic';
import { getPostRights, mayWaitThere } from './rights';
import { SchedulePost } from './schedule/SchedulePost';
import { placeOf, UnsentGuard, useLeftPost } from './UnsentGuard';
import { useFinished } from './useFinished';
import { useKeptFeaturedImage } from './useKeptFeaturedImage';
import { useLeftPoll } from './useLeftPoll';
import { type PostDraft, usePostDraft } from './usePostDraft';
import { usePostSubmit } from './usePostSubmit';

interface Props {
  params: ComposerParams;
  navigation: ScreenNavigation;
}

/** While the GIFs are open the page steps back. */
function GifBackdrop({ isOpen }: { isOpen: boolean }) {
  const { openCardModalBg, closeCardModalBg } = use(ActivityCreatePostModalBgContext);
  // Starts with the current value, so mounting calls neither function. The effect also runs when
  // the functions from the context change, and comparing with the last value keeps that from
  // opening or closing the backdrop again.
  const wasOpen = useRef(isOpen);
  useEffect(() => {
    if (wasOpen.current === isOpen) return;
    wasOpen.current = isOpen;
    if (isOpen) openCardModalBg?.();
    else closeCardModalBg?.();
  }, [isOpen, openCardModalBg, closeCardModalBg]);
  return null;
}

/**
 * Worked out once, on the first render, and kept from then on. Later changes to the store or the
 * parameters don't reach it, which matters because start.html is what the text is compared with to
 * tell whether it was changed. A privacy left from an unsent post is wrapped as if it were that of
 * an edited one, so that initialPrivacyOf reads it in place of the parameters.
 */
function useStart(params: ComposerParams, leftPrivacy: Audience | undefined) {
  const { getState } = useAppStore();
  const [start] = useState(() => {
    const state = getState();
    return {
      ...initialValues(params),
      privacy: initialPrivacyOf(state, leftPrivacy ? { editingActivity: { privacy: leftPrivacy } } : params),
      placeholder: placeholderOf(params, state.user.userObject?.id),
    };
  });
  return start;
}

interface OptionsProps {
  options: ComposerOptionsProps;
  params: ComposerParams;
  draft: PostDraft;
  privacy: Privacy;
  navigation: ScreenNavigation;
}

/**
 * The place can't be changed when editing one's own post or when the draft began in a group. For
 * another member's post it depends on the group alone.
 */
const isPlaceFixed = ({ editingActivity }: ComposerParams, { initialGroup }: PostDraft) =>
  Boolean(editingActivity?.isMine || initialGroup);

/** The buttons above the keyboard, and where the post goes. */
function PostOptions({ options, params, draft, privacy, navigation }: OptionsProps) {
  const { global, colors } = useTheme();
  const hasGroups = useAppSelector(state => isPlatformComponentEnabled(state)('groups'));
  // Editing a comment switches rich text and its toolbar off. The choice of place is left out for
  // anything on a comment, as isOnComment tells, which is a separate question.
  const { isEditComment = false, openSelectMedia } = params;
  return (
    <View style={styles.options}>
      <KeyboardOptionsBar
        {...options}
        t={t}
        global={global}
        colors={colors}
        navigation={navigation}
        hookApi="addActivityScreenApi"
        iconSpacing={0} // where the post goes should be in sight
        openSelectMedia={openSelectMedia}
        richTextEnabled={!isEditComment}
        isRichTextToolbarEnabled={!isEditComment}
        renderMoreOptions={() =>
          isOnComment(params) ? null : (
            <ActivityPrivacySelect
              isPrivacyDisabled
              isGroupDisabled
              hookApi="addActivityScreenApi"
              initialPostIn={draft.postIn}
              groupComponentEnabled={hasGroups}
              initialPrivacy={privacy}
              onGroupSelected={draft.setGroup}
              onSelectPostIn={draft.setPostIn}
              onSelectPrivacy={draft.setPrivacy}
              disableSelection={isPlaceFixed(params, draft)}
            />
          )
        }
      />
    </View>
  );
}

/** Where a member writes a post, edits one, or replies at length. */
export function ActivitiesCreatePost({ params, navigation }: Props) {
  const { isComment = false, isEditComment = false, editingActivity, profileUser } = params;
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  const { cardModalBgState } = use(ActivityCreatePostModalBgContext);
  const textInputRef = useRef<TextHandle>(null);
  // Has to come first: the privacy, draft, featured image, poll and text below all start from what
  // was left, where there is something.
  const left = useLeftPost(params);
  const start = useStart(params, left?.privacy);
  const written = usePostDraft(params, left);
  const { group, isInGroup } = written;
  const mayWait = useAppSelector(state => mayWaitThere(state, { params, isInGroup, group }));
  // A post that may not wait in the chosen place is treated as having no schedule, for the header
  // as well as for submitting. The time itself stays in written, so nothing is lost here by
  // switching to such a group: choosing a place that allows it again brings the time back.
  const draft = mayWait ? written : { ...written, schedule: null };
  const uploads = useUploads();
  const featuredImage = useKeptFeaturedImage(params, group?.id, left?.featuredImage);

  // Compared entry by entry, so a new object with the same rights doesn't cause another render.
  const rights = useAppSelector(state => getPostRights(state, { params, isInGroup, group }), shallowEqual);
  const { getState } = useAppStore();
  // The store's current poll as it was when the composer opened. pollIdOf gets it together with
  // the present state and can tell the two apart.
  const [prepared] = useState(() => getState().polls.currentPoll);
  const pollId = useAppSelector(state => pollIdOf(state, params, isInGroup, group, prepared));
  // The group's id counts only while the post goes into a group; a group still remembered from an
  // earlier choice is passed as undefined.
  const poll = useLeftPoll(left?.poll, pollId, isInGroup ? group?.id : undefined);
  const settings = useAppSelector(getPlatformSettings);
  const ownId = useAppSelector(state => state.user.userObject?.id);
  const isPost = !isOnComment(params);
  // Replies have no featured image, so undefined here keeps one in the store from making a reply
  // count as filled in below.
  const featured = useAppSelector(state => (isPost ? getFeaturedImage(state, group?.id) : undefined));
  // Without a profileUser, or on one's own profile, this is false. With an own id of 5 and a
  // profile of 8 it is true.
  const isForOther = Boolean(profileUser && profileUser.id !== ownId);
  const request = useFinished(params, navigation, isForOther, left?.wasOnItsWay);
  const { isSending, isDone, begin } = request;
  const { isChecking } = useSendUnlessNewer();
  // Busy covers the request itself and the check for newer posts before it. Submitting and the
  // header both use this value, so a second press during the check is held off as well.
  const isBusy = request.isBusy || isChecking;
  const readText = useReadText();
  const submit = usePostSubmit({
    params,
    draft,
    pollId,
    isBusy,
    begin,
    // A function, so that the text is read when it is asked for and not when this was rendered.
    // Typing needn't render this component for the answer to be right.
    isTextChanged: () => readText() !== start.html,
    leave: () => navigation.dispatch(CommonActions.goBack()),
  });
  // Text brought back from an unsent post counts as a change if it differs from the starting text.
  // With nothing left this is false, and CreatePost reports changes from then on through
  // setIsUpdated.
  const [isUpdated, setIsUpdated] = useState(left !== undefined && left.text !== start.html);
  // The effect does nothing on mounting; its cleanup does the work. As dispatch keeps its
  // identity, that happens once, when the composer goes away.
  useEffect(
    () => () => {
      dispatch(activityPostExit());
    },
    [dispatch],
  );

  const isTitleRequired = isPost && Boolean(settings[Settings.ENABLE_ACTIVITY_POST_TITLE]);
  // Tells whether something besides text is there to post: one photo is enough, as is a poll, a
  // GIF with an address or a featured image. Text isn't looked at here; the header is told about
  // it separately through isUpdated.
  const isFormValid = ({ fxMedia, fxVideos, fxFiles, gifParam }: ComposerPageProps) =>
    fxMedia.length + fxVideos.length + fxFiles.length > 0 ||
    Boolean(pollId || gifParam?.url || featured?.image);

  // Needs the composer's state, so it is handed to CreatePost and not drawn directly. Text that
  // was left wins over the starting text even when it is empty, since ?? passes over undefined and
  // null alone. For an edit the guard also gets the text it began on, as begunOn. The keyboard
  // isn't raised at once if the composer was opened to pick media.
  const renderPage = (composer: ComposerPageProps) => (
    <>
      <GifBackdrop isOpen={composer.showGifSelector} />
      <UnsentGuard
        params={params}
        composer={composer}
        lasting={{
          ...draft.lasting,
          poll,
          featuredImage,
          begunOn: editingActivity ? start.html : undefined,
        }}
        isUpdated={isUpdated}
        isRetitled={draft.isRetitled}
        isSending={isSending}
        isDone={isDone}
      />
      <ActivitiesCreatePostHeader
        isComment={isComment}
        isEditComment={isEditComment}
        editingActivity={editingActivity}
        isSchedulePost={draft.schedule !== null}
        navigation={navigation}
        handleSubmit={() => void composer.handleSubmit()}
        submitLoading={isBusy || composer.isPosting}
        isWaiting={composer.isWaiting || Boolean(featured?.loading || featured?.removing)}
        isUpdated={isUpdated}
        isFormValid={isFormValid(composer)}
        pollId={pollId}
        isPostTitleValid={!isTitleRequired || draft.title !== ''}
        headerRightOptions={() =>
          rights.maySchedule ? (
            <SchedulePost
              scheduleDateTime={draft.schedule}
              setScheduleDateTime={draft.setSchedule}
              selectedGroup={group}
            />
          ) : null
        }
      />
      <PostPage
        composer={composer}
        draft={draft}
        html={left?.text ?? start.html}
        placeholder={start.placeholder}
        autoFocus={!params.openSelectMedia}
        isSending={isSending || isChecking || composer.isPosting}
        isTitled={isPost}
        isTitleRequired={isTitleRequired}
        mayFeatureImage={rights.mayFeatureImage}
        renderProfileOptions={() =>
          isPost ? (
            <PrivacyAndTopic
              initialPrivacy={start.privacy}
              mayEditPrivacy={!editingActivity || mayEditPrivacy(editingActivity)}
              onSelectPrivacy={draft.setPrivacy}
              initialPostIn={draft.postIn}
              initialGroup={group}
              initialTopic={params.fx_topic}
              setTopicId={draft.setTopicId}
              showTopic={Boolean(settings[Settings.ENABLE_ACTIVITY_TOPICS])}
              showGroupTopic={Boolean(settings[Settings.ENABLE_GROUP_TOPICS])}
              textInputRef={textInputRef}
              setDisabledTopicError={draft.waiveTopic}
              groupSelect={
                <GroupSelect
                  group={group}
                  isFixed={draft.initialGroup !== null}
                  visible={draft.isChoosingGroup}
                  onHide={draft.endGroupChoice}
                  onGroupSelected={draft.setGroup}
                  disabled={isPlaceFixed(params, draft)}
                />
              }
            />
          ) : null
        }
      />
    </>
  );
  const { photosEnabled, videosEnabled, gifsEnabled, docsEnabled, pollEnabled } = rights;
  // Named props follow the two spreads, so they win where a name occurs twice. keptAt names the
  // place for what is written: it is dropped once sending is done, and for an edit already while
  // it is being sent, whereas a new post keeps it until then. groupInfo is null unless the post
  // really goes into the group.
  return (
    <View style={styles.backdrop}>
      <CardModalBG modalState={cardModalBgState} style={{ backgroundColor: colors.bodyFrontBg }}>
        <CreatePost
          {...uploads}
          {...start}
          {...{ photosEnabled, videosEnabled, gifsEnabled, docsEnabled, pollEnabled }}
          textInputRef={textInputRef}
          navigation={navigation}
          routeName="ActivitiesCreatePostScreen"
          isOnItsWay={isSending}
          keptAt={isDone || (editingActivity && isSending) ? undefined : `posts ${placeOf(params)}`}
          hookApi="addActivityScreenApi"
          mentionsEnabled
          previewComponent="activity"
          previewEnabled={Boolean(settings[Settings.ENABLE_ACTIVITY_LINK_PREVIEW])}
          isUpdated={isUpdated}
          setIsUpdated={setIsUpdated}
          editingActivity={editingActivity}
          groupInfo={isInGroup ? group : null}
          pollId={pollId}
          onSubmit={submit}
          renderPage={renderPage}
          renderKeybordOptions={options => (
            <PostOptions
              options={options}
              params={params}
              draft={draft}
              privacy={start.privacy}
              navigation={navigation}
            />
          )}
        />
      </CardModalBG>
    </View>
  );
}

/**
 * The black lies behind the card and shows wherever the card doesn't cover the screen. The options
 * row has a minimum height, so it takes up room even before its buttons are drawn.
 */
const styles = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: '#000' },
  options: { minHeight: 44 },
});
