import { errorToAction } from '@/common/errors';
import type { AnyAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';

import type { FormPrefix } from './formSlice';

/** Loads a form of the account settings. `tab` is the site's name for it. */
export const loadFormEpic = (prefix: FormPrefix, tab: string) =>
  createEpic({
    trigger: ({ type }: AnyAction) => type === `${prefix}_FETCH_REQUEST`,
    loadingActionBuilder: () => ({ type: `${prefix}_FETCH_LOADING` }),
    requestPromiseBuilder: (_action, _state, api) => api.getAccountSettings(tab),
    successActionBuilder: (_action, response) => ({ type: `${prefix}_FETCH_SUCCESS`, response }),
    errorActionBuilder: error =>
      errorToAction(error, errorMessage => ({ type: `${prefix}_FETCH_FAILURE`, errorMessage })),
  });

/** Saves the fields in `params`. The site refuses with a friendly status, and a sentence for each field. */
export function saveFormEpic(prefix: FormPrefix, tab: string) {
  const failure = (errorMessage: string) => ({ type: `${prefix}_UPDATE_FAILURE`, errorMessage });
  return createEpic({
    trigger: ({ type }: AnyAction & { params: object }) => type === `${prefix}_UPDATE_REQUEST`,
    loadingActionBuilder: () => ({ type: `${prefix}_UPDATE_LOADING` }),
    requestPromiseBuilder: ({ params }, _state, api) => api.updateAccountSettings(tab, params),
    successActionBuilder(_action, response) {
      const messages = Object.values(response.error ?? {});
      return messages.length > 0
        ? failure(messages.join('\n'))
        : { type: `${prefix}_UPDATE_SUCCESS`, response };
    },
    errorActionBuilder: error => errorToAction(error, failure),
  });
}
