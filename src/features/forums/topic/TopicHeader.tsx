/*
 * Draws the top of a discussion from two shapes of the same topic: the raw record, which supplies
 * native blocks and the input for the action buttons, and the view model, which supplies nearly
 * everything else. The title, content, author row, reply button and counts go through
 * HookComponent, which is given a registered custom component beside the app's default. The
 * defaults for four of them are the small components here, so the props handed over must suit
 * both. Attachments and tags are drawn directly, without such a choice.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { formatDate } from '@/common/dates';
import { filterContentCss } from '@/common/html';
import { getReferer } from '@/config/build/predicates';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { dotted } from '@/config/theme/rtl';
import { readingWidth, useWindow } from '@/config/theme/windowSize';
import { renderPreviewData } from '@/content/html/renderPreviewData';
import { ClosedLabel } from '@/frame/ClosedLabel';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { BlocksList } from '@/kits/blocks/BlocksList';
import type { Linking } from '@/navigation/links/useLinking';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { ownSide } from '@/platform/texts';
import type { TopicRecord } from '@/records/forums';
import { useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { type IdentifiedBlock, transformBlocks } from '@/store/viewModels/blocks';
import type { TopicViewModel } from '@/store/viewModels/forums';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import { topicActionButtons } from '../lists/itemActions';
import { Attachments } from './Attachments';
import { ForumHtml } from './ForumHtml';
import { ItemHeader } from './ItemHeader';
import { ReplyButton } from './ReplyButton';

/**
 * Both record and topic describe one discussion and must be of the same id: the block cache name
 * and the action buttons come from record, the visible text from topic.
 */
interface Props {
  record: TopicRecord;
  topic: TopicViewModel;
  isClosed: boolean; // for this member
  explainClosed(): void;
  navigation: ScreenNavigation;
  attemptDeepLink: Linking['attemptDeepLink'];
}

/**
 * Limits only the HTML branch of the content; native blocks are drawn without it.
 */
const longText = 400; // characters

/**
 * These names are also what a custom reply button receives, and all but topic are spread into
 * ReplyButton, so a rename has to be made in all those places.
 */
interface TopicReplyProps {
  topic: TopicViewModel;
  topicCloseForUser: boolean;
  openClosedDiscussionModal(): void;
}

/**
 * Takes its styles from the theme hook rather than from the props spread around it, so it needs no
 * more than the topic to be drawn.
 */
function TopicTitle({ topic }: { topic: TopicViewModel }) {
  const { global } = useTheme();
  return (
    <Text role="heading" style={[global.topicSingleTitle, ownSide]}>
      {topic.title}
    </Text>
  );
}

/**
 * newReply is looked up at the press, not at render, and the optional call makes the press do
 * nothing when the model has no such function.
 */
function TopicReplyButton({ topic, ...closed }: TopicReplyProps) {
  return <ReplyButton {...closed} reply={() => topic.newReply?.()} />;
}

/**
 * The automatic start margin in styles.counts pushes the counts to the far end of the footer,
 * whether or not a reply button stands before them.
 */
const TopicMetadata = ({ topic, global }: { topic: TopicViewModel; global: GlobalStyles }) => (
  <Text style={[global.itemMeta, styles.counts]}>{dotted([topic.voiceCount, topic.replyCount])}</Text>
);

/**
 * contentNative must be an array, even if empty, because its length decides which renderer is
 * used.
 */
interface ContentProps {
  content: string;
  preview: string;
  contentNative: readonly IdentifiedBlock[];
  computedWidth: number;
  navigation: ScreenNavigation;
  attemptDeepLink: Linking['attemptDeepLink'];
}

/**
 * Native blocks win over HTML: with one block or more, content is not drawn at all, and with none
 * ForumHtml draws it. The preview follows in either case, unless its string is empty.
 */
function TopicContent({ content, preview, contentNative, computedWidth, ...links }: ContentProps) {
  const { global, colors } = useTheme();
  // The two go to different renderers: navigation serves the block list, attemptDeepLink serves
  // the HTML and the preview.
  const { navigation, attemptDeepLink } = links;
  return (
    <>
      {contentNative.length > 0 ? (
        <BlocksList
          blocks={contentNative}
          width={computedWidth}
          scrollEnabled={false}
          isContent
          navigation={navigation}
          isNavActive={(navigation as { isActive?: unknown }).isActive}
        />
      ) : (
        <ForumHtml html={content} limit={longText} width={computedWidth} attemptDeepLink={attemptDeepLink} />
      )}
      {preview
        ? renderPreviewData(preview, false, computedWidth, getReferer(), attemptDeepLink, colors, global)
        : null}
    </>
  );
}

/**
 * Splits at a comma with at most one space after it, so "knots, ropes,sails" gives "knots",
 * "ropes" and "sails". Each tag is also its React key, so the tags of one topic need to differ.
 * The caller leaves this component out when there is no tag text, as splitting an empty string
 * would still give one empty tag.
 */
