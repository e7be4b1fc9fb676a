/*
 * Gathers the places where signing in and signing up can be changed. Slots take components that
 * get the named properties, while steps take functions that get a single object: `SignInInputs` on
 * the sign-in side, `SignupForm`, `SignupInput` or `FieldValidation` on the sign-up side. Sign-up
 * can be changed at three depths: how the fields are drawn as a whole, the input within one field,
 * or just its validation. Two filters are held apart as state and are set through the methods at
 * the end, where a later call replaces the function of an earlier one.
 */
import type { ReactElement, ReactNode } from 'react';
import type { TextInput } from 'react-native';

import type { Translate } from '@/common/text';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import type { HostForm } from '@/kits/forms/fields/hostForm';
import type { FormTheme } from '@/kits/forms/formThemes';
import type { SignupFieldRecord } from '@/records/auth';
import type { ConfigState } from '@/store/site/config';
import type { IconRecord } from '@/ui/icons/Icon';

import { field, filter, hookApi, type Render, slot, step } from '../define';

/** The name and password of the sign-in screen. */
export interface SignInInputs {
  t: Translate;
  authBg: string;
  global: GlobalStyles;
  backgroundColor: string;
  textColor: string;
  placeholderColor: string;
  calcFontSize(size: number): number;
  userIcon: IconRecord;
  passwordIcon: IconRecord;
  stateUsername: string;
  statePassword: string;
  /**
   * Takes an object, not the bare text: for "ann" the call is `setUsernameState({ username: 'ann'
   * })`.
   */
  setUsernameState(state: { username: string }): void;
  setPasswordState(state: { password: string }): void;
  /**
   * Takes no arguments, so inputs drawn in place of the app's hand over what was typed through the
   * two setters, not here.
   */
  doLogin(): void;
  /**
   * `name` tells which of the two inputs is meant; React calls a ref callback with null when the
   * input is unmounted, so null has to be accepted.
   */
  setInputRef(name: 'username' | 'password', input: TextInput | null): void;
}

/**
 * Each property may be missing, so a function that is given a field has to allow for undefined
 * before it uses one.
 */
type SignupField = Readonly<Partial<SignupFieldRecord>>;

interface SignupInput {
  /**
   * A finished element, not a component: it is placed as `{DefaultComponent}`, and its properties
   * are already set.
   */
  DefaultComponent: ReactElement;
  label: string;
  t: Translate;
  field: SignupField;
  setValue: (name: string, value: unknown) => void;
  theme: FormTheme;
  initialValue: unknown;
}

interface FieldValidation {
  /**
   * Handed over uncalled, so that a replacement can keep these rules by calling it, or leave them
   * out and use `register` itself.
   */
  doValidation: () => unknown; // the app's own rules for the field
  fieldName: string;
  field: SignupField;
  register: (name: string, rules?: object) => unknown;
  t: Translate;
}

/** State and functions of the sign-up form. */
interface SignupForm {
  visibleFields: readonly SignupField[];
  t: Translate;
  config: ConfigState;
  global: GlobalStyles;
  colors: ThemeColors;
  calcFontSize(size: number): number;
  watch: (name: string) => unknown;
  control: HostForm;
  setValue: (name: string, value: unknown) => void;
  setError: (name: string, error: unknown) => void;
  clearError: (name?: string) => void;
  /**
   * Undefined while no type is set; `setProfileType(undefined)` goes back to that.
   */
  profileType: string | undefined;
  setProfileType: (type: string | undefined) => void;
  /**
   * The errors themselves, not the function that reads them; the type follows what `getErrors` of
   * `HostForm` returns.
   */
  errors: ReturnType<HostForm['getErrors']>;
  styles: object;
}

/** Signing in and signing up. */
export const createAuthApi = () =>
  hookApi(
    {
      LoginLogo: slot<'hideLogo headerStyle logoStyle source'>(),
      /** In place of the inputs for name and password. */
      renderAuthInputs: step<(inputs: SignInInputs) => ReactNode>(),
      LoginButton: slot<'t global doLogin stateUsername statePassword auth colors screenProps'>(),
      SignUpLink: slot<'isSignUpEnabled onPress footerRef styles t global colors'>(),
      DividerWithText: slot<'borderColor textColor label'>(),
      UserAgreementTextComponent: slot<
        | 'isSignUpEnabled register colors global t guestEnabled termsOfService privacyPolicy withCheckbox'
        | 'onPress onAgreementChecked agreementChecked style'
      >(),
      UserAgreementModalComponent: slot<
        | 'config modalContent modalHeader onClosed refModal hideModal headerStyle onPress onAgreementChecked'
        | 'agreementChecked'
      >(),

      /** Gives the function that draws each visible field. */
      renderSignupFormFields: step<(form: SignupForm) => (field: SignupField, index: number) => ReactNode>(),
      /** Draws what stands between a field's label and description. */
      SignUpInputComponent: step<(input: SignupInput) => ReactNode>(),
      /** Registers the validation of each field in the app's place. */
      signUpInputsValidation: step<(validation: FieldValidation) => unknown>(),
      renderSignUpScreenAfterInputs: field<Render | undefined>(undefined),
      SignupButton:
        slot<'disabled global doSignup label loading spinnerColor visibleFields fieldValues formState getValues'>(),
    },
    {
      filterSignUpInputs: filter<(fields: readonly SignupField[]) => readonly SignupField[]>(),
      defaultSubsiteFilter: filter<(site: unknown) => unknown>(), // the app doesn't read it
    },
    api => ({
      setSignUpInputsFilter(change: typeof api.filterSignUpInputs) {
        api.filterSignUpInputs = change;
      },
      setDefaultSubsite(change: typeof api.defaultSubsiteFilter) {
        api.defaultSubsiteFilter = change;
      },
    }),
  );
