/*
 * Draws one reply with avatar, header, badges, content and a footer for answering and the menu.
 * ReplyItem gets an id and fetches the record from the replies cache; useReply makes a view model
 * and a menu of it, and Reply lays them out. A customer's parts can take the place of avatar,
 * header and content, and get the same view model. What the reader wants done goes back to the
 * screen through the functions in context.
 */
import { memo, useCallback, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { formatDate } from '@/common/dates';
import { filterContentCss } from '@/common/html';
import { stripHTMLTags } from '@/common/text';
import { getReferer } from '@/config/build/predicates';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { readingWidth, useWindow } from '@/config/theme/windowSize';
import { iframeRender } from '@/content/html/renderers/iframeRender';
import { aTagRenderer } from '@/content/html/renderers/links';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { formatTextForDisplay } from '@/kits/composer/tiles/postText';
import { Piece } from '@/kits/pieces';
import type { Linking } from '@/navigation/links/useLinking';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import type { ReplyRecord } from '@/records/forums';
import { useAppSelector } from '@/store/hooks';
import { getGamipressBadgesSettings } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { discussionReplyToViewModel } from '@/store/viewModels/forums';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';

import { replyMenu } from './menus';
import { getRepliesCache } from './repliesCache';
import { ReplyButton } from './ReplyButton';
import { avatarSizeOf, ReplyItemAvatar, ReplyItemContent, ReplyItemHeader } from './replyParts';
import { useForumMedia } from './useForumMedia';

/**
 * ReplyItem is memoised and compares this object by reference. A screen that makes a new one at
 * each render would draw all its replies again.
 */
export interface ReplyContext {
  canReply: boolean;
  /**
   * Fades the menu's button and makes the reply button explain instead of answer; neither is
   * hidden by it.
   */
  isClosed: boolean; // for this member
  reply(to: ReplyRecord): void;
  edit(reply: ReplyRecord): void;
  regroup(kind: 'move' | 'split', reply: ReplyRecord): void;
  explainClosed(): void;
  showMedia(of: ReplyRecord, index?: number): void;
  navigation: ScreenNavigation;
  attemptDeepLink: Linking['attemptDeepLink'];
}

interface Props {
  id: number;
  isFirst: boolean;
  isPending: boolean; // the one for whose sake the screen was opened
  context: ReplyContext;
}

/**
 * Serves both as the limit for the content part and in isLong, so that the space above attachments
 * fits a text that is cut.
 */
const longText = 300; // characters
/**
 * Depth 2 is set in by 50 and depth 3 by 130. Reply caps the index at 3, so depth 7 also gets 130.
 */
const indents = [0, 0, 50, 130]; // points by depth; deeper ones stand below each other
/**
 * Stands in the row's style and in the reckoning of the width, which must agree.
 */
const gap = 10;
/**
 * The border is there for every reply, transparent as a rule, and is taken off the padding.
 * Colouring it therefore doesn't shift the text.
 */
const mark = 2; // points at the edge, coloured for a reply that stands out
/**
 * Kept outside the component, so that the content part gets the same object at each render.
 */
const noDimensions = {};

/**
 * The raw length is tested first, which spares short texts the stripping. 400 characters of HTML
 * with 250 characters of text are not long.
 */
const isLong = (html: string) => html.length > longText && stripHTMLTags(html).length > longText;

/** The reply as its parts get it, and its menu, which a customer's part may open too. */
function useReply(record: ReplyRecord, isPending: boolean, context: ReplyContext) {
  const { navigation, canReply } = context;
  const { forum: badges } = useAppSelector(getGamipressBadgesSettings);
  // Turns true when a customer's part calls openActionSheet, and false again once the sheet shows.
  // Without the way back a second call would change nothing, and the sheet would stay shut.
  const [isMenuWanted, wantMenu] = useState(false);
  const openMenu = useCallback(() => wantMenu(true), []);
  // The menu's entries hand the whole record to the screen, not the view model.
  const menu = replyMenu(record, {
    edit: () => context.edit(record),
    move: () => context.regroup('move', record),
    split: () => context.regroup('split', record),
  });
  // Two hooks are called inside this object, so the call must not come to stand behind a condition
  // or an early return. openActionSheet is null when the menu has no entries, which spares a
  // customer's part from offering an empty one.
  const reply = discussionReplyToViewModel(record, {
    toUserBasedOnSettings: useToUserBasedOnSettings(navigation),
    shouldRetrieveGamipressBadges: badges,
    hasMedia: useForumMedia(),
    showMedia: context.showMedia,
    isPending,
    canReply,
    newReply: context.reply,
    openActionSheet: menu.length > 0 ? openMenu : null,
    openClosedModel: context.explainClosed,
  });
  return { reply, menu, isMenuWanted, menuOpened: () => wantMenu(false) };
}

function Reply({ record, isFirst, isPending, context }: Omit<Props, 'id'> & { record: ReplyRecord }) {
  const { isClosed, navigation, attemptDeepLink } = context;
  const { global, colors, tagsStyles } = useTheme();
  const pageWidth = useWindow(readingWidth);
  const language = useAppSelector(state => state.config.language);
  const token = useAppSelector(state => state.auth.token);
  const { reply, menu, isMenuWanted, menuOpened } = useReply(record, isPending, context);
  // For each part topicSingleApi comes first, then topicsApi, and the default only when neither
  // has one.
  const { topicSingleApi, topicsApi } = getExternalCodeSetup();

  const { depth, author, actionStates } = reply;
  // Depths 0 and 1 both count as the top level. Nested replies have an avatar size of their own
  // and no line above them.
  const isNested = depth > 1;
  const indent = indents[Math.min(depth, 3)] ?? 0;
  // What is left for the text, and it must follow the layout: the border and the padding at the
  // start make up GUTTER plus the indent, the end has another GUTTER, and avatar and gap stand
  // between. On a page of 390 at depth 2, that is 340 less both gutters, the avatar and 10. A
  // change to the row's style has to be made here too.
  const width = pageWidth - 2 * GUTTER - indent - avatarSizeOf(isNested) - gap;
  // Filtered first and formatted afterwards. The finished text also decides on the space above the
  // attachments, so a reply whose content comes out empty counts as one without text.
  const content = formatTextForDisplay(filterContentCss(reply.content));
  // 120 characters of text give 8. No text at all gives 16, and so do more than 300 characters,
  // where the text may be cut.
  const attachmentMarginTop = !content || isLong(content) ? 16 : 8;
  return (
    <View
      style={[
        styles.reply,
        { paddingStart: GUTTER - mark + indent },
        (actionStates.spam || actionStates.trash) && global.itemSpam,
        isPending && { borderStartColor: colors.highlightColor },
      ]}
    >
      {isFirst || isNested ? null : <View style={[styles.line, { backgroundColor: colors.borderColor }]} />}
      <HookComponent
        Custom={topicSingleApi.ReplyItemAvatar ?? topicsApi.ReplyItemAvatar}
        Default={ReplyItemAvatar}
        reply={reply}
        global={global}
        isNested={isNested}
      />
      <View style={styles.column}>
        <HookComponent
          Custom={topicSingleApi.ReplyItemHeader ?? topicsApi.ReplyItemHeader}
          Default={ReplyItemHeader}
          reply={reply}
          global={global}
          headerTitleStyle={styles.name}
          formatDateFunc={formatDate(language)}
        />
        <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.badges}>
          <Piece
            piece="GamipressBadges"
            user={author}
            badges={reply.gamipressBadges}
            navigation={navigation}
            containerStyle={styles.oneLine}
          />
        </ScrollView>
        <HookComponent
          Custom={topicSingleApi.ReplyItemContent ?? topicsApi.ReplyItemContent}
          Default={ReplyItemContent}
          reply={reply}
          content={content}
          preview={filterContentCss(reply.preview)}
          readMoreContentSize={longText}
          attachmentMarginTop={attachmentMarginTop}
          computedWidth={width}
          imagesInitialDimensions={noDimensions}
          referer={getReferer()}
          {...{ token, t, global, colors, tagsStyles, navigation, attemptDeepLink }}
          {...{ formatTextForDisplay, filterContentCss, aTagRenderer, iframeRender }}
        />
        <View style={styles.footer}>
          {reply.canReply && !author.reported ? (
            <ReplyButton
              name={author.fullname}
              topicCloseForUser={isClosed}
              openClosedDiscussionModal={reply.openClosedModel}
              reply={reply.newReply}
            />
          ) : null}
          <View style={[styles.more, isClosed && styles.faint]}>
            <ActionSheetButton
              accessibilityLabel={`${t('common:options')}, ${author.fullname}`}
              actionButtons={menu}
              object={record}
              shouldOpen={isMenuWanted}
              onActionSheetShow={menuOpened}
              color={colors.textIconColor}
              touchableStyle={styles.moreButton}
              headerProps={{
                avatarSource: { uri: author.avatarUrl },
                title: stripHTMLTags(record.content?.raw ?? ''),
              }}
            />
          </View>
        </View>
      </View>
    </View>
  );
}

