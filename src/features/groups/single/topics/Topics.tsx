/*
 * Lists the topics of a group, lets them be dragged into another order and leads to the screens
 * that create, edit or delete one. Shortly after it opens it requests the group's topics, and the
 * site's topic names if none have been loaded; both arrive through the store. Each row gets its
 * own menu of actions, and a drop sends the complete new order. When the screen is a step in
 * creating a group, the header also offers the way to the next step.
 */
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import { messageToShow } from '@/common/errors';
import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { fetchTopicsRequest, reorderTopicsRequest } from '@/kits/groups/topics/groupTopicActions';
import { getGroupTopicsState } from '@/kits/groups/topics/groupTopics';
import { activityTopicsRequest } from '@/kits/posts/actions';
import { getTopicsListState } from '@/kits/posts/topics/activityTopics';
import { navigateAction } from '@/navigation/navigateAction';
import type { ActivityTopicRecord } from '@/records/activity';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { Icon } from '@/ui/icons/Icon';
import { ListSpinner } from '@/ui/lists/ListSpinner';
import { AppSortableList } from '@/ui/SortableList';

import { useNextStep } from '../../manage/useNextStep';
import { BottomButton } from './BottomButton';
import type { TopicScreenProps } from './params';

/**
 * The button for adding is drawn below this number only: with 19 topics it is there, with 20 it is
 * gone.
 */
const most = 20; // topics of a group

interface RowProps {
  topic: ActivityTopicRecord;
  /**
   * True while the row is being dragged; it then casts a shadow to stand out from the rows
   * beneath.
   */
  isHeld: boolean;
  actions: ActionButtonSpec<ActivityTopicRecord>[];
}

function TopicRow({ topic, isHeld, actions }: RowProps) {
  const { global, colors } = useTheme();
  const tint = colors.descLightTextColor;
  return (
    <View
      style={[
        styles.row,
        global.bottomBorder,
        { backgroundColor: colors.bodyFrontBg },
        isHeld && global.shadow,
      ]}
    >
      <Icon fontIconName="grip-v" weight={400} size={20} tintColor={tint} />
      <Text style={[global.text, styles.name]}>{titleTrim(topic.name)}</Text>
      {topic.is_global_activity ? (
        <Icon fontIconName="globe" weight={400} size={18} tintColor={tint} />
      ) : null}
      <ActionSheetButton
        accessibilityLabel={`${t('common:options')}, ${titleTrim(topic.name)}`}
        actionButtons={actions}
        object={topic}
        color={colors.textIconColor}
        headerProps={{ title: titleTrim(topic.name) }}
        touchableStyle={styles.more}
      />
    </View>
  );
}

