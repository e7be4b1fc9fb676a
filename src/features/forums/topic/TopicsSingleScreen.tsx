import { CommonActions, useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { ReplyRecord, TopicRecord } from '@/api/records/forums';
import { t } from '@/config/languages/i18n';
import { NAV_HEIGHT } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { bulkRecourcesByUrlRequest } from '@/navigation/links/siteLinkActions';
import { useLinking } from '@/navigation/links/useLinking';
import { navigateAction } from '@/navigation/navigateAction';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { isPlatformSettingEnabled } from '@/store/platformSettings';
import { getGamipressBadgesSettings } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { topicToViewModel } from '@/store/viewModels/forums';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { IntercomButton } from '@/ui/buttons/IntercomButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { AnimatedHeader } from '@/ui/header/AnimatedHeader';
import { AnimatedVirtualizedList } from '@/ui/lists/AnimatedVirtualizedList';
import { AppList } from '@/ui/lists/AppList';
import type { ListHandle } from '@/ui/lists/listHandle';
import { type AnimatedScroll, SCROLL_RANGE, withAnimatedhandler } from '@/ui/scroll';
import { useLatest } from '@/ui/sharedHooks/useLatest';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';

import { isUserAdmin } from '../../groups/rights';
import { navigateToAddTopic } from '../lists/topicActions';
import { getTopicsMap } from '../lists/topicCache';
import { ClosedSheet } from './ClosedSheet';
import { topicMenu } from './menus';
import { type ReplyContext, ReplyItem } from './ReplyItem';
import { singleTopicStarted, singleTopicStopped } from './singleTopicActions';
import { TopicHeader } from './TopicHeader';
import { usePendingReply } from './usePendingReply';
import { useReplies } from './useReplies';

type Id = number | string;

interface Props {
  navigation: ScreenNavigation & { goBack(): void; isFocused(): boolean; setParams(params: object): void };
  route: { params?: { topic?: TopicRecord; replyId?: Id; replyPageNumber?: Id } };
  topic?: TopicRecord; // of a screen that shows the discussion within itself
}

const pageSize = 15;
const isOfThis = (record: { id: Id } | null, id: Id) => String(record?.id) === String(id);

/** Tells the store which discussion is in front, and asks for the site's links in it. */
function useVisit(topic: TopicRecord) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const latest = useRef(topic);
  useEffect(() => {
    latest.current = topic;
  }, [topic]);
  useEffect(() => {
    if (!isFocused) return undefined;
    const { current } = latest;
    dispatch(singleTopicStarted(current));
    const text = current.content?.rendered ?? '';
    if (text) dispatch(bulkRecourcesByUrlRequest(text));
    return () => {
      dispatch(singleTopicStopped(current));
    };
  }, [dispatch, isFocused, topic.id]);
}

/** A discussion that was thrown away takes its own screen along, and no other. */
function useDeparture(navigation: Props['navigation'], id: number) {
  const isGone = useAppSelector(({ singleTopic }) => isOfThis(singleTopic.trashTopicResult, id));
  useEffect(() => {
    if (isGone) navigation.dispatch(CommonActions.goBack());
  }, [isGone, navigation]);
}

/** Opens the composer, and comes back to what was written there. */
function useReplyComposer(navigation: Props['navigation'], topic: TopicRecord) {
  const previewEnabled = useAppSelector(state =>
    Boolean(isPlatformSettingEnabled(state)(Settings.ENABLE_FORUM_LINK_PREVIEW)),
  );
  const latest = useLatest({ topic, previewEnabled });
  return useCallback(
    (answered?: { reply: ReplyRecord; edit?: boolean }) => {
      const onActionComplete = ({ id }: ReplyRecord) =>
        navigation.setParams({ replyId: id, replyPageNumber: undefined });
      const params = { ...latest.current, ...answered, onActionComplete };
      navigation.dispatch(navigateAction({ name: 'NewReplyScreen', params }));
    },
    [navigation, latest],
  );
}

const regroupScreens = {
  merge: 'MergeTopicScreen',
  move: 'MoveReplyScreen',
  split: 'SplitReplyScreen',
} as const;

/** Opens the moderators' screens, and goes on with the discussion that they leave behind. */
function useRegroupScreens(navigation: Props['navigation'], topic: TopicRecord) {
  const latest = useLatest(topic);
  return useCallback(
    (kind: 'merge' | 'move' | 'split', reply?: ReplyRecord) => {
      const onActionComplete = (changed: TopicRecord) =>
        navigation.setParams({ topic: changed, replyId: undefined, replyPageNumber: undefined });
      const params = { topic: latest.current, onActionComplete, reply, prefix: t(`topic:${kind}Prefix`) };
      navigation.dispatch(navigateAction({ name: regroupScreens[kind], params }));
    },
    [navigation, latest],
  );
}