function Tags({ tags, navigation }: { tags: string; navigation: ScreenNavigation }) {
  const { global } = useTheme();
  // The tag is part of the route key, so "knots" and "ropes" ask for screens with different keys,
  // TopicsTagScreen-knots and TopicsTagScreen-ropes.
  const open = (tagsParam: string) =>
    navigation.dispatch(
      navigateAction({ name: 'TopicsTagScreen', params: { tagsParam }, key: `TopicsTagScreen-${tagsParam}` }),
    );
  return (
    <View style={styles.tags}>
      {tags.split(/, ?/).map(tag => (
        <AppTouchableOpacity
          key={tag}
          accessibilityLabel={`${t('addTopic:tags')}, ${tag}`}
          hitSlop={{ top: 10, bottom: 10 }}
          onPress={() => open(tag)}
          style={global.topicTag}
        >
          <Text style={global.topicTagText}>{tag}</Text>
        </AppTouchableOpacity>
      ))}
    </View>
  );
}

/** What the discussion is about, above its replies. */
export function TopicHeader(props: Props) {
  // isClosed and topic.is_closed are not the same. The closed label follows topic.is_closed and
  // appears for everyone, while isClosed only tells the reply button whether this member is shut
  // out. For an administrator in a closed topic the label shows, yet isClosed is false.
  const { record, topic, isClosed, explainClosed, navigation } = props;
  const { global, colors, tagsStyles, classesStyles, baseFontStyle } = useTheme();
  // Takes off the gutter on both sides, matching paddingHorizontal in styles.block; change one and
  // the content no longer fits its box.
  const width = useWindow(readingWidth) - 2 * GUTTER;
  const config = useAppSelector(state => state.config);
  const settings = useAppSelector(getPlatformSettings);
  // Read anew at each render, so a component registered later is picked up the next time the
  // header renders.
  const { topicSingleApi: api, topicsApi } = getExternalCodeSetup();
  const { id, content_native: blocks } = record;
  // The fallback to an empty array sits inside the memo on purpose of identity: outside it, a
  // record without blocks would give a new array, and so a new dependency, at each render. The id
  // is in the name given to the blocks, hence also a dependency.
  const contentNative = useMemo(() => transformBlocks(`topics-single-${id}`, blocks ?? []), [id, blocks]);
  // TopicContent does not read this style, nor the tag, class and font props passed with it; they
  // reach only a component that takes the place of the default.
  const contentStyle = { a: { color: colors.linkColor, textDecorationLine: 'none' as const } };
  // Shared by the title, content, reply button and counts. The author row gets its own set
  // instead, with the topic under the name item.
  const around = { topic, global, colors, t };
  return (
    <View style={[global.bottomBorder, styles.block, topic.actionStates.spam && global.itemSpam]}>
      {topic.is_closed ? (
        <ClosedLabel t={t} colors={colors} global={global} containerStyle={styles.closed} />
      ) : null}
      <HookComponent Custom={api.TopicTitleComponent} Default={TopicTitle} {...around} />
      <HookComponent
        Custom={api.TopicContentComponent}
        Default={TopicContent}
        {...around}
        content={filterContentCss(topic.content)}
        preview={filterContentCss(topic.preview)}
        contentNative={contentNative}
        computedWidth={width}
        navigation={navigation}
        attemptDeepLink={props.attemptDeepLink}
        tagsStyles={tagsStyles}
        classesStyles={classesStyles}
        contentStyle={contentStyle}
        baseFontStyle={baseFontStyle}
        config={config}
        fonts={config.styles.fonts}
      />
      <Attachments of={topic} width={width} navigation={navigation} />
      {topic.topicTags ? <Tags tags={topic.topicTags} navigation={navigation} /> : null}
      <HookComponent
        Custom={api.TopicItemHeader ?? topicsApi.TopicItemHeader}
        Default={ItemHeader}
        item={topic}
        textColor={colors.textColor}
        linkColor={colors.linkColor}
        global={global}
        formatDateFunc={formatDate(config.language)}
        light={false}
        alignItems="flex-start"
        avatarSize={38}
        actionButtons={topicActionButtons({ topic: record, settings })}
        titleStyle={styles.name}
      />
      <View style={styles.footer}>
        {topic.canReply ? (
          <HookComponent
            Custom={api.TopicReplyButton}
            Default={TopicReplyButton}
            {...around}
            topicCloseForUser={isClosed}
            openClosedDiscussionModal={explainClosed}
          />
        ) : null}
        <HookComponent Custom={api.TopicMetadataComponent} Default={TopicMetadata} {...around} />
      </View>
    </View>
  );
}

/**
 * The footer keeps its minimum height of 44 when the member may not reply and only the counts are
 * left in it.
 */
const styles = StyleSheet.create({
  block: { paddingHorizontal: GUTTER, paddingTop: 16, gap: 10 },
  closed: { justifyContent: 'flex-start', marginTop: 0 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  name: { fontWeight: '600' },
  footer: { flexDirection: 'row', alignItems: 'center', minHeight: 44, marginBottom: 6 },
  counts: { marginStart: 'auto' },
});