/** A group's topics, which its organisers put into order. */
export function Topics({ navigation, route }: TopicScreenProps) {
  const { group, createForm } = route.params;
  const goOn = useNextStep(navigation, 'topics');
  // The route to this screen may come without a group, and then groupId has to be given: group.id
  // is read only if groupId is null or undefined.
  const groupId = route.params.groupId ?? group.id;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  // shallowEqual compares the selected state field by field, so a new object with the same
  // contents doesn't cause another render.
  const { topics, loading, error } = useAppSelector(
    state => getGroupTopicsState(state, groupId),
    shallowEqual,
  );
  // Names for new topics are chosen among those of the site.
  const areNamesWanted = useAppSelector(state => {
    // Both must be zero: a list that came back empty is not requested again once lastLoadedPage
    // has moved on.
    const { count, lastLoadedPage } = getTopicsListState(state);
    return count === 0 && lastLoadedPage === 0;
  });
  useEffect(() => {
    // The request waits for the next frame, so that the screen can be drawn first. If the screen
    // closes or the group changes before that, the cleanup cancels it and nothing is sent for the
    // old id.
    const frame = requestAnimationFrame(() => dispatch(fetchTopicsRequest(groupId, 1, true)));
    return () => cancelAnimationFrame(frame);
  }, [dispatch, groupId]);
  useEffect(() => {
    // Once names have arrived the flag turns false, the effect runs again and stops here, so they
    // aren't requested a second time.
    if (!areNamesWanted) return undefined;
    const frame = requestAnimationFrame(() => dispatch(activityTopicsRequest()));
    return () => cancelAnimationFrame(frame);
  }, [dispatch, areNamesWanted]);

  // Navigates in the next frame. The topic key is added only when there is a topic, so the params
  // for a new one don't contain the key at all. The frame's handle is returned, which callers drop
  // with void.
  const open = (name: 'GroupCreateTopic' | 'GroupDeleteTopic', topic?: ActivityTopicRecord) =>
    requestAnimationFrame(() =>
      navigation.dispatch(navigateAction({ name, params: { group, ...(topic && { topic }) } })),
    );
  // Built for each topic separately, because the entry for deleting depends on that topic's own
  // is_delete flag. Editing is offered for every topic.
  const actionsOf = (topic: ActivityTopicRecord): ActionButtonSpec<ActivityTopicRecord>[] => [
    {
      icon: { fontIconName: 'pencil', weight: 400 },
      label: 'group:manageTopicsEdit',
      isNavigation: true,
      onPress: () => void open('GroupCreateTopic', topic),
    },
    ...(topic.is_delete
      ? [
          {
            icon: { fontIconName: 'trash', weight: 400 },
            label: 'group:manageTopicsDelete',
            danger: true,
            isNavigation: true,
            onPress: () => void open('GroupDeleteTopic', topic),
          },
        ]
      : []),
  ];
  // The order of the checks matters: topics that are still loading may be empty too, and would
  // otherwise be announced as missing.
  const list = () => {
    if (loading) return <ListSpinner />;
    if (topics.isEmpty())
      return <Text style={[global.caption, styles.text]}>{t('group:manageTopicsEmpty')}</Text>;
    // Each drop sends all rows and not just the moved one, with positions counted from 1 and
    // written as strings. Topics 5, 9 and 7 in that order become menu_order "1", "2" and "3". Rows
    // are keyed by topic name.
    return (
      <AppSortableList
        data={topics.toArray()}
        keyExtractor={({ name }) => name}
        style={styles.list}
        renderItem={({ item, active }) => <TopicRow topic={item} isHeld={active} actions={actionsOf(item)} />}
        onChangeOrder={rows =>
          dispatch(
            reorderTopicsRequest(
              groupId,
              rows.map(({ topic_id: id }, at) => ({ topic_id: id, menu_order: String(at + 1) })),
            ),
          )
        }
      />
    );
  };
  // The header action exists only while a group is being created, and hands the group's id to the
  // next step.
  return (
    <ManageFrame
      navigation={navigation}
      title=""
      backLabel="group:manageTopics"
      action={createForm ? { label: 'group:next', onPress: () => goOn(groupId) } : undefined}
    >
      {error ? (
        <View role="alert" style={[styles.error, global.bottomBorder]}>
          <Icon fontIconName="info" weight={400} size={20} tintColor={colors.warningColor} />
          <Text style={[global.textAlt, styles.name, { color: colors.warningColor }]}>
            {messageToShow(error, t)}
          </Text>
        </View>
      ) : null}
      <Text style={[global.itemAltDesc, styles.text]}>{t('group:manageTopicsDesc')}</Text>
      <View style={styles.list}>{list()}</View>
      {!loading && topics.size < most ? (
        <BottomButton label={t('group:manageTopicsAdd')} onPress={() => void open('GroupCreateTopic')} />
      ) : null}
    </ManageFrame>
  );
}

/**
 * The options button keeps a touch area of at least 44 by 44; its negative end margin lets it
 * reach 12 into the row's padding.
 */
const styles = StyleSheet.create({
  list: { flex: 1 },
  text: { margin: GUTTER },
  error: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: GUTTER },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 56, paddingHorizontal: GUTTER },
  name: { flex: 1 },
  more: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center', marginEnd: -12 },
});
