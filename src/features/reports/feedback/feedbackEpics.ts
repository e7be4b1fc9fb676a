import { errorToAction } from '@/common/errors';
import type { FormBody } from '@/platform/http/types';
import { createEpic } from '@/store/createEpic';
import { on } from '@/store/requests';
import type { RootState } from '@/store/state';

import { emailOf } from '../emailOf';
import {
  appFeedbackFailure,
  appFeedbackLoading,
  type appFeedbackRequest,
  appFeedbackSuccess,
} from './feedbackActions';

const emailField = 'fields[Email]';

/**
 * The team answers to the account's address, unless the member has given another. A moderator who looks through another
 * member's eyes still writes for themselves.
 */
function withEmail({ form }: FormBody, { user }: RootState): FormBody {
  if (form.some(({ name }) => name === emailField)) return { form };
  return { form: [...form, { name: emailField, value: emailOf(user.restoreUser ?? user.userObject) }] };
}

export const sendAppFeedback = createEpic({
  trigger: on('APP_FEEDBACK_REQUEST'),
  loadingActionBuilder: appFeedbackLoading,
  requestPromiseBuilder: ({ params }: ReturnType<typeof appFeedbackRequest>, state, api) =>
    api.sendAppFeedback(withEmail(params, state)),
  successActionBuilder: appFeedbackSuccess,
  errorActionBuilder: error => errorToAction(error, appFeedbackFailure),
});
