/*
 * Deletes a topic of a group after the user has decided about its posts: they move to another
 * topic, or nothing is named to take them. The choice and the chosen target are held here, and
 * together they decide whether the button at the bottom can be pressed. The other topics come from
 * the store as they stand there, since this screen asks for none itself. Confirming sends the
 * request and goes back straight away.
 */
import { CommonActions } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { deleteTopicRequest } from '@/kits/groups/topics/groupTopicActions';
import { getGroupTopicsState } from '@/kits/groups/topics/groupTopics';
import { keyboard } from '@/platform/keyboard';
import type { ActivityTopicRecord } from '@/records/activity';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { Icon } from '@/ui/icons/Icon';
import { ChoiceSheet } from '@/ui/inputs/ChoiceSheet';
import { fieldBox } from '@/ui/inputs/Field';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';

import { BottomButton } from './BottomButton';
import { ChoiceRow } from './ChoiceRow';
import type { TopicScreenProps } from './params';

/** What becomes of the posts of a topic that goes. */
export function DeleteTopic({ navigation, route }: TopicScreenProps) {
  const { group, topic } = route.params;
  const theme = useTheme();
  const { global, colors } = theme;
  const dispatch = useAppDispatch();
  const topics = useAppSelector(state => getGroupTopicsState(state, group.id).topics);
  // Moving is preselected, so the screen opens with the confirm button disabled until a target is
  // picked or the other choice is made.
  const [choice, setChoice] = useState<'move' | 'delete'>('move');
  // A picked target stays when the choice switches to 'delete', so it is there again on the way
  // back. That is why confirm checks the choice as well and doesn't go by the target alone.
  const [target, setTarget] = useState<ActivityTopicRecord>();
  const [isPicking, setPicking] = useState(false);
  // A topic can't take over its own posts, so it is left out of the candidates. If it is the
  // group's only topic, the sheet shows a note in place of rows.
  const others = topics.filter(({ topic_id: id }) => id !== topic?.topic_id);
  const isMoving = choice === 'move';
  // 'move' without a target gives false, 'move' with one gives true, and 'delete' gives true
  // whatever the target is.
  const isReady = !isMoving || target !== undefined;

  const confirm = () => {
    // The topic is optional in the route's params. Without one a press sends nothing and the
    // screen stays open.
    if (!topic) return;
    // The third argument is the topic that takes the posts, or null. Moving to topic 7 sends 7;
    // with 'delete' the && yields false, which || turns into null, even if 7 was picked earlier.
    dispatch(deleteTopicRequest(group.id, topic.topic_id, (isMoving && target?.topic_id) || null));
    // Leaves without waiting for the outcome of the request.
    navigation.dispatch(CommonActions.goBack());
  };
  return (
    <ManageFrame navigation={navigation} title="" backLabel="">
      <ScrollView contentContainerStyle={styles.page}>
        <Text role="heading" style={global.screenTitle}>
          {t('group:manageTopicsDeleteMove', { topicName: titleTrim(topic?.name) || 'Topic' })}
        </Text>
        <Text style={[global.itemAltDesc, styles.text]}>{t('group:manageTopicsDeleteMoveDesc')}</Text>
        <View role="radiogroup">
          <ChoiceRow
            label={t('group:manageTopicsDeleteMoveMove')}
            isSelected={isMoving}
            onPress={() => setChoice('move')}
          />
          {isMoving ? (
            <AppTouchableOpacity
              onPress={() => {
                // The keyboard goes first, so that it isn't in the way of the sheet that opens
                // from below.
                keyboard.dismiss();
                setPicking(true);
              }}
              style={[fieldBox(theme), styles.select]}
            >
              <Text style={[global.text, styles.label, !target && { color: colors.searchPlaceholderColor }]}>
                {target ? titleTrim(target.name) : 'Select a topic'}
              </Text>
              <Icon fontIconName="angle-down" weight={400} size={20} tintColor={colors.descLightTextColor} />
            </AppTouchableOpacity>
          ) : null}
          <ChoiceRow
            label={t('group:manageTopicsDeleteMoveDelete')}
            isSelected={!isMoving}
            onPress={() => setChoice('delete')}
          />
        </View>
      </ScrollView>
      <BottomButton
        label={t('common:confirm')}
        isSecondary={!isReady}
        disabled={!isReady}
        onPress={confirm}
      />
      <ChoiceSheet
        visible={isPicking}
        onHide={() => setPicking(false)}
        bar={
          <BottomSheetHeader
            title={t('group:manageTopicsGroupTopic').toUpperCase()}
            global={global}
            onClose={() => setPicking(false)}
          />
        }
      >
        <View style={styles.rows}>
          {others.isEmpty() ? (
            <Text style={[global.caption, styles.text]}>{t('group:manageTopicsNoTopics')}</Text>
          ) : (
            others.map(other => (
              <ChoiceRow
                key={other.topic_id}
                label={titleTrim(other.name)}
                onPress={() => {
                  // The whole record is kept, as the field above shows its name and confirm needs
                  // its id. Closing the sheet in another way leaves an earlier pick as it was.
                  setTarget(other);
                  setPicking(false);
                }}
              >
                {other.is_global_activity ? (
                  <Icon fontIconName="globe" weight={400} size={18} tintColor={colors.descLightTextColor} />
                ) : null}
              </ChoiceRow>
            ))
          )}
        </View>
      </ChoiceSheet>
    </ManageFrame>
  );
}

const styles = StyleSheet.create({
  page: { padding: GUTTER },
  text: { marginVertical: 12 },
  rows: { paddingHorizontal: GUTTER },
  select: {
    flexDirection: 'row',
    alignItems: 'center',
    marginVertical: 10,
  },
  label: { flex: 1 },
});
