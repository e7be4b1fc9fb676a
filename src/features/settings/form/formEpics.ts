import { errorToAction, getErrorCode, messageToShow, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import { withNewest } from '@/common/records';
import type { FormFieldRecord } from '@/records/common';
import type { AnyAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import { tell } from '@/ui/toasts/tell';

import type { FormChanges } from '../account/accountActions';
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

type SaveRequest = AnyAction & { params: FormChanges; untouched?: readonly string[] };

const valuesOf = (form: readonly FormFieldRecord[]) =>
  Object.fromEntries(form.flatMap(({ name, value }) => (name ? [[name, value] as const] : [])));

/**
 * Saves the fields in `params`. What a form sends `untouched` may have changed
 * on the member's other phone since it was opened: it goes out as the site has it now. `screens` are those of the form: on
 * any other the member has left it, and hears of a refusal here.
 */
export function saveFormEpic(prefix: FormPrefix, tab: string, screens: readonly string[]) {
  const failure = (errorMessage: string) => ({ type: `${prefix}_UPDATE_FAILURE`, errorMessage });
  return createEpic({
    trigger: ({ type }: SaveRequest) => type === `${prefix}_UPDATE_REQUEST`,
    loadingActionBuilder: () => ({ type: `${prefix}_UPDATE_LOADING` }),
    requestPromiseBuilder({ params, untouched = [] }, _state, api) {
      if (untouched.length === 0) return api.updateAccountSettings(tab, params);
      return api.getAccountSettings(tab).then(form => {
        const fields = withNewest(params.fields, valuesOf(form), untouched);
        return api.updateAccountSettings(tab, { ...params, fields });
      });
    },
    successActionBuilder: (_action, response) => ({ type: `${prefix}_UPDATE_SUCCESS`, response }),
    errorActionBuilder(error, _state, _action, { navigationService, t }) {
      if (!screens.includes(navigationService.getCurrentRoute()?.name ?? '')) {
        const isUnclear = getErrorCode(error) === NO_INTERNET_ERROR_CODE;
        tell(isUnclear ? t('sending:mayHaveArrived') : messageToShow(error, t), 'error');
      }
      return errorToAction(error, failure);
    },
  });
}
