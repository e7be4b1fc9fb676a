/*
 * Builds the table of action types for the names in `mpActionNames`. The four failures listed here
 * go under a shorter text than their name, so the name and the text aren't interchangeable.
 */
import { createActionTable } from '@/store/actionTypes';

import type { mpActionNames } from './actionNames';

const shorterTexts = {
  MP_LMS_SINGLE_LESSON_START_REQUEST_FAILURE: 'MP_LMS_SINGLE_LESSON_START_FAILURE',
  MP_LMS_SINGLE_LESSON_COMPLETE_REQUEST_FAILURE: 'MP_LMS_SINGLE_LESSON_COMPLETE_FAILURE',
  MP_LMS_SINGLE_ASSIGNMENT_START_REQUEST_FAILURE: 'MP_LMS_SINGLE_ASSIGNMENT_START_FAILURE',
  MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_REQUEST_FAILURE: 'MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_FAILURE',
} as const;

/** For customers' code, like `ActionTypes`. */
export const MPLMSActionTypes = createActionTable<(typeof mpActionNames)[number], typeof shorterTexts>(
  shorterTexts,
);
