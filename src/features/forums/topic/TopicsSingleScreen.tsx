/*
 * Shows one discussion as a virtualized list: the topic is the list's header and the reply ids are
 * its rows. TopicScreen finds the record to start from, and SingleTopic then follows the cached
 * copy and joins the hooks for composing, loading and visiting. The route's replyId and
 * replyPageNumber are shared state: they steer which replies load, which row counts as pending and
 * where the list scrolls, until they are cleared. Rows and header open one ClosedSheet through the
 * same callback. Once the discussion is gone, a notice takes the place of the list and the options
 * menu disappears.
 */
import { useEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { type Id, isSameId } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER, NAV_HEIGHT } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useReadingColumn } from '@/config/theme/windowSize';
import { TrackPlayerControllerMini } from '@/content/audio/TrackPlayerControllerMini';
import { isUserAdmin } from '@/kits/groups/rights';
import { useLinking } from '@/navigation/links/useLinking';
import type { ParamsIn } from '@/navigation/routes';
import type { TopicRecord } from '@/records/forums';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { AppButton } from '@/ui/buttons/AppButton';
import { IntercomButton } from '@/ui/buttons/IntercomButton';
import { roomForIntercom } from '@/ui/buttons/intercomRoom';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { AnimatedHeader } from '@/ui/header/AnimatedHeader';
import { AnimatedVirtualizedList } from '@/ui/lists/AnimatedVirtualizedList';
import { AppList } from '@/ui/lists/AppList';
import type { ListHandle } from '@/ui/lists/listHandle';
import { GoneNotice } from '@/ui/loaders/GoneNotice';
import { type AnimatedScroll, SCROLL_RANGE, withAnimatedhandler } from '@/ui/scroll';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';

import { navigateToAddTopic } from '../lists/topicActions';
import { getTopicsMap } from '../lists/topicCache';
import { ClosedSheet } from './ClosedSheet';
import { topicMenu } from './menus';
import { type ReplyContext, ReplyItem } from './ReplyItem';
import { TopicHeader } from './TopicHeader';
import {
  type TopicNavigation,
  useDeparture,
  useRegroupScreens,
  useReplyComposer,
  useTopicModel,
  useVisit,
} from './topicHooks';
import { usePendingReply } from './usePendingReply';
import { useReplies } from './useReplies';

/**
 * A topic given as a prop wins over the one in the route's params.
 */
interface Props {
  navigation: TopicNavigation;
  route: { params?: { topic?: TopicRecord; replyId?: Id; replyPageNumber?: Id } };
  topic?: TopicRecord; // of a screen that shows the discussion within itself
}

/**
 * Merges this screen into the shared route table by declaration merging, so its params are typed
 * from Props wherever RouteParams is used.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    TopicsSingleScreen: ParamsIn<Props>;
  }
}

/**
 * Used as the number of rows drawn in the first render.
 */
const pageSize = 15;

/**
 * Kept apart from TopicScreen so that its hooks can count on a record being there; hooks may not
 * be skipped, so the check for a missing one has to happen a level above.
 */
