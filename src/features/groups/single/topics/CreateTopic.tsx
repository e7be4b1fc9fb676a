/*
 * Edits the name and the posting permission of a group topic, new or existing. What the user
 * enters is kept apart from the stored values: until a field is touched it follows the topic in
 * the store, or else the one from the route. Saving sends both values, plus the list of untouched
 * ones for an existing topic, and leaves the screen without waiting for the answer. Depending on a
 * site setting, the name is typed in a field or picked in NamePicker.
 */
import { CommonActions } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import {
  createTopicRequest,
  fetchTopicsRequest,
  type TopicPermission,
  updateTopicRequest,
} from '@/kits/groups/topics/groupTopicActions';
import { getGroupTopicsState } from '@/kits/groups/topics/groupTopics';
import { keyboard } from '@/platform/keyboard';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { isPlatformSettingEnabled } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { FormScrollView } from '@/ui/FormScrollView';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { Icon } from '@/ui/icons/Icon';
import { Field, fieldBox } from '@/ui/inputs/Field';

import { BottomButton } from './BottomButton';
import { ChoiceRow } from './ChoiceRow';
import { NamePicker } from './NamePicker';
import type { TopicScreenProps } from './params';

/** Who may post; sites don't translate these. */
const permissions: Record<TopicPermission, string> = {
  members: 'All group members',
  mods: 'Organizers and Moderators Only',
  admins: 'Organizers Only',
};

/** A new topic, or one that gets another name or other people who may post in it. */
export function CreateTopic({ navigation, route }: TopicScreenProps) {
  const { group, topic } = route.params;
  const theme = useTheme();
  const { global, colors } = theme;
  const dispatch = useAppDispatch();
  const naming = useAppSelector(state => isPlatformSettingEnabled(state)(Settings.GROUP_TOPIC_OPTIONS_TYPE));
  // The topic in the route may be out of date, so the list in the store is searched for the same
  // id. For a new topic there is nothing to find.
  const newest = useAppSelector(state =>
    getGroupTopicsState(state, group.id).topics.find(({ topic_id: id }) => id === topic?.topic_id),
  );
  const isEdit = topic !== undefined;
  // Only an edit needs current values, so a new topic fetches nothing here.
  useEffect(() => {
    if (isEdit) dispatch(fetchTopicsRequest(group.id, 1, true));
  }, [dispatch, group.id, isEdit]);
  const known = newest ?? topic;
  // undefined means untouched. An emptied field holds '' instead, and the ?? below keeps it, so
  // the old name doesn't jump back while somebody is typing.
  const [newName, setName] = useState<string>();
  const [newPermission, setPermission] = useState<TopicPermission>();
  const name = newName ?? titleTrim(known?.name);
  // Here || rather than ?? lets an empty permission_type fall back to 'members' too.
  const permission = newPermission ?? (known?.permission_type || 'members');
  const [isPicking, setPicking] = useState(false);
  // Only the name is locked for such a topic; its permission can still be changed.
  const isFixed = topic?.is_global_activity === true;

  const save = () => {
    // A name of spaces alone isn't saved, and the screen stays open.
    if (!name.trim()) return;
    const data = {
      title: name,
      permission_type: permission,
      item_type: 'groups',
      item_id: group.id,
    } as const;
    // data carries a value for both fields, so this tells which ones the user left alone: changing
    // just the permission gives ['title']. Tapping the permission that is already selected still
    // counts as a choice.
    const untouched = [
      ...(newName === undefined ? (['title'] as const) : []),
      ...(newPermission === undefined ? (['permission_type'] as const) : []),
    ];
    // The route's topic, not the one from the store, decides between update and create, so an edit
    // stays an edit even if the list hasn't loaded.
    dispatch(
      topic
        ? updateTopicRequest(group.id, topic.topic_id, data, untouched)
        : createTopicRequest(group.id, data),
    );
    navigation.dispatch(CommonActions.goBack());
  };
  return (
    <ManageFrame
      navigation={navigation}
      title=""
      backLabel={topic ? 'group:manageTopicEdit' : 'group:manageTopicCreate'}
    >
      <FormScrollView contentContainerStyle={styles.page}>
        <Text style={global.itemTitle}>{t('group:manageTopicsName')}</Text>
        {naming === 'create_own_topics' ? (
          <Field
            value={name}
            onChangeText={setName}
            editable={!isFixed}
            aria-label={t('group:manageTopicsName')}
            placeholder={t('group:manageTopicsNamePlaceholder')}
            style={styles.field}
          />
        ) : (
          <AppTouchableOpacity
            accessibilityLabel={[t('group:manageTopicsName'), name].filter(Boolean).join(', ')}
            disabled={isFixed}
            onPress={() => {
              keyboard.dismiss();
              setPicking(true);
            }}
            style={[fieldBox(theme), styles.field, styles.row]}
          >
            <Text style={[global.text, styles.name]}>{name}</Text>
            {isFixed ? (
              <Icon fontIconName="globe" weight={400} size={20} tintColor={colors.descLightTextColor} />
            ) : null}
          </AppTouchableOpacity>
        )}
        <Text style={[global.itemTitle, styles.next]}>{t('group:manageTopicsPostPermission')}</Text>
        <View role="radiogroup">
          {(Object.keys(permissions) as TopicPermission[]).map(value => (
            <ChoiceRow
              key={value}
              label={permissions[value]}
              isSelected={value === permission}
              onPress={() => setPermission(value)}
            />
          ))}
        </View>
      </FormScrollView>
      <BottomButton label={t('group:manageTopicsSaveTopic')} onPress={save} />
      <NamePicker
        visible={isPicking}
        mayInvent={naming !== 'only_from_activity_topics'}
        onPick={setName}
        onClose={() => setPicking(false)}
      />
    </ManageFrame>
  );
}

const styles = StyleSheet.create({
  page: { padding: GUTTER },
  field: { marginTop: 8 },
  row: { flexDirection: 'row', alignItems: 'center' },
  name: { flex: 1 },
  next: { marginTop: 24 },
});
