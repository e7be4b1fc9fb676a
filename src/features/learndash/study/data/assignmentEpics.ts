/*
 * Talks to the site for assignments: loads the list page by page, uploads a file and deletes a
 * record. Each epic waits for its request action, sends a loading action, calls the API and turns
 * the answer or the error into an action for the reducer. Loading and uploading also read the list
 * in the store, the first to find the next page and the second to tell a new record from older
 * ones. An upload can be cut short by a cancel action for the same lesson or topic.
 */
import { filter, takeUntil } from 'rxjs';

import { orGone } from '@/api/orGone';
import { errorToAction, messageToShow, messageToStore } from '@/common/errors';
import { isSameId } from '@/common/records';
import { lettersOf } from '@/common/sameLetters';
import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { pageAfter } from '@/store/listState';
import { on } from '@/store/requests';
import { changeOnce } from '@/store/sendOnce';

import {
  assignmentRequestFail,
  assignmentRequestLoading,
  assignmentRequestSuccess,
  assignmentUploadFailure,
  assignmentUploadLoading,
  assignmentUploadSuccess,
  deleteAssignmentFailure,
  deleteAssignmentLoading,
  deleteAssignmentSuccess,
} from './assignmentActions';
import { getAssignmentsListState } from './assignments';

const perPage = 10;

/**
 * Wrapped in a function because the trigger needs the store.
 */
export const loadAssignmentsRequest: Epic = (actions, store, dependencies) =>
  createEpic({
    trigger: on('ASSIGNMENT_REQUEST', () => {
      // A request is dropped while another is running or when the end was reached. A refresh gets
      // past the end because the reducer clears `isLastPage` on the same action, so the reducer
      // has to see the action before this check does.
      const { loadingState, isLastPage } = getAssignmentsListState(store.getState());
      return loadingState === 'idle' && !isLastPage;
    }),
    loadingActionBuilder: ({ refresh }) => assignmentRequestLoading(refresh),
    requestPromiseBuilder({ course_id, lesson_topic_id, refresh }, state, api, token, appId, appVersion) {
      // The page is fixed here and travels with the data, so the success action records the page
      // that was really fetched.
      const page = refresh ? 1 : pageAfter(getAssignmentsListState(state));
      const query = { per_page: perPage, page, course_id, lesson_topic_id };
      return api.fetchAssignments(token ?? '', query, appId, appVersion).then(data => ({ data, page }));
    },
    // A page that isn't full is the last: 7 records end the list. Exactly 10 leave it open, and
    // the next request, coming back with 0, ends it.
    successActionBuilder: ({ course_id, lesson_topic_id, refresh }, { data, page }) =>
      assignmentRequestSuccess(data, course_id, lesson_topic_id, page, data.length < perPage, refresh),
    errorActionBuilder: error => assignmentRequestFail(messageToStore(error)),
  })(actions, store, dependencies);

/**
 * An unknown or zero total gives 0 instead of a division by it; 512 of 2048 bytes gives 25.
 */
const percentOf = (loaded: number, total: number | undefined): number =>
  total ? Math.round((loaded * 100) / total) : 0;

/** Sites change blanks and signs in the names of files, and put something before them. */
const nameOf = (file: string) =>
  lettersOf(file)
    .toLowerCase()
    .replace(/[^\p{L}\p{N}]/gu, '');

export const uploadAssignment = createEpic({
  trigger: on('ASSIGNMENT_UPLOAD_REQUESTED'),
  loadingActionBuilder: ({ assignment, lesson_topic_id }) =>
    assignmentUploadLoading(assignment, lesson_topic_id),
  requestPromiseBuilder(
    { assignment, lesson_topic_id, uploadCallback },
    state,
    api,
    token,
    appId,
    appVersion,
  ) {
    const { name } = assignment;
    // Without the list as it was before, an older file of the same name would pass for this one.
    const { data, lesson_topic_id: listed } = getAssignmentsListState(state);
    // Stays undefined when the list belongs to another lesson or topic or hasn't been loaded.
    // Nothing can then be told to be new.
    const known = isSameId(listed, lesson_topic_id) ? data?.map(({ id }) => id) : undefined;
    return changeOnce({
      state,
      kind: 'assignment',
      place: lesson_topic_id,
      wanted: name,
      send: () =>
        api
          .uploadAssignment(assignment, lesson_topic_id, ({ loaded, total }) =>
            uploadCallback(percentOf(loaded, total)),
          )
          .then(({ data }) => data),
      // Searches the newest answer of the site, first page only, for a record that wasn't known
      // and whose title contains the file's name. With known ids 4 and 5, record 6 can match and 5
      // can't. The comparison with `false` matters: without known ids the result is undefined, and
      // no record matches.
      look: () =>
        api
          .fetchAssignments(token ?? '', { per_page: perPage, page: 1, lesson_topic_id }, appId, appVersion)
          .then(records =>
            records.find(
              ({ id, title }) =>
                known?.includes(id) === false && nameOf(title.rendered).includes(nameOf(name)),
            ),
          ),
    });
  },
  successActionBuilder: ({ assignment, lesson_topic_id }, data) =>
    assignmentUploadSuccess(assignment, data, lesson_topic_id),
  // The member is told by an alert while the failure action is being made, and the same message
  // goes into the upload's state.
  errorActionBuilder: (error, _state, { assignment, lesson_topic_id }) =>
    errorToAction(error, message => {
      dialogs.alert(t('common:message'), messageToShow(message, t), [{ text: t('common:ok') }]);
      return assignmentUploadFailure(assignment, lesson_topic_id, message);
    }),
  // After a cancel for this place the output ends, so a late success or failure can't overwrite
  // the cancelled state. A cancel for another place leaves this upload running.
  afterModifications: (output, actions, _store, { lesson_topic_id: place }) =>
    output.pipe(
      takeUntil(
        actions.pipe(
          filter(
            action => isAction(action, 'ASSIGNMENT_UPLOAD_CANCEL') && isSameId(action.lesson_topic_id, place),
          ),
        ),
      ),
    ),
});

export const deleteAssignment = createEpic({
  trigger: on('ASSIGNMENT_DELETE'),
  loadingActionBuilder: ({ id }) => deleteAssignmentLoading(id),
  // The second argument is the answer to use if the record has already gone, in the shape of a
  // real one. The id is made a number because the reducer compares strictly: "42" would leave
  // record 42 in the list.
  requestPromiseBuilder: ({ id, lesson_topic_id }, state, api) =>
    orGone(api.deleteAssignment(id, lesson_topic_id), {
      deleted: true,
      previous: { id: Number(id), title: { rendered: '' } },
    }),
  successActionBuilder: (_action, answer) => deleteAssignmentSuccess(answer),
  errorActionBuilder: error => deleteAssignmentFailure(messageToStore(error)),
});
