/*
 * Offers topics as radio rows in a bottom sheet, for a post or for the feed of a group. Opening
 * the sheet dispatches a request; its result reaches the store, from which useTopics reads the
 * list and topicChoices makes the rows. The current choice isn't kept here: it comes in as
 * selectedTopic, and a tap hands the new one to onTopicSelect and then closes the sheet. The
 * parent also hears through setDisabledTopicError whether the topics can't be used.
 */
import { useEffect, useMemo } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { fetchTopicsRequest } from '@/kits/groups/topics/groupTopicActions';
import { getGroupTopicsState } from '@/kits/groups/topics/groupTopics';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { ActivityTopicRecord } from '@/records/activity';
import type { GroupRecord } from '@/records/groups';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { isPlatformSettingEnabled } from '@/store/platformSettings';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { ChoiceSheet } from '@/ui/inputs/ChoiceSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';

import { activityTopicsRequest } from '../actions';
import { getTopicsListState } from './activityTopics';

/** A topic to choose. The id 0 stands for none, or in a group for all. */
export interface TopicOption {
  topic_id: number;
  name: string;
  slug?: string;
  is_global_activity?: boolean;
  item_id?: string;
  /**
   * Marks the row that counts as chosen while selectedTopic is empty or 0.
   */
  isDefaultSelected?: boolean;
}

interface Props {
  visible: boolean;
  onRequestClose(): void;
  onTopicSelect(topic: TopicOption): void;
  /**
   * An empty text, 0 and undefined all mean that nothing is chosen yet, because isSelected only
   * tests whether there is a value.
   */
  selectedTopic?: number | '';
  profileType: 'profile' | 'group';
  group?: Pick<GroupRecord, 'id'> | null;
  showAllPosts?: boolean; // also topics in which the member may only read
  setDisabledTopicError?(areUnusable: boolean): void;
}

interface Offer {
  topics: Iterable<ActivityTopicRecord>;
  isRequired: boolean;
  isProfile: boolean;
  showAllPosts: boolean;
}

/**
 * Turns records into rows. With two topics open to posting and no topic required, three rows come
 * out, the one with the id 0 first.
 */
function topicChoices({ topics, isRequired, isProfile, showAllPosts }: Offer): TopicOption[] {
  // The source may be any iterable, an Immutable list among them, so it is spread into an array
  // before filtering.
  const offered = [...topics]
    .filter(topic => showAllPosts || topic.can_post)
    .map(({ name, slug, topic_id, is_global_activity }) => ({ name, slug, topic_id, is_global_activity }));
  if (isRequired) return offered;
  // In a group this row is checked until another is chosen. In a profile it starts unchecked, so
  // no row is marked at first.
  const none: TopicOption = {
    name: t(isProfile ? 'activities:none' : 'activities:all_topics'),
    slug: '',
    topic_id: 0,
    is_global_activity: false,
    item_id: '',
    isDefaultSelected: !isProfile,
  };
  return [none, ...offered];
}

/**
 * Gives the site's list under the same names that the list of a group is read by, so that
 * useTopics can take either.
 */
function siteTopics(state: RootState) {
  const { data, loadingState, error, isLastPage } = getTopicsListState(state);
  return { topics: data, loading: loadingState !== 'idle', error, isLastPage };
}

/** The site's topics, or those of a group, asked for anew at each opening. */
function useTopics({ visible, profileType, group, setDisabledTopicError }: Props) {
  const dispatch = useAppDispatch();
  // A group without an id falls back to the topics of the site.
  const groupId = profileType === 'group' ? group?.id : undefined;
  // siteTopics builds a new object at each call, so only a shallow comparison keeps unrelated
  // store changes from drawing the sheet again.
  const { topics, loading, error, isLastPage } = useAppSelector(
    state => (groupId ? getGroupTopicsState(state, groupId) : siteTopics(state)),
    shallowEqual,
  );
  useEffect(() => {
    if (!visible) return undefined;
    // The request waits for the next frame. Closing the sheet or switching the group before then
    // cancels it, and a new group id asks again while the sheet is open.
    const frame = requestAnimationFrame(() =>
      dispatch(groupId ? fetchTopicsRequest(groupId) : activityTopicsRequest(true)),
    );
    return () => cancelAnimationFrame(frame);
  }, [visible, groupId, dispatch]);

  // An empty list alone proves nothing, as more may follow; it counts only together with
  // isLastPage. String() lets the test run when there is no error.
  const areUnusable = String(error).includes('access_denied') || (isLastPage && topics.size === 0);
  // Kept out of the dependencies below, so a parent that passes a new function at each render
  // isn't told again for that reason.
  const tell = useEffectEvent((isNow: boolean) => setDisabledTopicError?.(isNow));
  useEffect(() => {
    tell(areUnusable);
  }, [areUnusable]);
  return { topics, loading, isInGroup: Boolean(groupId) };
}

/** A sheet in which a post, or the feed of a group, gets its topic. */
export function TopicOptions(props: Props) {
  const { visible, onRequestClose, onTopicSelect, selectedTopic, profileType, showAllPosts = false } = props;
  const { global, colors, baseFontStyle } = useTheme();
  const { topics, loading, isInGroup } = useTopics(props);
  const isRequiredOnSite = useAppSelector(state =>
    Boolean(isPlatformSettingEnabled(state)(Settings.ENABLE_ACTIVITY_TOPIC_REQUIRED)),
  );
  // The setting of the site doesn't bind a group, whose sheet keeps the row for all topics.
  const isRequired = isRequiredOnSite && !isInGroup;
  const isProfile = profileType === 'profile';
  const choices = useMemo(
    () => topicChoices({ topics, isRequired, isProfile, showAllPosts }),
    [topics, isRequired, isProfile, showAllPosts],
  );
  // With 7 selected only the topic 7 is checked; with 0 or nothing selected the default row
  // decides.
  const isSelected = (topic: TopicOption) =>
    selectedTopic ? topic.topic_id === selectedTopic : Boolean(topic.isDefaultSelected);

  return (
    <ChoiceSheet
      visible={visible}
      onHide={onRequestClose}
      bar={<BottomSheetHeader title={t('activities:selectTopic')} global={global} onClose={onRequestClose} />}
      style={{ backgroundColor: colors.bodyBg }}
    >
      {choices.map((topic, index) => (
        <AppTouchableOpacity
          key={topic.topic_id}
          role="radio"
          aria-checked={isSelected(topic)}
          activeOpacity={0.7}
          onPress={() => {
            // The choice is reported before the sheet is closed, so the parent has it when
            // onRequestClose runs.
            onTopicSelect(topic);
            onRequestClose();
          }}
          style={[
            styles.row,
            { borderColor: colors.borderColor },
            index === choices.length - 1 && styles.last,
          ]}
        >
          <Text
            style={[
              baseFontStyle(16),
              styles.name,
              { color: colors.textColor, fontWeight: isSelected(topic) ? '600' : '400' },
            ]}
          >
            {decodeHtmlEntities(topic.name)}
          </Text>
          {isSelected(topic) ? (
            <Icon fontIconName="check" weight={400} size={20} tintColor={colors.primaryColor} />
          ) : null}
        </AppTouchableOpacity>
      ))}
      {loading ? (
        <View style={styles.waiting}>
          <ActivityIndicator />
        </View>
      ) : null}
    </ChoiceSheet>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 18,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  last: { borderBottomWidth: 0 },
  name: { flexShrink: 1 },
  waiting: { padding: 18, alignItems: 'center' },
});
