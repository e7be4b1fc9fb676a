import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import type { ReplyRecord } from '@/api/records/forums';
import { formatDate } from '@/common/dates';
import { filterContentCss, fullContent } from '@/common/html';
import { stripHTMLTags } from '@/common/text';
import { getReferer } from '@/config/build/predicates';
import { t } from '@/config/languages/i18n';
import { DEVICE_WIDTH, GUTTER } from '@/config/theme/dimensions';
import { renderPreviewData } from '@/content/html/renderPreviewData';
import type { Linking } from '@/navigation/links/useLinking';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { getGamipressBadgesSettings } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { replyToViewModel } from '@/store/viewModels/forums';
import { getGamipressBadgeData } from '@/store/viewModels/gamipress';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import { GamipressBadges } from '../../members/gamipress/GamipressBadges';
import { Attachments } from './Attachments';
import { ForumHtml } from './ForumHtml';
import { replyMenu } from './menus';
import { getRepliesCache } from './repliesCache';
import { ReplyButton } from './ReplyButton';

export interface ReplyContext {
  canReply: boolean;
  isClosed: boolean; // for this member
  reply(to: ReplyRecord): void;
  edit(reply: ReplyRecord): void;
  regroup(kind: 'move' | 'split', reply: ReplyRecord): void;
  explainClosed(): void;
  navigation: ScreenNavigation;
  attemptDeepLink: Linking['attemptDeepLink'];
}

interface Props {
  id: number;
  isFirst: boolean;
  isPending: boolean; // the one for whose sake the screen was opened
  context: ReplyContext;
}

const longText = 300; // characters
const indents = [0, 0, 50, 130]; // points by depth; deeper ones stand below each other
const gap = 10;

/** One reply, set in by the depth of the conversation. */
export const ReplyItem = memo(function ReplyItem({ id, isFirst, isPending, context }: Props) {
  const { canReply, isClosed, navigation, attemptDeepLink } = context;
  const { global, colors } = useTheme();
  const record = useAppSelector(state => getRepliesCache(state).get(String(id)));
  const language = useAppSelector(state => state.config.language);
  const { forum: badges } = useAppSelector(getGamipressBadgesSettings);
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  if (!record) return null;

  const { depth = 1, action_states: states } = record;
  const { author, date, navigateToProfile } = replyToViewModel(record, { toUserBasedOnSettings });
  const isNested = depth > 1;
  const avatarSize = isNested ? 30 : 40;
  const indent = indents[Math.min(depth, 3)] ?? 0;
  const width = DEVICE_WIDTH - 2 * GUTTER - indent - avatarSize - gap;
  const preview = filterContentCss(fullContent(record.preview_data ?? ''));
  const avatar = { uri: author.avatarUrl };
  return (
    <View
      style={[
        styles.reply,
        { paddingStart: GUTTER + indent },
        (states?.spam || states?.trash) && global.itemSpam,
        isPending && [styles.pending, { borderStartColor: colors.highlightColor }],
      ]}
    >
      {isFirst || isNested ? null : <View style={[styles.line, { backgroundColor: colors.borderColor }]} />}
      <AppTouchableOpacity
        accessibilityLabel={author.fullname}
        onPress={() => void navigateToProfile()}
        hitSlop={4}
        style={styles.avatar}
      >
        <AppAvatar size={avatarSize} source={avatar} name={author.fullname} />
      </AppTouchableOpacity>
      <View style={styles.column}>
        <View style={styles.header}>
          <Text numberOfLines={1} style={[global.itemName, styles.name]}>
            {author.fullname}
          </Text>
          {author.reported ? null : (
            <Text style={[global.itemLightMeta, styles.date]}>{formatDate(language)(date)}</Text>
          )}
        </View>
        <GamipressBadges
          user={author}
          badges={getGamipressBadgeData(badges, record._embedded?.user[0])}
          navigation={navigation}
        />
        <ForumHtml
          html={filterContentCss(fullContent(record.content?.rendered ?? ''))}
          limit={longText}
          width={width}
          attemptDeepLink={attemptDeepLink}
        />
        <Attachments of={record} width={width} navigation={navigation} />
        {preview
          ? renderPreviewData(preview, false, width, getReferer(), attemptDeepLink, colors, global)
          : null}
        <View style={styles.footer}>
          {canReply && !author.reported ? (
            <ReplyButton
              name={author.fullname}
              topicCloseForUser={isClosed}
              openClosedDiscussionModal={context.explainClosed}
              reply={() => context.reply(record)}
            />
          ) : null}
          <View style={styles.more}>
            <ActionSheetButton
              accessibilityLabel={`${t('common:options')}, ${author.fullname}`}
              actionButtons={replyMenu(record, {
                edit: () => context.edit(record),
                move: () => context.regroup('move', record),
                split: () => context.regroup('split', record),
              })}
              object={record}
              color={colors.textIconColor}
              touchableStyle={styles.moreButton}
              headerProps={{
                avatarSource: avatar,
                title: stripHTMLTags(record.content?.raw ?? ''),
              }}
            />
          </View>
        </View>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  reply: { flexDirection: 'row', gap, paddingTop: 14, paddingEnd: GUTTER },
  pending: { borderStartWidth: 3 },
  line: { position: 'absolute', top: 0, start: GUTTER, end: GUTTER, height: StyleSheet.hairlineWidth },
  avatar: { alignSelf: 'flex-start' },
  column: { flex: 1, gap: 4 },
  header: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  name: { flexShrink: 1, fontWeight: '600' },
  date: { marginStart: 'auto', flexShrink: 0 },
  footer: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  more: { marginStart: 'auto', marginEnd: -12 },
  moreButton: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
