/*
 * Shows one forum: a header that collapses over its cover, its sub-forums and the list of its
 * discussions. The route or the props give at least an id; the record comes from the store's cache
 * when it is there, and from what was given until then. That record is turned into a view model
 * and a list of actions, which the header, the sheet and the button at the top right share.
 * Requests follow the visit: one goes out when the screen gets the focus, and leaving or
 * unmounting is reported back. One scroll value drives the list, the cover and the status bar.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { formatDate } from '@/common/dates';
import { t } from '@/config/languages/i18n';
import { GUTTER, HEADERHEIGHT, NAV_HEIGHT } from '@/config/theme/dimensions';
import { dotted } from '@/config/theme/rtl';
import { useWindow } from '@/config/theme/windowSize';
import { CoverImageStatusBarController } from '@/content/webViews/CoverImageStatusBarController';
import { ContentUnavailableScreen } from '@/frame/focus/ContentUnavailableScreen';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ListScreenProps } from '@/kits/lists/types';
import { navigateToReport } from '@/kits/people/navigateToReport';
import { useCoverStatusBar } from '@/kits/people/useCoverStatusBar';
import { navigateAction } from '@/navigation/navigateAction';
import type { ParamsIn } from '@/navigation/routes';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { BarStyle } from '@/platform/screen/types';
import type { ForumRecord } from '@/records/forums';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { type ForumViewModel, forumToViewModel } from '@/store/viewModels/forums';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { IntercomButton } from '@/ui/buttons/IntercomButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { AnimatedHeader, type HeaderRightLook } from '@/ui/header/AnimatedHeader';
import { Icon } from '@/ui/icons/Icon';
import { type AnimatedScroll, SCROLL_RANGE, withAnimatedhandler } from '@/ui/scroll';
import { useAppReturn } from '@/ui/sharedHooks/useAppReturn';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { singleForumRequest, singleForumStopped, singleForumUnmount } from '../lists/forumActions';
import { getForumsMap } from '../lists/forumsCache';
import { forumActionButtons } from '../lists/itemActions';
import { SubForumList } from '../lists/SubForumList';
import { TopicsList } from '../lists/TopicsList';
import { useViewActions } from '../lists/useViewActions';
import { ForumHeader } from './ForumHeader';
import { ForumSheetButton, type SheetForum } from './ForumSheetButton';

/**
 * With only an id known, every other field may be absent, which is why the record below is
 * completed before use.
 */
type Given = ForumRecord | (Pick<ForumRecord, 'id'> & Partial<ForumRecord>); // a tab knows only the id

interface Props extends Omit<ListScreenProps, 'route'> {
  route: { name: string; params?: { forum?: Given; subForum?: Given } };
  forum?: Given;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    ForumsSingleScreen: ParamsIn<Props>;
  }
}

/** Asks for the forum whenever it comes to the front. */
function useVisit(forum: ForumRecord) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const { id } = forum;
  // Takes the action creator as an argument, so leaving and unmounting send the same payload.
  const stop = useLatest((creator: typeof singleForumStopped | typeof singleForumUnmount) =>
    dispatch(creator({ forumId: id, forum })),
  );
  useEffect(() => {
    if (!isFocused) return undefined;
    dispatch(singleForumRequest(id));
    // Read when the effect starts and not in the cleanup, so the function called is the one from
    // the start of this visit, not what the ref holds by then.
    const { current } = stop;
    return () => {
      current(singleForumStopped);
    };
  }, [dispatch, isFocused, id, stop]);
  // Coming back to the app leaves the navigation focus as it was, so the effect above would not
  // run again by itself.
  useAppReturn(() => void dispatch(singleForumRequest(id)));
  // Kept apart from the focus effect because losing the focus must not count as unmounting. If the
  // screen goes while in front, the stop is sent first and the unmount second, in the order of the
  // effects. A changed id ends the old forum in the same way.
  useEffect(() => {
    const { current } = stop;
    return () => {
      current(singleForumUnmount);
    };
  }, [id, stop]);
}

/** Where the discussions of the forum begin. */
function ListTitle({ forum }: { forum: ForumViewModel }) {
  const { global } = useTheme();
  const language = useAppSelector(state => state.config.language);
  // Without a last activity an empty string is formatted; if nothing comes out, the line has no
  // "updated" part.
  const date = formatDate(language)(forum.lastActive ?? '');
  return (
    <View style={styles.title}>
      <Text role="heading" style={global.forumListTitle}>
        {t('forums:topicsTitle')}
      </Text>
      <Text style={global.itemMeta}>{dotted([forum.topicCount, date && t('common:updated', { date })])}</Text>
    </View>
  );
}

interface RightProps extends SheetForum, Partial<HeaderRightLook> {
  headerColor: string;
}

/**
 * The underlay is drawn only when the header asks for it. What remains of the props after the look
 * is passed on to the sheet's button.
 */
const ForumHeaderRight = ({ headerColor, withUnderlay, underlayColor, ...sheet }: RightProps) => (
  <AuthWrapper>
    <View style={withUnderlay && [styles.round, { backgroundColor: underlayColor }]}>
      <ForumSheetButton {...sheet} accessibilityLabel={t('common:options')}>
        <Icon fontIconName="ellipsis-h" weight={300} size={20} tintColor={headerColor} />
      </ForumSheetButton>
    </View>
  </AuthWrapper>
);

