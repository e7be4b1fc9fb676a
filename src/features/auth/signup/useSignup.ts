/*
 * Connects the sign-up form with the store: one hook picks the fields to show, one sends the form
 * or a provider's result, and one tells how the request ended. A non-empty
 * `requiredFieldsMesssage` means that the form completes a provider's account, and both the fields
 * shown and the request sent depend on it. If something is to be bought on registering, the data
 * is first sent for verification and then waits in the `signup` state.
 */
import { useEffect } from 'react';

import { messageToShow, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import {
  signupExit,
  signupFieldsFetchRequest,
  signupRequested,
  signupVerificationRequested,
  type SocialLoginResult,
} from '@/kits/session/sessionActions';
import { dialogs } from '@/platform/dialogs';
import type { FormBody } from '@/platform/http/types';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { whenToBuyOnRegister } from '@/store/site/settings';
import { useEndOf } from '@/ui/sharedHooks/useEndOf';
import { tellOutcome } from '@/ui/toasts/tellOutcome';

import { withParts } from './getFormData';
import { LEGAL_AGREEMENT_KEY } from './signupFieldsSlice';
import type { SignupState } from './signupSlice';

/**
 * A record gives just its first text: { field_1: 'Too short', field_2: 'Missing' } shows 'Too
 * short', and an empty record shows nothing. The last line is for an answer that was stored as the
 * user but carries a refusal's code.
 */
function failureOf({ errorCode, user }: SignupState): string | undefined {
  if (typeof errorCode === 'string') return messageToShow(errorCode, t);
  if (errorCode) return Object.values(errorCode)[0];
  return user?.data?.code ? messageToShow(user.data, t) : undefined;
}

/** Tells what went wrong; the sheet of a guest closes when all is well. */
export function useSignupOutcome(hideSheet: (() => void) | undefined) {
  const signup = useAppSelector(state => state.signup);
  // A wait ended by SIGNUP_EXIT leaves neither an answer nor an error code, so none of the
  // branches below does anything then.
  useEndOf(signup.isFetching, () => {
    // With a membership the sign-up goes on at its product.
    if (signup.signupData ?? signup.user?.data?.success) {
      hideSheet?.();
      return;
    }
    const failure = failureOf(signup);
    if (signup.errorCode === NO_INTERNET_ERROR_CODE) tellOutcome(signup.errorCode, '', 'signup:mayBeMade');
    else if (failure)
      dialogs.alert(t('signup:failModalTitle'), failure.trim(), [{ text: t('signup:failModalOk') }]);
  });
  return signup.isFetching;
}

/** The site's form, or what it still wants to know of a provider's account. */
export function useSignupFields() {
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const { requiredFieldsMesssage: message, ...fields } = useAppSelector(state => state.signupFields);
  useEffect(() => {
    // Read from the store and not through the selector, so the effect doesn't depend on `loaded`
    // and won't run again when a fetch changes it.
    if (!getState().signupFields.loaded) dispatch(signupFieldsFetchRequest());
    return () => {
      // The message is read when the form closes, since it may have come or gone since the form
      // opened.
      if (getState().signupFields.requiredFieldsMesssage) dispatch(signupExit());
    };
  }, [dispatch, getState]);
  return {
    message,
    records: message ? fields.requiredFields : fields.data,
    isLoading: fields.loading,
  };
}

/** Sends the form, or what a provider gave, with what the screen knows besides. */
export function useSignupRequest(agreement: boolean | undefined) {
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const send = (data: FormBody | SocialLoginResult, signupEmail: string, isSocial: boolean) => {
    const completes = getState().signupFields.requiredFieldsMesssage !== '';
    const buyingTime = whenToBuyOnRegister(getState());
    // A form that completes a provider's account comes in with `isSocial` false; the verification
    // still gets true for it, while the plain request gets the two flags apart.
    dispatch(
      buyingTime
        ? signupVerificationRequested(data, signupEmail, buyingTime, isSocial || completes, completes)
        : signupRequested(data, isSocial, completes),
    );
  };
  // Has to pass before anything is sent. A second press during a request is dropped without a
  // word; the sandbox says why it refuses.
  const mayStart = () => {
    if (!getExternalCodeSetup().appInitialisationApi.sandboxEnabled) return !getState().signup.isFetching;
    dialogs.alert(t('common:sandbox_sign_up_alert_title'), t('common:sandbox_sign_up_alert_message'));
    return false;
  };
  return {
    send({ data, signupEmail }: { data: FormBody; signupEmail: string }) {
      if (!mayStart()) return;
      const { signupFields } = getState();
      // Undefined means there is no box to tick, so the key is left out; an unticked box is sent
      // as false.
      const accepted = agreement === undefined ? {} : { [LEGAL_AGREEMENT_KEY]: agreement };
      const known = signupFields.requiredFieldsMesssage === '' ? {} : signupFields.prefillData;
      send(withParts(data, { ...accepted, ...known }), signupEmail, false);
    },
    sendSocial(result: SocialLoginResult) {
      if (mayStart()) send({ ...result, isSocial: true }, '', true);
    },
  };
}