/** One reply, set in by the depth of the conversation. */
export const ReplyItem = memo(function ReplyItem({ id, ...props }: Props) {
  // The cache is asked with the id as a string. An id without a record draws nothing, so a list
  // may still hold a reply that the cache doesn't have.
  const record = useAppSelector(state => getRepliesCache(state).get(String(id)));
  return record ? <Reply {...props} record={record} /> : null;
});

/**
 * Start and end are used instead of left and right, so indent, mark and line change sides with the
 * direction of writing. The line is placed absolutely and takes no height; its start is counted
 * from inside the border, hence GUTTER less the mark.
 */
const styles = StyleSheet.create({
  reply: {
    flexDirection: 'row',
    gap,
    paddingTop: 14,
    paddingEnd: GUTTER,
    borderStartWidth: mark,
    borderStartColor: 'transparent',
  },
  line: { position: 'absolute', top: 0, start: GUTTER - mark, end: GUTTER, height: StyleSheet.hairlineWidth },
  column: { flex: 1, gap: 4 },
  name: { fontWeight: '600' },
  badges: { flexGrow: 0 },
  oneLine: { flexWrap: 'nowrap' },
  footer: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  more: { marginStart: 'auto', marginEnd: -12 },
  faint: { opacity: 0.25 },
  moreButton: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
