import type { ReactNode } from 'react';

import { hookApi, type Render, same, slot, step } from '../define';

/** Signing in and signing up. */
export const createAuthApi = () =>
  hookApi(
    {
      defaultSubsiteFilter: same,
      renderSignUpScreenAfterInputs: undefined as Render | undefined,
      filterSignUpInputs: <F>(fields: readonly F[]): readonly F[] => fields,
      LoginButton: slot(),
      renderAuthInputs: step<Render>(),
      SignupButton: slot(),
      UserAgreementTextComponent: slot(),
      UserAgreementModalComponent: slot(),
      LoginLogo: slot(),
      SignUpInputComponent: step<Render>(),
      signUpInputsValidation: step<(context: Record<string, unknown>) => unknown>(),
      SignUpLink: slot(),
      DividerWithText: slot(),
      renderSignupFormFields:
        step<(context: Record<string, unknown>) => (field: never, index: number) => ReactNode>(),
    },
    api => ({
      setDefaultSubsite(filter: typeof same) {
        api.defaultSubsiteFilter = filter;
      },
      setSignUpInputsFilter(filter: typeof api.filterSignUpInputs) {
        api.filterSignUpInputs = filter;
      },
    }),
  );