function SingleForum(props: Props & AnimatedScroll & { given: Given }) {
  const { given, navigation, route, adjustedScroll, onScroll } = props;
  const { global, colors } = useTheme();
  // A little over a third of the window, at most 290: a height of 700 gives 259, and 800 would
  // give 296 and is cut to 290.
  const usualHeight = useWindow(({ height: whole }) => Math.min(290, Math.floor(whole / 2.7)));
  const api = getExternalCodeSetup().forumSingleHooksApi;
  // A configured height of 0 counts as none and leaves the usual one.
  const height = api.forumSingleHeaderHeight || usualHeight;
  const id = Number(given.id);
  const cached = useAppSelector(state => getForumsMap(state).get(String(id)));
  // The cached record wins as a whole and is not merged with the given one. Until it exists, the
  // given fields are laid over an empty title, so that title.rendered can be read: { id: 7 }
  // becomes { title: { rendered: '' }, id: 7 }. The numeric id comes last and replaces one given
  // as a string.
  const record = useMemo(() => cached ?? { title: { rendered: '' }, ...given, id }, [cached, given, id]);
  const settings = useAppSelector(getPlatformSettings);
  const userObject = useAppSelector(state => state.user.userObject);
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  const { forumActions } = useViewActions();
  // Set by the status bar controller below and passed down to the header, since the colour that
  // can be read depends on what lies behind.
  const [contentStyle, setContentStyle] = useState<BarStyle>();
  // The limit is the header's height less the two bars, so a customer's own header height moves it
  // too.
  const setStatusStyle = useCoverStatusBar(
    useIsFocused(),
    adjustedScroll,
    height - HEADERHEIGHT - NAV_HEIGHT,
  );
  useVisit(record);

  const forum = forumToViewModel(record, { t, forumActions, toUserBasedOnSettings });
  const createDiscussion = () => {
    const params = { action: 'newForum', forum: record, from: 'forum' };
    // Navigation waits for the next frame, so the press handler that calls this returns first.
    requestAnimationFrame(() => navigation.dispatch(navigateAction({ name: 'AddTopicScreen', params })));
  };
  // The registry's filter sees the complete list, and the header and the sheets get only its
  // result. The cast means that the compiler does not check what the filter returns.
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
    // The key carries the group's id, so different groups get different keys: group 5 gives
    // GroupsSingleScreen-5.
    if (group)
      navigation.dispatch(
        navigateAction({
          name: 'GroupsSingleScreen',
          params: { group },
          key: `GroupsSingleScreen-${group.id}`,
        }),
      );
  };
  // A customer's background goes before the forum's own image. It decides the picture and the
  // fixed height, while the gradient and the status bar look at forum.coverImage alone.
  const cover = api.customHeaderBackground ?? forum.coverImage;
  const sheet: SheetForum = { forum, record, actionButtons, navigation };
  // Sub-forums that may not be seen are treated like none, so their heading disappears with them.
  const subForums = forum.canSeeSubForums ? forum.subForums : [];
  // Given to the list as its header, so the details scroll away with the discussions while
  // AnimatedHeader follows the same scroll value.
  const header = (
    <View>
      <ForumHeader
        {...sheet}
        height={height}
        hasCover={Boolean(cover)}
        navigateToGroup={navigateToGroup}
        contentStyle={contentStyle}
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
  // AnimatedHeader and ForumHeader must get the same height, or the details no longer end where
  // the cover does. The scroll range is passed only without a cover; with one the prop is false.
  // The empty list's title tells a forum without topics from one whose topics may not be seen.
  return (
    <View style={global.container}>
      <CoverImageStatusBarController
        image={forum.coverImage}
        backgroundColor={colors.bodyBg}
        onSetStatusStyle={setStatusStyle}
        onSetMainStyle={setContentStyle}
      />
      <AnimatedHeader
        source={cover}
        thumbnailSource={forum.coverImageThumbnail}
        y={adjustedScroll}
        height={height}
        scrollRange={!cover && SCROLL_RANGE}
        title={forum.title}
        colors={colors}
        navigation={navigation}
        disableCoverZoom
        enableGradient={Boolean(forum.coverImage)}
        headerRightAuthWrapperProps={{ actionOnGuestLogin: null }} // a guest's press leads to the sign-in
        renderHeaderRight={look => (
          <HookComponent
            Custom={api.HeaderRightComponent}
            Default={ForumHeaderRight}
            {...look}
            {...sheet}
            t={t}
            colors={colors}
            global={global}
          />
        )}
      />
      <TopicsList
        navigation={navigation}
        route={{ name: route.name }}
        forumId={id}
        disableNav
        hasIntercomButton
        hideFilters
        smallInitialSpinner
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
  // A forum in the route goes before a sub-forum, and both before the prop, which serves a tab
  // that has no such params.
  const given = forum ?? subForum ?? props.forum;
  // Checked in a component of its own, because SingleForum's hooks need an id and can't come after
  // an early return. An id of 0 counts as missing.
  if (!given?.id) return <ContentUnavailableScreen navigation={props.navigation} route={props.route} />;
  return <SingleForum {...props} given={given} />;
}

/**
 * Wrapped once, outside rendering: wrapping during a render would make a new component type each
 * time and remount the whole screen.
 */
const ScrolledForum = withAnimatedhandler()<Props>(ForumScreen);

/** One forum with its discussions. */
export const ForumsSingleScreen = (props: Props) => <ScrolledForum {...props} />;

/**
 * The transparent list lets the cover behind it show through. The radius of 22 is half the sheet
 * button's minimum size of 44, which makes the underlay round.
 */
const styles = StyleSheet.create({
  title: { paddingHorizontal: GUTTER, paddingTop: 16, paddingBottom: 6, gap: 4 },
  subForums: { paddingHorizontal: GUTTER, paddingTop: 16, paddingBottom: 6 },
  list: { backgroundColor: 'transparent', paddingTop: 0 },
  round: { borderRadius: 22 },
});