function SingleTopic({ given, ...props }: Props & AnimatedScroll & { given: TopicRecord }) {
  const { navigation, route, adjustedScroll, onScroll } = props;
  const { replyId, replyPageNumber } = route.params ?? {};
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const insets = useSafeAreaInsets();
  const list = useRef<ListHandle>(null);
  const closedSheet = useRef<SheetHandle>(null);
  const record = useAppSelector(state => getTopicsMap(state).get(String(given.id))) ?? given;
  const isAdmin = useAppSelector(state => isUserAdmin(state.user.userObject));
  const { forum: badges } = useAppSelector(getGamipressBadgesSettings);
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  const { attemptDeepLink } = useLinking(navigation);
  const topic = topicToViewModel(record, { t, toUserBasedOnSettings, shouldRetrieveGamipressBadges: badges });
  useVisit(record);
  useDeparture(navigation, record.id);
  const replies = useReplies(record, { replyId, replyPageNumber });
  usePendingReply(list, {
    replyId,
    arrivedFor: replies.arrivedFor,
    ids: replies.ids,
    forget: () => navigation.setParams({ replyId: undefined, replyPageNumber: undefined }),
  });

  const isClosed = !isAdmin && Boolean(topic.is_closed);
  const write = useReplyComposer(navigation, record);
  const regroup = useRegroupScreens(navigation, record);
  const { canReply } = topic;
  const context = useMemo(
    (): ReplyContext => ({
      canReply,
      isClosed,
      reply: reply => write({ reply }),
      edit: reply => write({ reply, edit: true }),
      regroup,
      explainClosed: () => closedSheet.current?.open(),
      navigation,
      attemptDeepLink,
    }),
    [canReply, isClosed, write, regroup, navigation, attemptDeepLink],
  );

  const edit = () => {
    const follow = (changed: TopicRecord) => navigation.setParams({ topic: changed });
    dispatch(navigateToAddTopic(record.id, record.forum_id ?? 0, follow, 'edit'));
  };
  const header = (
    <TopicHeader
      record={record}
      topic={topic}
      isClosed={isClosed}
      reply={write}
      explainClosed={context.explainClosed}
      navigation={navigation}
      attemptDeepLink={attemptDeepLink}
    />
  );
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <AppList
        innerRef={list}
        ListComponent={AnimatedVirtualizedList}
        data={topic.canSeeReplies ? replies.ids : []}
        keyExtractor={String}
        global={global}
        ListHeaderComponent={header}
        initialNumToRender={pageSize}
        loaded={replies.isLoaded}
        loading={replies.isLoading}
        isLastPage={replies.isLastPage}
        refreshing={replies.isRefreshing}
        errorMessage={replies.error}
        onRetry={replies.refresh}
        onRefresh={replies.refresh}
        refreshColor={colors.textIconColor}
        progressViewOffset={NAV_HEIGHT}
        onEndReached={replies.loadMore}
        onEndReachedThreshold={0.7}
        onScroll={onScroll}
        scrollEventThrottle={16}
        onScrollToIndexFailed={({ index, averageItemLength }) => {
          list.current?.scrollToOffset({ offset: averageItemLength * index, animated: true });
          setTimeout(() => list.current?.scrollToIndex({ index, animated: true, viewPosition: 0.5 }), 100);
        }}
        contentContainerStyle={{
          paddingTop: NAV_HEIGHT,
          paddingBottom: correctBottomSafeArea(insets.bottom),
        }}
        emptyText={{
          title: t(topic.canSeeReplies ? 'empty:repliesTitle' : 'empty:repliesNoPermissionsTitle'),
          icon: { fontIconName: 'comment-slash', weight: 400 },
        }}
        renderItem={({ item, index }) => (
          <ReplyItem
            id={item}
            isFirst={index === 0}
            isPending={String(item) === String(replyId)}
            context={context}
          />
        )}
      />
      <AnimatedHeader
        y={adjustedScroll}
        height={NAV_HEIGHT + SCROLL_RANGE}
        scrollRange={SCROLL_RANGE}
        title={topic.title}
        colors={colors}
        navigation={navigation}
        renderHeaderRight={({ headerColor }) => (
          <AuthWrapper>
            <ActionSheetButton
              accessibilityLabel={`${t('common:options')}, ${topic.title}`}
              actionButtons={topicMenu(record, edit, () => regroup('merge'))}
              object={record}
              color={headerColor}
              touchableStyle={styles.more}
              headerProps={{ avatarSource: { uri: topic.author.avatar }, title: topic.title }}
            />
          </AuthWrapper>
        )}
      />
      <ClosedSheet ref={closedSheet} />
      <IntercomButton />
    </View>
  );
}

function TopicScreen(props: Props & AnimatedScroll) {
  const given = props.topic ?? props.route.params?.topic;
  const { navigation } = props;
  const isMissing = given === undefined;
  useEffect(() => {
    if (isMissing) navigation.goBack();
  }, [isMissing, navigation]);
  return given ? <SingleTopic {...props} given={given} /> : null;
}

const ScrolledTopic = withAnimatedhandler()<Props>(TopicScreen);

/** One discussion with its replies. */
export const TopicsSingleScreen = (props: Props) => <ScrolledTopic {...props} />;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  more: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
