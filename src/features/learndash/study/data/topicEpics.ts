/*
 * Turns the two topic requests, loading one and marking one complete, into actions for loading,
 * success and failure. Both epics read the store when the request comes in, put out the loading
 * action, call the server and then look up the next topic, so success waits for that second
 * answer. With mergeMap, requests for several topics run side by side.
 */
import { catchError, concat, filter, map, mergeMap, type Observable, of } from 'rxjs';

import { isSameId } from '@/common/records';
import type { LearnTopicRecord } from '@/records/learndash';
import { isAction } from '@/store/actions';
import type { Epic } from '@/store/epic';
import { orFailure } from '@/store/orFailure';
import { on } from '@/store/requests';

import {
  singleTopicFailure,
  singleTopicLoading,
  singleTopicSuccess,
  topicCompleteFailure,
  topicCompleteLoading,
  topicCompleteSuccess,
} from '../../courses/data/topicActions';
import { getCourseAssociatedCookie, getTopicCompletionCookie } from '../../courses/data/watchedCookies';
import { tellIncomplete } from '../../courses/tellIncomplete';
import { latestAnswer } from '../../latestAnswer';
import { requestsOf } from '../../ObservableRequestSelector';

/** The next topic may still be closed: that takes nothing from this one. */
const orNone = (next: Observable<LearnTopicRecord>) => next.pipe(catchError(() => of(undefined)));

export const loadSingleTopic: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('SINGLE_TOPIC_LOAD_REQUEST')),
    mergeMap(({ topic: { id, lesson, course }, courseId }) => {
      const state = store.getState();
      const requests = requestsOf(state, dependencies);
      const cookie = getCourseAssociatedCookie(state, courseId ?? '');
      // The id of the next topic comes out of the embedded part, which is why the request below
      // asks for _embed. No id, or a refused next topic, gives undefined, and the success action
      // still goes out.
      const loadNext = ({ _embedded }: LearnTopicRecord) => {
        const next = _embedded?.next_topic?.[0]?.id;
        return next
          ? orNone(requests.getSingleTopic(next, { lesson_id: lesson, course_id: course, _embed: true }))
          : of(undefined);
      };
      // concat sends the loading action before it subscribes to the fetch. The predicate picks out
      // the completion of this same topic and passes over that of others.
      return concat(
        of(singleTopicLoading(id)),
        latestAnswer(
          actions,
          action => isAction(action, 'SINGLE_TOPIC_COMPLETE_SUCCESS') && isSameId(action.topic.id, id),
          () => requests.getSingleTopic(id, { lesson_id: lesson, course_id: courseId, _embed: true }, cookie),
        ).pipe(
          mergeMap(topic => loadNext(topic).pipe(map(next => singleTopicSuccess(topic, next)))),
          orFailure(message => singleTopicFailure(message, id)),
        ),
      );
    }),
  );

export const completeTopic: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('SINGLE_TOPIC_COMPLETE_REQUEST')),
    mergeMap(({ action, id, lessonId, courseId }) => {
      const state = store.getState();
      const requests = requestsOf(state, dependencies);
      const cookie = getTopicCompletionCookie(state, id, lessonId);
      // Unlike in loadSingleTopic, the id stands directly in next_topic here, and the next topic
      // is asked for without lesson or course.
      const loadNext = ({ next_topic: next }: LearnTopicRecord) =>
        next ? orNone(requests.getSingleTopic(next, { _embed: true })) : of(undefined);
      // Without an embedded course in the answer, success carries a bare { id: courseId }, so its
      // reader can't count on other course fields.
      return concat(
        of(topicCompleteLoading(id, lessonId, courseId)),
        requests.completeTopic(id, lessonId, courseId, action, cookie ? { Cookie: cookie } : undefined).pipe(
          mergeMap(topic =>
            loadNext(topic).pipe(
              map(next =>
                topicCompleteSuccess(topic, topic._embedded?.course?.[0] ?? { id: courseId }, next),
              ),
            ),
          ),
          orFailure(reason => {
            // The state is the one read when the request came in, not at the time of the failure.
            tellIncomplete('topic', reason, state);
            return topicCompleteFailure(reason, reason);
          }),
        ),
      );
    }),
  );
