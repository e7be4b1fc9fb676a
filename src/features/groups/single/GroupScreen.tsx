/*
 * Shows one group, from the id in the route to its posts. The record found for that id yields a
 * view model and the answer to whether the visitor may read; together they choose between a feed,
 * with the top part as its header, and a plain scroll view. The scroll view serves the remaining
 * cases: a group that is gone, failed, still loading, locked or without posts. The chosen topic is
 * state of this screen, shared by the chip, the feed and the picker. Pulling to refresh and
 * retrying both go through the same `load`.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Id } from '@/common/records';
import { limitCharacterUpto } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { StatusBarWrapper } from '@/config/statusBar';
import { NAV_HEIGHT } from '@/config/theme/dimensions';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getChangingListState } from '@/kits/posts/ownerLists/groupActivities';
import { useComposer } from '@/kits/posts/rows/useComposer';
import { type TopicOption, TopicOptions } from '@/kits/posts/topics/TopicOptions';
import { useLinking } from '@/navigation/links/useLinking';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { isActivityComponentEnabled, isPlatformSettingEnabled } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { ScrollHeader } from '@/ui/header/ScrollHeader';
import { Icon } from '@/ui/icons/Icon';
import { FailureNotice } from '@/ui/lists/ListFailure';
import { ListSpinner } from '@/ui/lists/ListSpinner';
import { GoneNotice } from '@/ui/loaders/GoneNotice';
import { makeScrollViewRefreshFromProps } from '@/ui/refresh';

import { GroupActivities } from './feed/GroupActivities';
import { GroupTop } from './GroupTop';
import type { GroupScreenProps } from './types';
import { useGroupModel } from './useGroupModel';
import { useOpenGroup } from './useOpenGroup';

const longestTitle = 20; // letters

function useStatusBar(isActive: boolean) {
  const config = useAppSelector(state => state.config);
  useEffect(() => {
    // Covers a screen that stays mounted but is no longer the active one.
    if (!isActive) StatusBarWrapper.setDefaultStyle(config);
  }, [isActive, config]);
  // Covers a screen that is removed while still active, when the effect above gets no further run.
  useEffect(() => () => StatusBarWrapper.setDefaultStyle(config), [config]);
}

/** On sites that sort their posts, the feed of a group can be held to one topic. */
function useTopic(given: Partial<TopicOption> | undefined) {
  const [topic, setTopic] = useState(given);
  // Remembers the param that was last taken over. The comparison is by reference: if the route
  // brought topic 7 and the member then picked 9, a new link to 7 carries a new object and sets
  // the topic back to 7. Setting state while rendering makes React render again before it shows
  // anything, so the old topic doesn't flash up.
  const [asked, setAsked] = useState(given);
  // A link or a post's topic leads here again.
  if (asked !== given) {
    // Without this the two would differ on the next pass as well, and rendering would never
    // settle.
    setAsked(given);
    setTopic(given);
  }
  const [isOpen, setOpen] = useState(false);
  const isOn = useAppSelector(state => {
    const isEnabled = isPlatformSettingEnabled(state);
    return Boolean(isEnabled(Settings.ENABLE_GROUP_TOPICS) && isEnabled(Settings.ENABLE_ACTIVITY_TOPICS));
  });
  // No topic, a topic without an id and an id of 0 all come out as ''.
  const topicId: number | '' = topic?.topic_id || '';
  const chip = {
    id: 'topics',
    label: topic?.name || t('activities:all_topics'),
    leftIcon: 'grid-large' as const,
    rightIcon: 'angle-down' as const,
    onPress: () => setOpen(true),
  };
  // The settings govern the chip alone. A topic given by the route still reaches `topicId` when
  // they are off.
  return {
    topicId,
    setTopic,
    isOpen,
    close: () => setOpen(false),
    chip: isOn && chip,
  };
}

/** In place of the posts, for whoever doesn't belong to a private group. */
const Locked = () => {
  const { global, colors } = useTheme();
  return (
    <View style={[styles.locked, global.borderTop]}>
      <Icon fontIconName="eye-slash" weight={400} size={32} tintColor={colors.descLightTextColor} />
      <Text style={[global.caption, styles.lockedText]}>{t('groups:lockedMessage')}</Text>
    </View>
  );
};

/**
 * The exported component keys this one by group id. Another group therefore starts with fresh
 * state, while another topic of the same group arrives as new props and is left to `useTopic`.
 */
