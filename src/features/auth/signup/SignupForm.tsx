/*
 * Draws the sign-up form and sends it once its fields pass their rules. The values live in the
 * host form outside React's state, while the profile type is state because it decides which fields
 * are visible. What was begun is restored on opening and kept on leaving, without passwords.
 * Fields and button can come from the customer's code, with our own as the fallback; `submit`
 * serves both buttons.
 */
import { type ReactNode, useEffect, useMemo, useReducer, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { orNothing } from '@/hooks/faults';
import { HookComponent, HookDrawing } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { addOptionalSubLableToFormField, type FormField } from '@/kits/forms/fields/formField';
import { FormItems } from '@/kits/forms/fields/FormItems';
import { type HostForm, useFieldError, useHostForm } from '@/kits/forms/fields/hostForm';
import { getRegFormTheme } from '@/kits/forms/formThemes';
import { ProductChoice } from '@/kits/purchases/signup/ProductChoice';
import { dialogs } from '@/platform/dialogs';
import type { FormBody } from '@/platform/http/types';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { REGISTER_FLOW, whenToBuyOnRegister } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';

import { getFormData } from './getFormData';
import { SignupButton } from './SignupButton';
import { getFieldsForProfileType, getStartingProfileType, rulesOf } from './visibleFields';

interface Props {
  signupFields: readonly FormField[];
  signupFieldsLoading: boolean;
  signupInProgress: boolean;
  signupRequest(form: { data: FormBody; signupEmail: string }): void;
  isAgreementChecked: boolean;
  agreement: ReactNode; // above the button
  afterInputs: ReactNode;
  buttonLabel: string;
  scrollTo(place: number): void; // points from the top of the form
}

function FieldError({ form, name }: { form: HostForm; name: string }) {
  const { global, colors } = useTheme();
  const message = useFieldError(form, name);
  return message ? (
    <Text role="alert" style={[global.inputDesc, styles.error, { color: colors.warningColor }]}>
      {message}
    </Text>
  ) : null;
}

/** Draws the fields in the way of the customer's code, where it has one. */
function useFieldRenderer(
  form: HostForm,
  visibleFields: readonly FormField[],
  profileType: string | undefined,
  setProfileType: (type: string | undefined) => void,
  places: Map<string, number>,
) {
  const { global, colors, calcFontSize } = useTheme();
  const config = useAppSelector(state => state.config);
  const { renderSignupFormFields } = getExternalCodeSetup().authApi;
  const custom = orNothing(renderSignupFormFields)({
    visibleFields,
    t,
    config,
    global,
    colors,
    calcFontSize,
    watch: form.getValue,
    control: form,
    setValue: form.setValue,
    // The customer's code may pass something other than text, but the form's messages are drawn as
    // text.
    setError: (name, error) => form.setError(name, String(error)),
    clearError: form.clearError,
    profileType,
    setProfileType,
    errors: form.getErrors(),
    styles,
  });
  // Draws one field with its error and notes its top in `places`. A field drawn by the customer's
  // code alone has no entry there, and `submit` then doesn't scroll.
  const own = (field: FormField) => (
    <View
      key={field.id}
      onLayout={({ nativeEvent }) => void places.set(field.id ?? '', nativeEvent.layout.y)}
    >
      <FormItems
        form={form}
        field={field}
        formTheme={getRegFormTheme}
        profileType={profileType}
        setProfileType={setProfileType}
      />
      <FieldError form={form} name={field.id ?? ''} />
    </View>
  );
  // Ours also serves when the hook exists but gave no renderer for this form.
  if (!renderSignupFormFields || !custom) return own;
  return (field: FormField, index: number) => (
    <HookDrawing
      key={field.id}
      hook={renderSignupFormFields}
      draw={() => custom(field, index)}
      own={own(field)}
    />
  );
}

/**
 * Entries are pairs of field name and value, the form in which `useHostForm` takes them back.
 */
interface Begun {
  entries: (readonly [string, unknown])[];
  profileType: string | undefined;
}

/**
 * `lasting` filters by name, whatever the field's type: `user_pass` is dropped, `user_email`
 * stays.
 */
const useUnsent = createUnsent<Begun>({
  name: 'sign-up',
  isPersonal: true,
  // A customer's own field for a password may call itself a text.
  lasting: begun => ({ ...begun, entries: begun.entries.filter(([name]) => !/pass|secret/i.test(name)) }),
});

/** The form as it was left, but for the passwords, until somebody has signed in. */
function useBegunForm(fields: readonly FormField[]) {
  const { getState } = useAppStore();
  const unsent = useUnsent('signup');
  // As an initialiser, `read` runs when the form first appears and not with each drawing, so later
  // changes to the store of unsent texts don't disturb the typing.
  const [begun] = useState(unsent.read);
  const form = useHostForm(begun?.entries);
  // A kept type goes before the starting one, so a restored form shows the fields its entries
  // belong to.
  const [profileType, setProfileType] = useState(() => begun?.profileType ?? getStartingProfileType(fields));
  useKeptOnLeaving(unsent, () => {
    // Read on leaving and not while drawing, so a sign-in or sign-up that has just succeeded is
    // seen.
    const { auth, signup } = getState();
    // The form has served its purpose then, and undefined leaves nothing to keep.
    if (auth.user || signup.user?.data?.success) return undefined;
    // Filters by type, where `lasting` goes by name: a password field called `pin` is caught only
    // here.
    const secrets = new Set(fields.flatMap(({ id, type }) => (type === 'password' ? [id] : [])));
    return { entries: form.getEntries().filter(([name]) => !secrets.has(name)), profileType };
  });
  return { form, profileType, setProfileType };
}

/** Our fields follow their own values. What a customer's code draws is given all of them: it is drawn anew with each. */
function useRedrawing(form: HostForm) {
  const { renderSignupFormFields, SignupButton: CustomButton } = getExternalCodeSetup().authApi;
  const isAsked = Boolean(renderSignupFormFields ?? CustomButton);
  // The count itself is never read; a new number is merely what makes React draw again.
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    // Without custom drawing, nobody needs the whole form drawn anew with each keystroke.
    if (!isAsked) return undefined;
    redraw(); // fields fill in their first values before this hears of them
    // The function that `subscribe` returns becomes the effect's clean-up, so an old form no
    // longer redraws this one.
    return form.subscribe(redraw);
  }, [form, isAsked]);
}

