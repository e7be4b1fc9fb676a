/*
 * Draws a post from its header down to its buttons, with articles and discussions set in a
 * bordered box. Picture, text and link preview of an article form one link to its address, while
 * the buttons of a discussion call the handlers that the caller passes in. Body and Attachments
 * each look up a customer's component by hook and name the app's own one as the default. Widths
 * are worked out here from the depth of the post and the window, and handed down to the preview
 * and the attachments.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { decodeHtmlEntities } from '@/common/text';
import { getReferer } from '@/config/build/predicates';
import { t } from '@/config/languages/i18n';
import { useWindow } from '@/config/theme/windowSize';
import { renderPreviewData } from '@/content/html/renderPreviewData';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import { Piece } from '@/kits/pieces';
import { ownSide } from '@/platform/texts';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { AutoSizeImage } from '@/ui/images/AutoSizeImage';

import { getButtonLabel } from '../../viewModel';
import { ActivityHeaderComponent } from '../header/ActivityHeaderComponent';
import { ActivityHTML } from '../html/ActivityHTML';
import { ActivityContentFXMedia } from '../media/ActivityContentFXMedia';
import { ConditionalComponent } from './ConditionalComponent';
import { itemWidths } from './itemWidth';
import { ActivityDiscussionButton, ActivityViewPostButton } from './smallButtons';
import type { ActivityItemProps } from './types';
import type { ItemHandlers } from './useItemHandlers';
import { useItemText } from './useItemText';

/**
 * The handlers are made by the caller, so that this content and the rest of the card act through
 * the same set. Without renderActivityOptions the header is given nothing to draw for options.
 */
export interface ActivityContentProps extends ActivityItemProps {
  handlers: ItemHandlers;
  renderActivityOptions?(): ReactNode;
}

/** Header and content of a post. */
export const ActivityContent = memo(function ActivityContent(props: ActivityContentProps) {
  const { item, navigation, attemptDeepLink, handlers, depth = 0 } = props;
  const { isBlogPost, isDiscussionActivity: isDiscussion, postTitle } = item;
  const { global, colors, calcFontSize } = useTheme();
  // The preview takes the content width, the attachments the inner one, which leaves room for the
  // insets of a discussion box. On a phone a content width of 340 gives 340 inside an ordinary
  // post and 340 - 32 = 308 inside a discussion.
  const width = useWindow(window => itemWidths(depth, isDiscussion, window).content);
  const innerWidth = useWindow(window => itemWidths(depth, isDiscussion, window).inner);
  // The deep link function is called in two steps: the first call returns the function that takes
  // the address. Both the link around an article and its button use this one handler.
  const openLink = () => void attemptDeepLink(false)(null, item.link ?? '');

  // An article with a featured picture gets no button of its own, since picture, text and preview
  // are a link already; without the picture the button is added. Attachments are left out for
  // articles only. The discussion buttons need both the discussion flag and a topic object, as
  // their handlers return at once without a topic.
  return (
    <>
      <ActivityHeaderComponent
        item={item}
        showAvatar
        activitiesFilter={props.activitiesFilter}
        isGroupScreen={props.isGroupScreen}
        hidePrivacy={props.hidePrivacy}
        attemptDeepLink={attemptDeepLink}
        onChangePrivacy={handlers.onChangePrivacy}
        onGroupTopicSelect={handlers.onGroupTopicSelect}
        renderActivityOptions={props.renderActivityOptions}
      />
      <Piece
        piece="GamipressBadges"
        user={item.user}
        badges={item.gamipressBadges}
        navigation={navigation}
        containerStyle={styles.badges}
      />
      <Box isDrawn={isBlogPost || isDiscussion}>
        {postTitle ? (
          <Text role="heading" style={[global.boldText, styles.title, { fontSize: calcFontSize(20) }]}>
            {decodeHtmlEntities(postTitle)}
          </Text>
        ) : null}
        <ConditionalComponent
          condition={isBlogPost}
          renderCondition={({ children }) => (
            <AppTouchableOpacity role="link" onPress={openLink}>
              {children}
            </AppTouchableOpacity>
          )}
          renderDefault={({ children }) => children}
        >
          {isBlogPost && item.featureMedia ? (
            <AutoSizeImage
              url={item.featureMedia}
              style={styles.featured}
              wrapperStyle={styles.featuredBox}
            />
          ) : null}
          <Body {...props} />
          {item.preview
            ? renderPreviewData(
                item.preview,
                isDiscussion,
                width,
                getReferer(),
                attemptDeepLink,
                colors,
                global,
              )
            : null}
        </ConditionalComponent>
        {isBlogPost ? null : <Attachments {...props} width={innerWidth} />}
        <AuthWrapper>
          {isDiscussion && item.topicObject ? (
            <View style={[styles.discussion, { borderTopColor: colors.borderColor }]}>
              <ActivityDiscussionButton
                joinDiscussion
                size="small"
                buttonText={t('activities:joinDiscussion')}
                pressHandler={handlers.onJoinDiscussion}
                containerStyle={styles.half}
              />
              {item.canQuickReply ? (
                <ActivityDiscussionButton
                  size="small"
                  buttonText={t('activities:quickReply')}
                  pressHandler={handlers.onQuickReply}
                  containerStyle={styles.half}
                />
              ) : null}
            </View>
          ) : null}
          {isBlogPost && !item.featureMedia ? (
            <View style={styles.viewPost}>
              <ActivityViewPostButton
                size="small"
                buttonText={getButtonLabel(item.type, t)}
                pressHandler={openLink}
              />
            </View>
          ) : null}
          {item.pollId ? (
            <Piece piece="Polls" pollId={item.pollId} activityId={item.id} navigation={navigation} />
          ) : null}
        </AuthWrapper>
      </Box>
    </>
  );
});

