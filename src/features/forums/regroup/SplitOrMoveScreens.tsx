/*
 * Moves a reply out of its topic into a new or an existing one. Both screens share one form
 * component, which holds the destination and title and builds the arguments. Each screen adds its
 * own slice of the store and its own action, and splitting adds the switches for what is kept.
 * Results return through the store to useRegrouping, whose isDone closes the form to further
 * sending.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { decodeHtmlEntities } from '@/common/entities';
import { t } from '@/config/languages/i18n';
import type { ParamsIn } from '@/navigation/routes';
import type { ReplyRecord, TopicRecord } from '@/records/forums';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { replyToViewModel } from '@/store/viewModels/forums';
import { Field } from '@/ui/inputs/Field';

import { moveExit, moveReply, type MoveReplyArgs, splitExit, splitReply, splitStart } from './regroupActions';
import { DestinationRow, keepAll, KeptSwitches, RegroupPage, SwitchRow } from './RegroupPage';
import { type RegroupNavigation, useDestinations, useRegrouping } from './useRegrouping';

interface Props {
  navigation: RegroupNavigation;
  route: {
    params: {
      topic: TopicRecord;
      reply: ReplyRecord;
      prefix: string; // before the title of a new discussion
      onActionComplete(topic: TopicRecord): void;
    };
  };
}

/**
 * Both routes take the same params, so a caller can open either with one set.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    SplitReplyScreen: ParamsIn<Props>;
    MoveReplyScreen: ParamsIn<Props>;
  }
}

/**
 * Besides telling the screens apart, kind is built into translation keys, so a new kind needs its
 * own set of texts.
 */
interface FormProps extends Props {
  kind: 'split' | 'move';
  isSending: boolean;
  isDone: boolean;
  send(args: MoveReplyArgs): void;
  children?: React.ReactNode;
}

/**
 * These keys end in the kind with a capital letter, so the templates used below can't produce
 * them.
 */
const emptyTexts = { split: 'topic:noOtherTopicsSplit', move: 'topic:noOtherTopicsMove' } as const;

/** Where a reply goes: into a new discussion, or into another one. */
function RegroupReply({ navigation, route, kind, isSending, isDone, send, children }: FormProps) {
  const { topic, reply, prefix } = route.params;
  const { global } = useTheme();
  // Called whichever way the switch stands, because a hook can't depend on a condition.
  const destinations = useDestinations(topic.id);
  const [isNew, setNew] = useState(true);
  // Computed for the first render's state; later changes of the params don't overwrite what has
  // been typed. The rendered title can contain HTML entities, which a text field would show
  // literally, so they are decoded first.
  const [title, setTitle] = useState(`${prefix} ${decodeHtmlEntities(topic.title.rendered)}`);
  const { author, title: replyTitle } = replyToViewModel(reply);
  // Three cases: 0 asks for a new topic, a chosen topic gives its ID, such as 40, and undefined
  // means nothing is chosen yet. As 0 is valid but falsy, the checks below must compare with
  // undefined; a plain truth test would block each new topic.
  const destinationTopicId = isNew ? 0 : destinations.chosen?.ID;
  return (
    <RegroupPage
      navigation={navigation}
      action={t(`topic:${kind}`)}
      isSending={isSending}
      isReady={destinationTopicId !== undefined && !isDone}
      send={() => {
        // The title is sent in both modes; for an existing destination it goes along with an id
        // other than 0.
        if (destinationTopicId !== undefined)
          send({
            topicId: topic.id,
            sourceReplyId: reply.id,
            destinationTopicId,
            destinationTopicTitle: title,
          });
      }}
      info={t(`topic:${kind}Info`)}
      warning={t(`topic:${kind}UndoneLabel`)}
      subject={
        <View style={styles.reply}>
          <Text style={global.itemName}>{author.fullname}</Text>
          <Text numberOfLines={1} style={[global.itemMeta, styles.title]}>
            {replyTitle}
          </Text>
        </View>
      }
    >
      <SwitchRow label={t('topic:newTopic')} value={isNew} onChange={setNew} />
      {isNew ? (
        <Field
          label={t('topic:newTopicLabel')}
          value={title}
          onChangeText={setTitle}
          autoCapitalize="none"
          autoCorrect
          returnKeyType="next"
          submitBehavior="submit"
        />
      ) : (
        <DestinationRow
          destinations={destinations}
          label={t(`topic:${kind}WithLabel`)}
          emptyText={t(emptyTexts[kind])}
          navigation={navigation}
        />
      )}
      {children}
    </RegroupPage>
  );
}

/** Takes a reply and all that follow it out of a discussion. */
export function SplitReplyScreen(props: Props) {
  const { topic, onActionComplete } = props.route.params;
  const dispatch = useAppDispatch();
  const { splitLoading, splitResult: result } = useAppSelector(state => state.split);
  // Held here and not in the shared form, since moving has no such switches.
  const [kept, keep] = useState(keepAll);
  const isDone = useRegrouping({
    navigation: props.navigation,
    result,
    onActionComplete,
    start: splitStart,
    exit: splitExit,
  });
  // The form's arguments are completed with the kept values and splitOption 'reply'. The topicId
  // repeats what the form has already set, as both read the same params.
  return (
    <RegroupReply
      {...props}
      kind="split"
      isSending={splitLoading}
      isDone={isDone}
      send={args => dispatch(splitReply({ ...args, ...kept, topicId: topic.id, splitOption: 'reply' }))}
    >
      <KeptSwitches kept={kept} onChange={keep} />
    </RegroupReply>
  );
}

/** Takes a single reply out of a discussion. */
export function MoveReplyScreen(props: Props) {
  const dispatch = useAppDispatch();
  const { moveLoading, moveResult: result } = useAppSelector(state => state.move);
  const { onActionComplete } = props.route.params;
  // Merging and splitting pass a start action as well; moving passes exit alone.
  const isDone = useRegrouping({ navigation: props.navigation, result, onActionComplete, exit: moveExit });
  // The form already builds complete MoveReplyArgs, so they are dispatched unchanged, and no
  // children are needed.
  return (
    <RegroupReply
      {...props}
      kind="move"
      isSending={moveLoading}
      isDone={isDone}
      send={args => dispatch(moveReply(args))}
    />
  );
}

const styles = StyleSheet.create({
  reply: { flexDirection: 'row', alignItems: 'baseline', gap: 10 },
  title: { flex: 1 },
});
