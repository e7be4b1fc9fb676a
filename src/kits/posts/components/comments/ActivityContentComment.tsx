/*
 * Draws a single comment: picture, bubble with name, text and attachments, and below it the
 * buttons, date and reactions. Store settings, theme and window width are read through hooks,
 * while the comment and its place in the thread come as props. The comment measures its own height
 * and hands it, with the heights measured by its parent, to `ThreadLine`. Picture, header and
 * button row can each be replaced through the hook api, so their props are also what customers'
 * components receive.
 */
import { memo, useMemo, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { getReferer } from '@/config/build/predicates';
import { t } from '@/config/languages/i18n';
import { isTabletOrIPad, useWindow } from '@/config/theme/windowSize';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import { Piece } from '@/kits/pieces';
import { useLinking } from '@/navigation/links/useLinking';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { AppAvatar, type AvatarSource } from '@/ui/avatars/AppAvatar';
import { getProfileImageSource, usePictureSettings } from '@/ui/avatars/memberPictures';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { touchMargins } from '@/ui/buttons/touchMargins';
import { useImageCollectionModal } from '@/ui/modals/imageCollection';

import { Hint } from '../../reactions/Hint';
import { UsersReactions } from '../../reactions/UsersReactions';
import { ActivityHTML } from '../html/ActivityHTML';
import { ActivityContentFXMedia } from '../media/ActivityContentFXMedia';
import { ActivityCommenMoreButton } from './ActivityCommenMoreButton';
import { ActivityCommentButtons } from './ActivityCommentButtons';
import { isSameComment } from './isSameComment';
import { AVATAR_MARGIN, avatarSize, commentContentWidth } from './sizes';
import { ThreadLine } from './ThreadLine';
import type { CommentButtonsProps, CommentProps } from './types';

/**
 * The same word goes to the reaction item, the summary and the hint, so that all three refer to a
 * comment and not to a post with the same id.
 */
const component = 'activity_comment';

/** What the buttons and the summary below a comment show of its reactions. */
function useReactions({ item }: CommentProps): Omit<CommentButtonsProps, keyof CommentProps | 'openForm'> {
  const settings = useAppSelector(getPlatformSettings);
  const emotions = settings[Settings.REACTIONS_EMOTIONS];
  // The result stays the same object until the settings or one of the listed fields of the comment
  // change. A further field read from `item` in here has to join the dependencies, or the buttons
  // keep showing its old value.
  return useMemo(() => {
    const reactionEmotions = emotions ?? [];
    // Stays undefined when the member hasn't reacted or the id isn't among the configured
    // emotions; `reactions` below is then undefined too.
    const currentReaction = reactionEmotions.find(({ id }) => id === item.reactionId);
    return {
      isReactionsEnabled: settings[Settings.REACTIONS_MODE] === 'emotions',
      isCommentReactionEnabled: Boolean(settings[Settings.ENABLE_COMMENETS_REACTIONS]),
      reactionEmotions,
      currentReaction,
      initialReaction: reactionEmotions[0] ?? null,
      reactionButton: settings[Settings.REACTIONS_BUTTON],
      reactionItem: {
        id: item.id,
        component,
        reactions: currentReaction?.id,
        isFavorite: Boolean(item.isFavorite),
      },
    };
  }, [settings, emotions, item.id, item.reactionId, item.isFavorite]);
}

/**
 * A replacement for the picture gets these props too. `name` is there for it; the default picture
 * doesn't draw it.
 */
interface AvatarProps {
  userId: number | undefined;
  size: number;
  source: AvatarSource;
  handleAuthorClick(): void;
  name?: string;
}

/** The name beside it does the same. */
const ActivityCommentAvatar = ({ userId, size, source, handleAuthorClick }: AvatarProps) => (
  <AppTouchableOpacity aria-hidden tabIndex={-1} hitSlop={touchMargins(size)} onPress={handleAuthorClick}>
    <AppAvatar onlineStatusId={userId} size={size} source={source} />
  </AppTouchableOpacity>
);

/**
 * The default header uses the first three styles. The two for a role are passed along for a
 * customer's header that shows one.
 */
type HeaderStyles = Record<
  'textContainer' | 'textInnerContainer' | 'text' | 'userRole' | 'userRoleContainer',
  object
>;
interface HeaderProps {
  styles: HeaderStyles;
  item: CommentProps['item'];
  handleAuthorClick(): void;
}

/**
 * The prop is renamed to `look` because `styles` is already the style sheet of this module. The
 * name's touch target is its own element inside the wider container.
 */
const ActivityCommentHeader = ({ styles: look, item, handleAuthorClick }: HeaderProps) => (
  <View style={look.textContainer}>
    <AppTouchableOpacity onPress={handleAuthorClick} style={look.textInnerContainer}>
      <Text style={look.text}>{item.user.name}</Text>
    </AppTouchableOpacity>
  </View>
);

/** One comment with its bubble; the list that draws it adds the replies below. */
export const ActivityContentComment = memo(function ActivityContentComment(props: CommentProps) {
  // `isSameComment` decides whether new props lead to a render. A prop that it doesn't compare
  // would keep its old value here until something else causes one, so the two have to be changed
  // together. Changes that come through the hooks below render the comment regardless.
  const { item, depth, navigation, showWriteCommentOption, setReplyTo } = props;
  // A comment drawn outside a measured thread has no parent heights; with 0 for the parent
  // `ThreadLine` draws an empty view.
  const { parentheight = 0, parentItemsheight = 0, isLast = false } = props;
  const theme = useTheme();
  const { global, colors, tagsStyles, classesStyles, baseFontStyle } = theme;
  const user = useAppSelector(state => state.user.userObject);
  const pictureSettings = usePictureSettings();
  const { attemptDeepLink, onShouldStartLoadWithRequest } = useLinking(navigation);
  const imageCollection = useImageCollectionModal();
  const reactions = useReactions(props);
  // Set by the layout of the outer view, so the first render has 0 and a second one follows with
  // the real height. The thread line is positioned absolutely and can't change this height, which
  // keeps the measuring from going in circles.
  const [height, setHeight] = useState(0);
  const view = useRef<View>(null);
  // The width depends on the depth as well as on the window, since deeper comments are indented
  // further.
  const contentWidth = useWindow(window => commentContentWidth(depth, window));

  // With `showWriteCommentOption` the picture is that of the current user, while the name in the
  // header and the author's click still belong to the comment.
  const shownMember = showWriteCommentOption ? user : item.user;
  // The image collection is closed first, so that it doesn't stay open over what the author's
  // click leads to.
  const handleAuthorClick = () => {
    imageCollection.close();
    item.authorClick();
  };
  // Passes the comment together with its mounted view, so the receiver can find it on the screen.
  // The ref is read at the press, when the view exists, and not during render.
  const openForm = () => setReplyTo?.(item, view.current);
  // Later spreads win: the theme's font comes first, then the fixed weight or case, then the
  // colour. These are plain merged objects, so a customer's header can read or override single
  // values.
  const headerStyles: HeaderStyles = {
    textContainer: styles.header,
    textInnerContainer: styles.headerInner,
    text: { ...baseFontStyle(15), ...styles.name, color: colors.textColor },
    userRole: { ...baseFontStyle(12), ...styles.role, color: colors.linkColor },
    userRoleContainer: { ...styles.roleBox, backgroundColor: shadeColor(colors.linkColor, 0.2) },
  };
  const api = getHookApiByName('activitiesScreenApi');
  const size = avatarSize(depth);
  // Marks the comment that is being answered; its bubble gets the other ground colour.
  const isAnswered = props.replyingItemId === item.id;

  // Comments at depth 0 have nothing above them to be tied to and get no line. Each
  // `HookComponent` is given the customer's component, undefined if there is no api, next to the
  // default. For the buttons the order of props matters: `reactions` and `openForm` come after the
  // comment's own props and replace any of the same name.
  return (
    <View ref={view} onLayout={event => setHeight(event.nativeEvent.layout.height)}>
      {depth > 0 ? (
        <ThreadLine
          height={height}
          parentheight={parentheight}
          parentItemsheight={parentItemsheight}
          depth={depth}
          isLast={isLast}
          hasReplies={item.commentCount > 0}
        />
      ) : null}
      <View style={styles.row}>
        <View style={styles.avatar}>
          <HookComponent
            Custom={api?.ActivityCommentAvatar}
            Default={ActivityCommentAvatar}
            userId={shownMember?.id}
            size={size}
            source={getProfileImageSource(shownMember, pictureSettings)}
            handleAuthorClick={handleAuthorClick}
            name={shownMember?.name}
          />
        </View>
        <View style={global.commentDetailsContainer}>
          <View
            style={[styles.bubble, { backgroundColor: isAnswered ? colors.markedGround : colors.softGround }]}
          >
            <View style={styles.row}>
              <HookComponent
                Custom={api?.ActivityCommentHeaderComponent}
                Default={ActivityCommentHeader}
                t={t}
                styles={headerStyles}
                handleAuthorClick={handleAuthorClick}
                item={item}
              />
              <ActivityCommenMoreButton {...props} />
            </View>
            <Piece
              piece="GamipressBadges"
              user={item.user}
              badges={item.gamipressBadges}
              containerStyle={styles.badges}
              navigation={navigation}
            />
            <ActivityHTML
              itemContent={item.content}
              t={t}
              global={global}
              colors={colors}
              tagsStyles={tagsStyles}
              classesStyles={classesStyles}
              baseFontStyle={baseFontStyle}
              activityContentStyle={{ p: { marginBottom: 5, color: colors.textColor } }}
              computedWidth={contentWidth}
              referer={getReferer()}
              attemptDeepLink={attemptDeepLink}
              onShouldStartLoadWithRequest={onShouldStartLoadWithRequest}
            />
            <Attachments {...props} contentWidth={contentWidth} />
          </View>
          <View style={styles.buttons}>
            <HookComponent
              Custom={api?.ActivityCommentListButtons}
              Default={ActivityCommentButtons}
              {...props}
              {...reactions}
              openForm={openForm}
            />
            {item.can_comment ? <Text style={[global.activityDateComment, styles.dot]}>·</Text> : null}
            <Text style={global.activityDateComment}>
              {item.dateRecorded}
              {item.is_edited ? ` ${t('activities:edited')}` : ''}
            </Text>
            {reactions.isCommentReactionEnabled ? (
              <View style={styles.summary}>
                <UsersReactions
                  item={{ ...item, component }}
                  reaction={{
                    emotions: reactions.reactionEmotions,
                    isEmotional: reactions.isReactionsEnabled,
                  }}
                  hideReactionsLabel
                />
              </View>
            ) : null}
            {reactions.isReactionsEnabled ? (
              <Hint
                id={item.id}
                component={component}
                textStyle={[styles.hint, { fontSize: theme.calcFontSize(13) }]}
              />
            ) : null}
          </View>
        </View>
      </View>
    </View>
  );
}, isSameComment);

/**
 * Draws what hangs on a comment in a fixed order: GIF, documents, then other media. Each part
 * stands alone, so a comment may show several at once.
 */
function Attachments({
  item,
  navigation,
  contentWidth,
  onImagePressCallback,
}: CommentProps & { contentWidth: number }) {
  // `item.gif` has to be an object even for a comment without a GIF, or this line throws. A
  // missing `video_url` is what leaves the player out.
  const { video_url: video, preview_url: poster } = item.gif;
  return (
    <>
      {video ? (
        <Piece
          piece="GifVideoPlayer"
          url={video}
          poster={poster}
          width={contentWidth}
          containerStyle={styles.gif}
        />
      ) : null}
      {item.documents.length > 0 ? (
        <Piece piece="ActivityDocuments" documents={item.documents} navigation={navigation} />
      ) : null}
      <ActivityContentFXMedia
        isComment
        item={item}
        navigation={navigation}
        maxWidth={contentWidth - (isTabletOrIPad() ? 32 : 0)}
        onImagePressCallback={onImagePressCallback}
      />
    </>
  );
}

/**
 * The button row's margins of 3 and -3 cancel out: it moves down by 3 without making the comment
 * taller. `headerInner` aligns to the start so that the touch area ends with the name instead of
 * filling the header.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  avatar: { marginEnd: AVATAR_MARGIN },
  bubble: { borderRadius: 10, padding: 10 },
  badges: { marginBottom: 10 },
  gif: { marginBottom: 10 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', marginTop: 3, marginBottom: -3 },
  summary: { flexShrink: 1, maxWidth: 120, marginStart: 8 },
  hint: { textAlign: 'auto', fontWeight: '400' },
  dot: { marginStart: 3, marginEnd: 5 },
  header: { flex: 1 },
  headerInner: { alignSelf: 'flex-start' },
  name: { fontWeight: '600' },
  role: { textTransform: 'capitalize' },
  roleBox: { marginStart: 8, paddingVertical: 2, paddingHorizontal: 8, borderRadius: 10 },
});
