/*
 * Lets the user merge the topic from the route into another one. The destinations hook supplies
 * the possible targets and the current choice, local state holds what is carried over, and sending
 * joins both into one action. The outcome comes back through the merge slice, whose result goes to
 * useRegrouping and whose loading flag drives the page.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { getAvatar } from '@/common/links';
import { t } from '@/config/languages/i18n';
import { dotted } from '@/config/theme/rtl';
import type { ParamsIn } from '@/navigation/routes';
import type { TopicRecord } from '@/records/forums';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { topicToViewModel } from '@/store/viewModels/forums';
import { AppAvatar } from '@/ui/avatars/AppAvatar';

import { mergeExit, mergeStart, mergeTopic } from './regroupActions';
import { DestinationRow, keepAll, KeptSwitches, RegroupPage } from './RegroupPage';
import { type RegroupNavigation, useDestinations, useRegrouping } from './useRegrouping';

interface Props {
  navigation: RegroupNavigation;
  route: { params: { topic: TopicRecord; onActionComplete(topic: TopicRecord): void } };
}

/**
 * Registers the params with the navigation types, so that opening this route is checked against
 * Props.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    MergeTopicScreen: ParamsIn<Props>;
  }
}

/** Puts a whole discussion into another one. */
export function MergeTopicScreen({ navigation, route }: Props) {
  const { topic: record, onActionComplete } = route.params;
  const { global } = useTheme();
  const dispatch = useAppDispatch();
  const { mergeLoading, mergeResult } = useAppSelector(state => state.merge);
  const destinations = useDestinations(record.id);
  // The starting object is shared with the split screen; KeptSwitches reports changed copies, so
  // it stays as it is.
  const [kept, keep] = useState(keepAll);
  // Once true, isDone makes the page not ready, whatever mergeLoading says, and so prevents a
  // second merge of the same topic.
  const isDone = useRegrouping({
    navigation,
    result: mergeResult,
    onActionComplete,
    start: mergeStart,
    exit: mergeExit,
  });
  // Undefined while there is no destination, which also keeps the page from being ready.
  const { chosen } = destinations;
  const topic = topicToViewModel(record, { t });
  return (
    <RegroupPage
      navigation={navigation}
      action={t('topic:merge')}
      isSending={mergeLoading}
      isReady={chosen !== undefined && !isDone}
      send={() => {
        // Merging topic 12 into topic 40 with tags switched off sends topicId 12,
        // destinationTopicId 40 and tagsValue false, with the other two values true. Destinations
        // carry their id as ID, the record as id.
        if (chosen) dispatch(mergeTopic({ topicId: record.id, destinationTopicId: chosen.ID, ...kept }));
      }}
      info={t('topic:mergeInfo')}
      warning={t('topic:mergeUndoneLabel')}
      subject={
        <View style={styles.topic}>
          <AppAvatar
            size={44}
            source={{ uri: getAvatar(topic.author.avatar, 96) }}
            name={topic.author.name}
          />
          <View style={styles.texts}>
            <Text style={global.itemMeta}>{topic.author.name}</Text>
            <Text style={global.itemTitle}>{topic.title}</Text>
            <Text style={global.itemMeta}>{dotted([topic.voiceCount, topic.replyCount])}</Text>
          </View>
        </View>
      }
    >
      <DestinationRow
        destinations={destinations}
        label={t('topic:mergeWithLabel')}
        emptyText={t('topic:noOtherTopics')}
        navigation={navigation}
      />
      <KeptSwitches kept={kept} onChange={keep} />
    </RegroupPage>
  );
}

const styles = StyleSheet.create({
  topic: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  texts: { flex: 1, gap: 2 },
});
