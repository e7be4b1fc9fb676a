/*
 * Turns requests to post or correct replies and topics into API calls, and reports each outcome as
 * an action. createSendEpic holds the common course: ignore a request while another is being sent,
 * complete the arguments from the site where needed, send, then emit success, failure or stopped.
 * New posts go through sendOnce, which also gets a way to look up the member's latest posts;
 * corrections call the update directly.
 */
import { concat, filter, map, merge, mergeMap, of, take, takeUntil } from 'rxjs';

import type { Cancelable } from '@/api/cancelable';
import type { ReplyRecord, TopicRecord } from '@/records/forums';
import type { ActionPayloads, AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies, Epic } from '@/store/epic';
import { orFailure } from '@/store/orFailure';
import { getOwnId } from '@/store/ownId';
import { on } from '@/store/requests';
import { sendOnce } from '@/store/sendOnce';
import type { RootState } from '@/store/state';

import * as topicActions from '../forum/newTopicActions';
import { askForReply, askForTopic } from '../lists/singleRequests';
import { getRepliesCache } from '../topic/repliesCache';
import * as replyActions from '../topic/singleTopicActions';
import { attachedIds } from './attached';
import { authorOf } from './keptPosts';
import { mergeTags } from './tags';

type Api = ReturnType<Dependencies['getApi']>;

interface Sending<A, R> {
  request: keyof ActionPayloads;
  exit: keyof ActionPayloads;
  isSending(state: RootState): boolean;
  send(api: Api, args: A, state: RootState): Cancelable<R>;
  /** What has to be looked up on the site first. */
  complete?(api: Api, args: A, state: RootState): Cancelable<A> | undefined;
  loading(): AnyAction;
  /**
   * Gets the args as complete has left them, with merged tags, and not as the action carried them.
   */
  success(record: R, args: A): AnyAction;
  failure(errorCode: string): AnyAction;
  stopped(): AnyAction; // nobody waits for the answer any more
}

/** What a composer sends. Whoever leaves it before the answer comes hears no more of it. */
const createSendEpic =
  <A, R>(sending: Sending<A, R>): Epic =>
  (actions, { getState }, { getApi }) =>
    actions.pipe(
      filter(on(sending.request, () => !sending.isSending(getState()))),
      mergeMap(action => {
        // The shape is only asserted here, so the action named by request must carry args of type
        // A.
        const { args: written } = action as unknown as { args: A };
        const api = getApi(getState().config);
        // Without a lookup, the args are sent as written.
        const completing = sending.complete?.(api, written, getState());
        // The failure handler stands behind both steps, so a lookup that fails is reported like a
        // failed send, and nothing is sent after it.
        const answer = (completing ? asObservable(completing) : of(written)).pipe(
          mergeMap(args =>
            asObservable(sending.send(api, args, getState())).pipe(
              map(record => sending.success(record, args)),
            ),
          ),
          orFailure(sending.failure),
        );
        const exit = actions.pipe(filter(on(sending.exit)), take(1));
        // The loading action goes out before the answer is subscribed to. After it comes one
        // outcome at most: an exit cuts the answer off and yields stopped, while an answer that
        // comes first ends the wait for an exit, so leaving later emits nothing.
        return concat(
          of(sending.loading()),
          merge(answer.pipe(takeUntil(exit)), exit.pipe(map(sending.stopped))).pipe(take(1)),
        );
      }),
    );

/**
 * The author is read from the embedded user, so authorOf needs _embed here.
 */
const newestOwn = (state: RootState) => ({
  _embed: true,
  author: getOwnId(state),
  per_page: 10,
  order: 'desc',
});

/**
 * Only null or undefined leads to the rendered text; an empty raw text stays empty.
 */
const textOf = ({ content }: TopicRecord | ReplyRecord) => content?.raw ?? content?.rendered;

/** Forums refuse a discussion without these, also when its author has changed something else. */
const requiredOf = (topic: TopicRecord) => ({
  title: topic.title.raw ?? topic.title.rendered,
  content: textOf(topic),
  forumId: topic.forum_id,
  subscribe: topic.action_states?.subscribed,
});

const gone = { code: 'bbp_rest_reply_invalid_id', data: { status: 404 } };

/**
 * A missing record or missing action_states counts as not hidden, so a reply that isn't in the
 * cache is taken as visible.
 */
const isHidden = ({ action_states: is }: Partial<ReplyRecord> = {}) => Boolean(is?.trash || is?.spam);

