import type { ReplyRecord, TopicRecord } from '@/records/forums';

/**
 * What members and moderators do with a discussion or a reply, one request each. The name of its actions begins with
 * `prefix`; `action` is the site's word for it, `state` the switch of the record that it turns.
 */
const topicOperation = <P extends string>(
  prefix: P,
  action: string,
  state: keyof NonNullable<TopicRecord['action_states']>,
) => ({ record: 'topic', prefix, action, state }) as const;

const replyOperation = <P extends string>(
  prefix: P,
  action: string,
  state: keyof NonNullable<ReplyRecord['action_states']>,
) => ({ record: 'reply', prefix, action, state }) as const;

export const operations = {
  subscribe: topicOperation('TOPIC_SUBSCRIBE', 'subscribe', 'subscribed'),
  unsubscribe: topicOperation('TOPIC_UNSUBSCRIBE', 'subscribe', 'subscribed'),
  favourite: topicOperation('TOPIC_FAVOURITE', 'favorite', 'favorited'),
  unfavourite: topicOperation('TOPIC_UNFAVOURITE', 'favorite', 'favorited'),
  close: topicOperation('TOPIC_CLOSE', 'close', 'open'),
  open: topicOperation('TOPIC_OPEN', 'close', 'open'),
  stick: topicOperation('TOPIC_STICK', 'sticky', 'sticky'),
  unstick: topicOperation('TOPIC_UNSTICK', 'sticky', 'sticky'),
  superstick: topicOperation('TOPIC_SUPERSTICK', 'super_sticky', 'super_sticky'),
  spamTopic: topicOperation('TOPIC_SPAM', 'spam', 'spam'),
  unspamTopic: topicOperation('TOPIC_UNSPAM', 'spam', 'spam'),
  trashTopic: topicOperation('TOPIC_TRASH', 'trash', 'trash'),
  spamReply: replyOperation('REPLY_SPAM', 'spam', 'spam'),
  unspamReply: replyOperation('REPLY_UNSPAM', 'spam', 'spam'),
  trashReply: replyOperation('REPLY_TRASH', 'trash', 'trash'),
} as const;

export type OperationName = keyof typeof operations;
type NamesOf<R> = {
  [N in OperationName]: (typeof operations)[N]['record'] extends R ? N : never;
}[OperationName];
export type TopicOperation = NamesOf<'topic'>;
export type ReplyOperation = NamesOf<'reply'>;

type PrefixOf<N extends OperationName> = (typeof operations)[N]['prefix'];
type Stage = 'IN_PROGRESS' | 'SUCCESS';
type OnTopic = { [T in `${PrefixOf<TopicOperation>}_${Stage}`]: { topic: TopicRecord } } & {
  [T in `${PrefixOf<TopicOperation>}_FAILURE`]: { topic: TopicRecord; errorCode: string };
};

declare module '@/store/actions' {
  interface ActionPayloads extends OnTopic {}
}

export const onTopic = (name: TopicOperation, topic: TopicRecord) => ({
  type: `${operations[name].prefix}_REQUESTED`,
  topic,
});

export const onReply = (name: ReplyOperation, reply: ReplyRecord) => ({
  type: `${operations[name].prefix}_REQUESTED`,
  reply,
});

/** The state that is asked for. Only "close" has a switch that stands the other way round. */
export function wantedState(name: OperationName, record: TopicRecord | ReplyRecord): boolean {
  const { state, action } = operations[name];
  const isOn = Boolean((record.action_states as Partial<Record<string, boolean>> | undefined)?.[state]);
  return action === 'close' ? isOn : !isOn;
}