function OpenGroupScreen({ navigation, route }: GroupScreenProps) {
  const { global, colors } = useTheme();
  const insets = useSafeAreaInsets();
  const {
    group: record,
    parent,
    isKnown,
    isGone,
    hasFailed,
    load,
  } = useOpenGroup(route.params.group, navigation, route.key);
  const { group, mayRead } = useGroupModel(record, navigation);
  const { topicId, setTopic, isOpen, close, chip } = useTopic(route.params.topic);
  // A registered feed component is enough for the group to have a feed, even where the site's
  // activity component is off.
  const CustomFeed = getExternalCodeSetup().socialGroupSingleApi.GroupActivitiesComponent;
  // Sites can have groups without posts: members, discussions and files are then all there is.
  const hasFeed = useAppSelector(isActivityComponentEnabled) || Boolean(CustomFeed);
  const changingList = useAppSelector(getChangingListState);
  const isAsking = useAppSelector(state => state.groupTabs.loading);
  const groupId = Number(group.id);
  const { headerAction, openPrompt } = useComposer({ navigation, route, changingList, groupId }, 'Group');
  const linking = useLinking(navigation);
  useStatusBar(navigation.isActive);

  const bottomInset = correctBottomSafeArea(insets.bottom);
  // Built ahead because it has two possible places: the header of the feed or the body of the
  // scroll view. Without a feed it gets neither chip nor post action; `|| undefined` also turns
  // the chip's `false` into the absence that the prop expects.
  const top = (
    <GroupTop
      {...{ navigation, linking, record, group, parent, mayRead }}
      topicChip={(hasFeed && chip) || undefined}
      onPost={hasFeed ? openPrompt : undefined}
    />
  );
  // The order decides which state wins. Failure comes before `isKnown`, since a group whose first
  // request failed is still unknown and would otherwise show a spinner with no way to retry.
  const page = () => {
    if (isGone) return <GoneNotice />;
    if (hasFailed) return <FailureNotice t={t} onRetry={load} />;
    if (!isKnown) return <ListSpinner />;
    return (
      <>
        {top}
        {mayRead ? null : <Locked />}
      </>
    );
  };
  // The feed is mounted only for a group that is known, readable and not gone, so a locked group
  // never gets as far as rendering it. In the other branch NAV_HEIGHT both pads the content and
  // offsets the refresh indicator, which keeps the two clear of the header.
  return (
    <View style={global.container}>
      <ScrollHeader
        navigation={navigation}
        screenTitle={limitCharacterUpto(group.title, longestTitle, true)}
        headerProps={group.canPost && hasFeed && !isGone ? { headerAction } : undefined}
        loadingDeepLink={linking.loadingDeepLink !== null}
        disableContentAnimation
        disableBackgroundAnimation
      />
      {isKnown && mayRead && !isGone && hasFeed ? (
        <HookComponent
          Custom={CustomFeed}
          Default={GroupActivities}
          {...{ navigation, linking, route, group, topicId, bottomInset, global, colors }}
          headerAction={openPrompt}
          onRefresh={load}
          ListHeaderComponent={top}
        />
      ) : (
        makeScrollViewRefreshFromProps({
          refreshing: isAsking,
          onRefresh: load,
          hideRefreshControlOnLiveEvents: true,
          progressViewOffset: NAV_HEIGHT,
          contentContainerStyle: { paddingTop: NAV_HEIGHT },
          children: page(),
        })
      )}
      <TopicOptions
        visible={isOpen}
        onRequestClose={close}
        onTopicSelect={setTopic}
        selectedTopic={topicId}
        profileType="group"
        group={record}
        showAllPosts
      />
    </View>
  );
}

/**
 * Only the id is required: a link can pass `{ id: 5 }`, while a list passes a whole record.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    GroupsSingleScreen: {
      group: { id: Id };
      topic?: { topic_id?: Id; name?: string };
    };
  }
}

/** A group: who it is, what it offers, and what its members write. Links lead from one to the other. */
export const SocialGroupsSingleScreen = (props: GroupScreenProps) => (
  <OpenGroupScreen key={props.route.params.group.id} {...props} />
);

const styles = StyleSheet.create({
  locked: { alignItems: 'center', paddingVertical: 50, paddingHorizontal: 40 },
  lockedText: { textAlign: 'center' },
});