function SingleTopic({ given, ...props }: Props & AnimatedScroll & { given: TopicRecord }) {
  const { navigation, route, adjustedScroll, onScroll } = props;
  const { replyId, replyPageNumber } = route.params ?? {};
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const insets = useSafeAreaInsets();
  const list = useRef<ListHandle>(null);
  const closedSheet = useRef<SheetHandle>(null);
  // The given record is a snapshot from the moment of navigation. The cached one replaces it as
  // soon as there is one, so changes in the store show here. The map's keys are strings: id 800001
  // is found under "800001".
  const record = useAppSelector(state => getTopicsMap(state).get(String(given.id))) ?? given;
  const isAdmin = useAppSelector(state => isUserAdmin(state.user.userObject));
  const { attemptDeepLink } = useLinking(navigation);
  // Has to come before useTopicModel, which takes write as the way to compose a reply to the
  // topic.
  const write = useReplyComposer(navigation, record);
  const { topic, showMedia } = useTopicModel(navigation, record, write);
  useVisit(record);
  useDeparture(navigation, record.id);
  const replies = useReplies(record, { replyId, replyPageNumber });
  // setParams merges, so setting both to undefined drops the target reply but leaves the topic
  // param in place.
  const forget = () => navigation.setParams({ replyId: undefined, replyPageNumber: undefined });
  // Receives the same replyId that useReplies was given, along with the ids loaded so far, so the
  // target and the list it is sought in belong together.
  usePendingReply(list, { replyId, hasArrived: replies.hasArrived, ids: replies.ids, forget });

  // Both conditions are needed: the store names this id as gone, and the cache no longer holds it.
  // If the record comes back into the cache, the list returns even though goneId still matches.
  const isGone = useAppSelector(
    ({ singleTopic, topicCache: cache }) =>
      isSameId(singleTopic.goneId, given.id) && !cache.byId.has(String(given.id)),
  );
  // Administrators are exempt, so a closed topic does not count as closed for them in the header
  // or in the rows.
  const isClosed = !isAdmin && Boolean(topic.is_closed);
  const regroup = useRegroupScreens(navigation, record);
  const { canReply } = topic;
  const readingColumn = useReadingColumn();
  // A link's record may not say; then the site decides by what it sends.
  const maySeeReplies = topic.canSeeReplies || !record.current_user_permissions;
  // One object for all rows, kept the same between renders until a listed value changes. A
  // callback that uses anything new must have it added to the dependencies, or rows will go on
  // calling with old values. The sheet's ref may stay out, since a ref object is stable.
  const context = useMemo(
    (): ReplyContext => ({
      canReply,
      isClosed,
      reply: reply => write({ reply }),
      // Shares the composer with reply; the edit flag alone tells it to change this reply rather
      // than answer it.
      edit: reply => write({ reply, edit: true }),
      regroup,
      // The ref is read at the call because it is null until ClosedSheet has mounted.
      explainClosed: () => closedSheet.current?.open(),
      showMedia,
      navigation,
      attemptDeepLink,
    }),
    [canReply, isClosed, write, regroup, showMedia, navigation, attemptDeepLink],
  );

  const edit = () => {
    // Puts the changed record into the route's params, from which TopicScreen takes the given
    // record when it has no topic prop.
    const follow = (changed: TopicRecord) => navigation.setParams({ topic: changed });
    dispatch(navigateToAddTopic(record.id, record.forum_id ?? 0, follow, 'edit'));
  };
  // An element rather than an inline component: a function created in each render would be a new
  // type to React, which would then remount the whole header and lose its state.
  const header = (
    <>
      <TopicHeader
        record={record}
        topic={topic}
        isClosed={isClosed}
        explainClosed={context.explainClosed}
        navigation={navigation}
        attemptDeepLink={attemptDeepLink}
      />
      {replies.hasEarlier ? (
        <AppButton
          isSecondary
          global={global}
          label={t('topic:earlierReplies')}
          loading={replies.isLoadingEarlier}
          onPress={replies.loadEarlier}
          style={styles.earlier}
        />
      ) : null}
    </>
  );
  // When the member may not see replies, the list gets no ids, counts as loaded and hides the
  // loading error, so that the no-permission text appears instead of a spinner or a retry.
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <AnimatedHeader
        y={adjustedScroll}
        height={NAV_HEIGHT + SCROLL_RANGE}
        scrollRange={SCROLL_RANGE}
        title={topic.title}
        colors={colors}
        navigation={navigation}
        renderHeaderRight={({ headerColor }) =>
          isGone ? null : (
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
          )
        }
      />
      {isGone ? (
        <GoneNotice style={styles.gone} />
      ) : (
        <AppList
          innerRef={list}
          ListComponent={AnimatedVirtualizedList}
          data={maySeeReplies ? replies.ids : []}
          global={global}
          ListHeaderComponent={header}
          initialNumToRender={pageSize}
          loaded={replies.isLoaded || !maySeeReplies}
          loading={replies.isLoading}
          isLastPage={replies.isLastPage}
          refreshing={replies.isRefreshing}
          hideRefreshControlOnLiveEvents
          errorMessage={maySeeReplies && replies.error}
          onRetry={replies.retry}
          onRefresh={() => {
            // The target is dropped before refreshing, so that pulling down does not hold on to
            // the reply the member once came for.
            if (replyId) forget();
            replies.refresh();
          }}
          refreshColor={colors.textIconColor}
          progressViewOffset={NAV_HEIGHT}
          onEndReached={replies.loadMore}
          onEndReachedThreshold={0.7}
          onScroll={onScroll}
          scrollEventThrottle={16}
          onScrollToIndexFailed={({ index, averageItemLength }) => {
            // Called when the row at the index has not been measured yet. It first jumps to an
            // estimate: index 30 with an average length of 120 gives offset 3600, which brings
            // rows near the target into being.
            list.current?.scrollToOffset({ offset: averageItemLength * index, animated: true });
            // After 100 ms the exact scroll is tried again, with the row in the middle of the
            // view. The optional call covers a list that has unmounted meanwhile.
            setTimeout(() => list.current?.scrollToIndex({ index, animated: true, viewPosition: 0.5 }), 100);
          }}
          contentContainerStyle={{
            ...readingColumn,
            paddingTop: NAV_HEIGHT,
            paddingBottom: correctBottomSafeArea(insets.bottom) + roomForIntercom(),
          }}
          emptyText={{
            title: t(maySeeReplies ? 'empty:repliesTitle' : 'empty:repliesNoPermissionsTitle'),
            icon: { fontIconName: 'comment-slash', weight: 400 },
          }}
          renderItem={({ item, index }) => (
            <ReplyItem
              id={item}
              isFirst={index === 0}
              isPending={isSameId(item, replyId)}
              context={context}
            />
          )}
        />
      )}
      <TrackPlayerControllerMini />
      <ClosedSheet ref={closedSheet} />
      <IntercomButton />
    </View>
  );
}

function TopicScreen(props: Props & AnimatedScroll) {
  const given = props.topic ?? props.route.params?.topic;
  const { navigation } = props;
  const isMissing = given === undefined;
  // Leaving happens in an effect because navigating changes state outside this component, which
  // must not be done while rendering. Until then the screen draws nothing.
  useEffect(() => {
    if (isMissing) navigation.goBack();
  }, [isMissing, navigation]);
  return given ? <SingleTopic {...props} given={given} /> : null;
}

/**
 * Supplies adjustedScroll and onScroll. It is made once at module level, since wrapping inside a
 * render would give a new component type and remount the screen each time.
 */
const ScrolledTopic = withAnimatedhandler()<Props>(TopicScreen);

/** One discussion with its replies. */
export const TopicsSingleScreen = (props: Props) => <ScrolledTopic {...props} />;

/**
 * The notice is pushed down by NAV_HEIGHT for the same reason as the list's top padding: the
 * animated header lies over the top of the screen.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  gone: { marginTop: NAV_HEIGHT },
  earlier: { marginHorizontal: GUTTER, marginVertical: 12 },
  more: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