/** Around what is told from elsewhere: articles and discussions. */
function Box({ isDrawn, children }: { isDrawn: boolean; children?: ReactNode }) {
  // The theme is read before the early return because hooks must run in the same order on each
  // render, even if isDrawn changes in between.
  const { colors } = useTheme();
  // Without a box the children stand directly in the parent, with no view around them. A post that
  // switches between the two therefore mounts its children anew and loses their state.
  if (!isDrawn) return children;
  return (
    <View style={[styles.box, { borderColor: colors.borderColor, backgroundColor: colors.bodyBg }]}>
      {children}
    </View>
  );
}

/** The text, with room around it where it stands in a box. */
function Body(props: ActivityContentProps) {
  // An article's text is wrapped in a div whose class temperActivity looks for on the parent of an
  // element. Its direct children get their colour and size that way, so the class name has to stay
  // the same in both places.
  const { isBlogPost, content } = props.item;
  // The same set of props goes to the app's component and to a customer's, so a key renamed in
  // useItemText changes what customer code receives. The two props written after the spread win
  // over keys of the same name.
  const text = useItemText(props);
  return (
    <HookComponent
      Custom={getHookApiByName('activitiesScreenApi')?.ActivityHTML}
      Default={ActivityHTML}
      {...text}
      itemContent={isBlogPost ? `<div class="fx-content-wrp">${content}</div>` : content}
      imagesInitialDimensions={noDimensions}
    />
  );
}

/**
 * Draws the GIF, then the documents, then the pictures or videos. The media component is rendered
 * even when there is nothing to show, as the app's own one returns null for an empty list by
 * itself.
 */
function Attachments({ item, navigation, width }: ActivityContentProps & { width: number }) {
  const { global, colors } = useTheme();
  // The gif field is taken apart without a check, so it must be an object even for a post that has
  // no GIF; a missing video address then leaves the player out.
  const { video_url: video, preview_url: poster } = item.gif;
  return (
    <>
      {video ? <Piece piece="GifVideoPlayer" url={video} poster={poster} width={width} /> : null}
      {item.documents.length > 0 ? (
        <Piece piece="ActivityDocuments" documents={item.documents} navigation={navigation} />
      ) : null}
      <HookComponent
        Custom={getHookApiByName('activitiesScreenApi')?.ActivityContentMedia}
        Default={ActivityContentFXMedia}
        item={item}
        maxWidth={width}
        containerStyle={item.isDiscussionActivity ? styles.mediaInBox : undefined}
        t={t}
        navigation={navigation}
        colors={colors}
        global={global}
      />
    </>
  );
}

/**
 * One shared object keeps this prop identical between renders. A literal in the markup would be a
 * new value each time and would defeat a comparison by identity.
 */
const noDimensions = {};

/**
 * The box clips its content so that pictures follow its rounded corners. Both discussion buttons
 * have flex 1: they share the row evenly, and the first fills it alone when quick replies aren't
 * offered.
 */
const styles = StyleSheet.create({
  badges: { marginBottom: 10 },
  box: { borderRadius: 6, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  title: { marginBottom: 8, ...ownSide },
  featured: { borderRadius: 0 },
  featuredBox: { marginVertical: 0, backgroundColor: 'black' },
  mediaInBox: { margin: 16 },
  discussion: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth },
  half: { flex: 1 },
  viewPost: { flexDirection: 'row', paddingHorizontal: 11, paddingBottom: 8 },
});
