import { useIsFocused } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import type { ForumRecord } from '@/api/records/forums';
import { formatDate } from '@/common/dates';
import { t } from '@/config/languages/i18n';
import { StatusBarWrapper } from '@/config/statusBar';
import { DEVICE_HEIGHT, GUTTER } from '@/config/theme/dimensions';
import { CoverImageStatusBarController } from '@/content/webViews/CoverImageStatusBarController';
import { getExternalCodeSetup } from '@/hooks/registry';
import { navigateAction } from '@/navigation/navigateAction';
import { ContentUnavailableScreen } from '@/navigation/screens/focus/ContentUnavailableScreen';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { BarStyle } from '@/platform/screen/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { type ForumViewModel, forumToViewModel } from '@/store/viewModels/forums';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { IntercomButton } from '@/ui/buttons/IntercomButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { AnimatedHeader } from '@/ui/header/AnimatedHeader';
import { Icon } from '@/ui/icons/Icon';
import { type AnimatedScroll, withAnimatedhandler } from '@/ui/scroll';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import type { ListScreenProps } from '../../activity/screens/types';
import { navigateToReport } from '../../moderation/report/navigateToReport';
import { navigateToForum, singleForumRequest } from '../lists/forumActions';
import { getForumsMap } from '../lists/forumsCache';
import { forumActionButtons } from '../lists/itemActions';
import { SubForumList } from '../lists/SubForumList';
import { TopicsList } from '../lists/TopicsList';
import { ForumHeader } from './ForumHeader';
import { ForumSheetButton } from './ForumSheetButton';
import { singleForumStopped, singleForumUnmount } from './newTopicActions';

type Given = ForumRecord | (Pick<ForumRecord, 'id'> & Partial<ForumRecord>); // a tab knows only the id

interface Props extends Omit<ListScreenProps, 'route'> {
  route: { name: string; params?: { forum?: Given; subForum?: Given } };
  forum?: Given;
}

const usualHeight = Math.min(290, Math.floor(DEVICE_HEIGHT / 2.7));

/** Asks for the forum whenever it comes to the front. */
function useVisit(forum: ForumRecord) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const { id } = forum;
  const stop = useLatest((creator: typeof singleForumStopped | typeof singleForumUnmount) =>
    dispatch(creator(id, forum)),
  );
  useEffect(() => {
    if (!isFocused) return undefined;
    dispatch(singleForumRequest(id));
    const { current } = stop;
    return () => {
      current(singleForumStopped);
    };
  }, [dispatch, isFocused, id, stop]);
  useEffect(() => {
    const { current } = stop;
    return () => {
      current(singleForumUnmount);
    };
  }, [id, stop]);
}

/** The status bar is readable over the cover while this screen is in front. */
function useCoverStatusBar() {
  const config = useAppSelector(state => state.config);
  const isFocused = useIsFocused();
  const [style, setStyle] = useState<BarStyle>();
  useEffect(() => {
    if (!isFocused) return undefined;
    if (style) StatusBarWrapper.setBarStyle(style, true);
    return () => StatusBarWrapper.setDefaultStyle(config);
  }, [isFocused, style, config]);
  return setStyle;
}

/** Where the discussions of the forum begin. */
function ListTitle({ forum }: { forum: ForumViewModel }) {
  const { global } = useTheme();
  const language = useAppSelector(state => state.config.language);
  const date = formatDate(language)(forum.lastActive ?? '');
  return (
    <View style={styles.title}>
      <Text role="heading" style={global.forumListTitle}>
        {t('forums:topicsTitle')}
      </Text>
      <Text style={global.itemMeta}>
        {[forum.topicCount, date && t('common:updated', { date })].filter(Boolean).join(' • ')}
      </Text>
    </View>
  );
}