export const newReply = createSendEpic({
  request: 'NEW_REPLY_REQUESTED',
  exit: 'NEW_REPLY_EXIT',
  isSending: ({ singleTopic }) => singleTopic.newReplyLoading,
  send(api, args: replyActions.WrittenReply, state) {
    // The default '' doesn't touch args.content, which is why the test for a text left alone reads
    // args.content and not content.
    const { edit, edit_reply_id: id = 0, topicId: parent, replyTo, content = '' } = args;
    // Read before the update, because the answer is compared with it. A reply already known as
    // trashed or spam can be corrected without an error; one not known as hidden that comes back
    // so ends as a failure.
    const wasHidden = isHidden(getRepliesCache(state).get(String(id)));
    const update = (text: string | undefined) =>
      api.updateReply({ ...args, content: text, edit_reply_id: id }).then(reply => {
        // Sites also take corrections of what a moderator has put away meanwhile, where nobody reads them.
        if (isHidden(reply) && !wasHidden) throw gone;
        return reply;
      });
    // A forum takes no reply without a text: one that its author has left alone goes as it is by now.
    if (edit && args.content === undefined)
      return askForReply(api, state, parent, id).then(reply => update(reply && textOf(reply)));
    if (edit) return update(content);
    // Place and text have the same form as in the records that look returns: the topic paired with
    // the reply that is answered. A change to one side has to be made on the other.
    return sendOnce({
      state,
      kind: 'forum reply',
      place: [parent, replyTo],
      files: attachedIds(args),
      text: content,
      send: () => api.newReply(args),
      look: () =>
        api.fetchReplies({ ...newestOwn(state), orderby: 'date' }).then(replies =>
          replies.map(record => ({
            author: authorOf(record),
            place: [record.parent, record.reply_to],
            text: textOf(record),
            date: record.date_gmt,
            record,
          })),
        ),
    });
  },
  complete: (api, args: replyActions.WrittenReply, state) => {
    const { tags, tagsBefore, subscribe, subscribeBefore, topicId } = args;
    // An empty string counts as given, so taking away the last tag is still merged.
    const isTagged = tags !== undefined && tagsBefore !== undefined;
    // Nothing needs looking up when there are no tags to merge and the member has changed the
    // subscription: the args then say it all.
    if (!isTagged && subscribe !== subscribeBefore) return undefined;
    // With 'a,b' before, 'a,c' after and 'a,b,d' on the site by now, b goes, c is added and d
    // stays. A subscription the member left alone takes the site's present value, or stays as
    // written if the site names none.
    const request = askForTopic(api, state, topicId).then(
      ({ topic_tags: now = '', action_states: { subscribed = subscribe } = {} }) => ({
        ...args,
        ...(isTagged && { tags: mergeTags(now, tagsBefore, tags) }),
        ...(subscribe === subscribeBefore && { subscribe: subscribed }),
      }),
    );
    // With tags to merge, a failed lookup fails the reply, as the written tags may be out of date.
    return isTagged ? request : request.catch(() => args); // for the subscription alone no reply waits
  },
  loading: replyActions.newReplyLoading,
  success: replyActions.newReplySuccess,
  failure: replyActions.newReplyFailure,
  stopped: replyActions.newReplyStopped,
});

export const newTopicEpic = createSendEpic({
  request: 'NEW_TOPIC_REQUESTED',
  exit: 'NEW_TOPIC_EXIT',
  isSending: ({ singleForum }) => singleForum.newTopicLoading,
  send(api, args: topicActions.WrittenTopic, state) {
    if (args.action === 'edit') return api.updateTopic(args);
    return sendOnce({
      state,
      kind: 'discussion',
      place: args.forumId,
      files: attachedIds(args),
      text: `${args.title} ${args.content}`,
      send: () => api.newTopic(args),
      // The query is limited to one forum, so a record without forum_id is taken to belong there.
      // Title and text are joined by a blank as in the text above, which lets the two be compared.
      look: () =>
        api.fetchTopics({ ...newestOwn(state), parent: args.forumId, orderby: 'date' }).then(topics =>
          topics.map(record => ({
            author: authorOf(record),
            place: record.forum_id ?? args.forumId,
            text: `${record.title.raw ?? record.title.rendered} ${textOf(record)}`,
            date: record.date_gmt,
            record,
          })),
        ),
    });
  },
  complete(api, args: topicActions.WrittenTopic, state) {
    const { action, id, topic_tags: tags, tagsBefore = '' } = args;
    if (action !== 'edit') return undefined;
    // Later spreads win: the site's present values fill the gaps, the written args replace them,
    // and merged tags come last. A key that is present but undefined in args would still replace a
    // required value, so unchanged fields have to be left out.
    return askForTopic(api, state, id).then(topic => ({
      ...requiredOf(topic),
      ...args,
      ...(tags !== undefined && { topic_tags: mergeTags(topic.topic_tags ?? '', tagsBefore, tags) }),
    }));
  },
  loading: topicActions.newTopicLoading,
  success: topicActions.newTopicSuccess,
  failure: topicActions.newTopicFailure,
  stopped: topicActions.newTopicStopped,
});