/** The site's fields for new members, and the button that sends them. */
export function SignupForm(props: Props) {
  const { signupFields, signupFieldsLoading, signupInProgress, isAgreementChecked } = props;
  const { global, colors } = useTheme();
  const { form, profileType, setProfileType } = useBegunForm(signupFields);
  useRedrawing(form);
  // Values, errors and places all go by id, so fields without one are left out before the profile
  // type selects among the rest.
  const visibleFields = useMemo(
    () =>
      getFieldsForProfileType(
        signupFields.filter(({ id }) => id).map(field => addOptionalSubLableToFormField(field, t)),
        profileType,
      ),
    [signupFields, profileType],
  );
  const isBuying = useAppSelector(whenToBuyOnRegister) === REGISTER_FLOW.DURING;
  // Holds the button back only where the purchase is part of the sign-up; in any other flow this
  // is false.
  const isProductLacking = useAppSelector(
    state => isBuying && !state.inAppPurchases.purchasing.readyForPurchasing,
  );
  const productsTop = useRef(0);
  // Kept in state for the sake of one lasting map; entries are added to it without a new drawing.
  const [places] = useState(() => new Map<string, number>()); // points from the top of the form
  const renderField = useFieldRenderer(form, visibleFields, profileType, setProfileType, places);

  // Asks for the visible fields only, so what was typed under another profile type isn't sent.
  const getValues = () => form.getValues(visibleFields.map(({ id = '' }) => id));
  const submit = () => {
    // A customer's button may call this again while a sign-up is running, whatever its `loading`
    // says.
    if (signupInProgress) return;
    const fault = form.check(rulesOf(visibleFields, profileType, t));
    if (!fault) return props.signupRequest(getFormData(getValues(), visibleFields));
    // Compared with undefined below because 0 is a valid place: the first field may lie at the
    // very top.
    const place = places.get(fault.name);
    if (place !== undefined) props.scrollTo(place);
    return dialogs.alert(t('common:errorTitle'), fault.message || t('signup:invalidFields'));
  };
  return (
    <View role="form">
      {signupFieldsLoading || visibleFields.length === 0 ? (
        <ActivityIndicator color={colors.regTextColor} style={styles.waiting} />
      ) : (
        <View style={styles.fields}>{visibleFields.map(renderField)}</View>
      )}
      {props.afterInputs}
      {isBuying ? (
        <View
          onLayout={({ nativeEvent }) => {
            // `ProductChoice` reports places from its own top, while the screen scrolls from the
            // form's. With the products at 300, a place of 120 becomes 420.
            productsTop.current = nativeEvent.layout.y;
          }}
          style={styles.products}
        >
          <ProductChoice scrollTo={place => props.scrollTo(productsTop.current + place)} />
        </View>
      ) : null}
      {props.agreement}
      <View style={styles.button}>
        <HookComponent
          Custom={getExternalCodeSetup().authApi.SignupButton}
          Default={SignupButton}
          disabled={!isAgreementChecked || signupFieldsLoading || isProductLacking}
          global={global}
          doSignup={submit}
          label={props.buttonLabel}
          loading={signupInProgress}
          spinnerColor={colors.regButtonTextColor}
          visibleFields={visibleFields}
          fieldValues={getValues()}
          formState={form}
          getValues={getValues}
        />
      </View>
      {signupInProgress ? <View style={StyleSheet.absoluteFill} /> : null}
    </View>
  );
}

/**
 * Handed to the customer's renderer as well, so renaming a key here can change what that code
 * draws.
 */
const styles = StyleSheet.create({
  waiting: { marginVertical: 40 },
  fields: { gap: 20, marginBottom: 20 },
  error: { marginTop: 6, marginStart: 2 },
  products: { marginBottom: 20 },
  button: { marginTop: 17 },
});