function SingleForum(props: Props & AnimatedScroll & { given: Given }) {
  const { given, navigation, route, adjustedScroll, onScroll } = props;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const api = getExternalCodeSetup().forumSingleHooksApi;
  const height = api.forumSingleHeaderHeight || usualHeight;
  const id = Number(given.id);
  const cached = useAppSelector(state => getForumsMap(state).get(String(id)));
  const record = useMemo(() => cached ?? { title: { rendered: '' }, ...given, id }, [cached, given, id]);
  const settings = useAppSelector(getPlatformSettings);
  const userObject = useAppSelector(state => state.user.userObject);
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  const setStatusStyle = useCoverStatusBar();
  useVisit(record);

  const forumActions = useMemo(
    () => ({ navigateToForum: (forumId: number | string) => dispatch(navigateToForum(forumId)) }),
    [dispatch],
  );
  const forum = forumToViewModel(record, { t, forumActions, toUserBasedOnSettings });
  const createDiscussion = () => {
    const params = { action: 'newForum', forum: record, from: 'forum' };
    requestAnimationFrame(() => navigation.dispatch(navigateAction({ name: 'AddTopicScreen', params })));
  };
  const actionButtons = api.filteredForumActionButtons(
    forumActionButtons({
      forum: record,
      userObject,
      settings,
      createDiscussion,
      onReport: navigateToReport('forum'),
    }),
  ) as ActionButtonSpec<ForumRecord>[];
  const navigateToGroup = () => {
    const { group } = forum;
    if (group)
      navigation.dispatch(
        navigateAction({
          name: 'GroupsSingleScreen',
          params: { group },
          key: `GroupsSingleScreen-${group.id}`,
        }),
      );
  };
  const subForums = forum.canSeeSubForums ? forum.subForums : [];
  const header = (
    <View>
      <ForumHeader
        forum={forum}
        record={record}
        actionButtons={actionButtons}
        height={height}
        navigateToGroup={navigateToGroup}
        navigation={navigation}
      />
      <View style={{ backgroundColor: colors.bodyFrontBg }}>
        {subForums.length > 0 ? (
          <View style={[styles.subForums, global.bottomBorder]}>
            <Text role="heading" style={global.forumListTitle}>
              {t('forum:subforumsTitle')}
            </Text>
            <SubForumList subForums={subForums} global={global} colors={colors} />
          </View>
        ) : null}
        {forum.canSeeSubForums ? <ListTitle forum={forum} /> : null}
      </View>
    </View>
  );
  const top = { top: 0 };
  return (
    <View style={global.container}>
      <CoverImageStatusBarController
        image={forum.coverImage}
        backgroundColor={colors.bodyBg}
        onSetStatusStyle={setStatusStyle}
      />
      <AnimatedHeader
        source={api.customHeaderBackground ?? forum.coverImage}
        thumbnailSource={forum.coverImageThumbnail}
        y={adjustedScroll}
        height={height}
        title={forum.title}
        colors={colors}
        navigation={navigation}
        disableCoverZoom
        enableGradient={Boolean(forum.coverImage)}
        renderHeaderRight={({ headerColor, withUnderlay, underlayColor }) => (
          <AuthWrapper>
            <View style={withUnderlay && [styles.round, { backgroundColor: underlayColor }]}>
              <ForumSheetButton
                forum={forum}
                record={record}
                actionButtons={actionButtons}
                navigation={navigation}
                accessibilityLabel={t('common:options')}
              >
                <Icon fontIconName="ellipsis-h" weight={300} size={20} tintColor={headerColor} />
              </ForumSheetButton>
            </View>
          </AuthWrapper>
        )}
      />
      <TopicsList
        navigation={navigation}
        route={{ name: route.name }}
        forumId={id}
        disableNav
        hideFilters
        headerHeight={0}
        scrollY={adjustedScroll}
        listWrapStyle={styles.list}
        listProps={{
          ListHeaderComponent: header,
          onScroll,
          contentInset: top,
          contentOffset: { x: 0, y: 0 },
          emptyText: {
            title: t(forum.canSeeTopics ? 'empty:topicsTitle' : 'empty:topicsNoPermissionsTitle'),
            icon: { fontIconName: 'newspaper', weight: 400 },
          },
        }}
      />
      <IntercomButton />
    </View>
  );
}

function ForumScreen(props: Props & AnimatedScroll) {
  const { forum, subForum } = props.route.params ?? {};
  const given = forum ?? subForum ?? props.forum;
  if (!given?.id) return <ContentUnavailableScreen navigation={props.navigation} route={props.route} />;
  return <SingleForum {...props} given={given} />;
}

const ScrolledForum = withAnimatedhandler()<Props>(ForumScreen);

/** One forum with its discussions. */
export const ForumsSingleScreen = (props: Props) => <ScrolledForum {...props} />;

const styles = StyleSheet.create({
  title: { paddingHorizontal: GUTTER, paddingTop: 16, paddingBottom: 6, gap: 4 },
  subForums: { paddingHorizontal: GUTTER, paddingTop: 16, paddingBottom: 6 },
  list: { backgroundColor: 'transparent', paddingTop: 0 },
  round: { borderRadius: 22 },
});
