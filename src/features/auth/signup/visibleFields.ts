/*
 * Works out which sign-up fields a profile type gets to see and what the form checks in them. The
 * starting type comes from the default option of a `membertypes` field, the filter narrows the
 * fields to a type, and rulesOf turns fields into rules keyed by input name. For each input a
 * customer's `signUpInputsValidation` may step in before the built-in rule is registered.
 */
import type { Translate } from '@/common/text';
import { takeOver } from '@/hooks/faults';
import { getExternalCodeSetup } from '@/hooks/registry';
import { type FormField, optionsOf } from '@/kits/forms/fields/formField';
import type { FieldRules, FormRules } from '@/kits/forms/fields/hostForm';
import { getFieldError } from '@/kits/forms/formThemes';

/** Some fields are only for members of some profile types. */
export const getFieldsForProfileType = (
  fields: readonly FormField[],
  profileType: string | undefined,
): FormField[] =>
  fields.filter(
    ({ member_type: types }) =>
      !Array.isArray(types) ||
      types.length === 0 ||
      types.includes('null') ||
      (profileType !== undefined && types.includes(profileType)),
  );

/** The form chooses it for the member, who then has to see its fields. */
export const getStartingProfileType = (fields: readonly FormField[]): string | undefined =>
  fields
    .filter(({ type }) => type === 'membertypes')
    .flatMap(optionsOf)
    .find(({ isDefaultOption }) => isDefaultOption)?.key;

/** A field with several inputs is registered once for each. */
function namesOf(field: FormField): readonly (readonly [name: string, isOption: boolean])[] {
  // A checkbox field with id field_7 and three options gives field_7[0], field_7[1] and
  // field_7[2], whereas social networks use the option's value in the brackets. A field of these
  // types without options gives no name at all.
  const { id = '', type = '' } = field;
  if (type === 'socialnetworks') return optionsOf(field).map(({ value }) => [`${id}[${value}]`, true]);
  if (type === 'checkbox' || type === 'multiselectbox')
    return optionsOf(field).map((_option, index) => [`${id}[${index}]`, true]);
  return [[id, false]];
}

/** What each visible field must hold. A customer's code may have rules of its own. */
export function rulesOf(
  fields: readonly FormField[],
  profileType: string | undefined,
  t: Translate,
): FormRules {
  const rules = new Map<string, FieldRules>();
  const register = (name: string, rule: FieldRules = {}) => void rules.set(name, rule);
  const { signUpInputsValidation } = getExternalCodeSetup().authApi;

  for (const field of fields)
    for (const [fieldName, isOption] of namesOf(field)) {
      const doValidation = () => {
        if (isOption) return register(fieldName);
        const { member_type: types, required, label = '' } = field;
        // An empty list means everyone. Otherwise the chosen type must be in it, so with no type
        // chosen just the fields with an empty list get past this check.
        const isMeant =
          types?.length === 0 || (profileType !== undefined && types?.includes(profileType) === true);
        if (!isMeant) return undefined;
        return register(fieldName, {
          required: required ? `${label}${t('signup:validateFeildModal')}` : undefined,
          validate: value => getFieldError(field, value as string | undefined, t).message || undefined,
        });
      };
      // The customer's code gets the built-in step as `doValidation` and the same `register`.
      // Registering a name twice keeps the later rule.
      takeOver(signUpInputsValidation, doValidation, own => ({
        doValidation: own,
        fieldName,
        field,
        register,
        t,
      }));
    }
  return rules;
}
