/*
 * Describes the feedback form without any UI: which fields it has, what is wrong with the typed
 * values, and the body that is sent. The field names tie these together, since a field's id is its
 * key among the values and errors and also the name of its form part. A caller therefore has to
 * pass the same names to getFormFields and createRequestPayload.
 */
import { emailRegex, type Translate } from '@/common/text';
import type { Device } from '@/platform/device/types';
import type { FilePart, FormBody, FormField } from '@/platform/http/types';

export const FeedbackTypeEnum = { feedback: 'feedback', bug: 'bug' } as const;
export type FeedbackType = keyof typeof FeedbackTypeEnum;
export type FeedbackTexts = 'appFeedback' | 'appReportBug'; // a table for each type

/** Names that the site's mail shows beside the values. */
export const getAppFeedbackParams = (os: Device['os']) =>
  ({
    message: 'message',
    file: 'file',
    type: 'type',
    email: 'fields[Email]',
    platform: 'fields[Platform]',
    appVersion: 'fields[App Version]',
    deviceModel: 'fields[Device Model]',
    osVersion: os === 'ios' ? 'fields[iOS Version]' : 'fields[Android Version]',
  }) as const;

type FieldNames = ReturnType<typeof getAppFeedbackParams>;

export interface FeedbackField {
  /**
   * Has to be unique within a form, because values and errors are looked up by it.
   */
  id: string;
  type: 'email' | 'textarea';
  label: string;
  placeholder?: string;
}

export type FeedbackValues = Readonly<Record<string, string>>;

/** In a trial of somebody else's site the account's address says nothing: the member is asked for one. */
export const getFormFields = (
  t: Translate,
  isSandbox: boolean,
  names: FieldNames,
  namespace: FeedbackTexts,
): readonly FeedbackField[] => [
  ...(isSandbox ? [{ id: names.email, type: 'email' as const, label: t(`${namespace}:emailTitle`) }] : []),
  {
    id: names.message,
    type: 'textarea',
    label: t(`${namespace}:messageTitle`),
    placeholder: t(`${namespace}:messagePlaceholder`),
  },
];

/** What is wrong, by field. */
export function feedbackErrors(fields: readonly FeedbackField[], values: FeedbackValues, t: Translate) {
  const errors: Record<string, string> = {};
  for (const { id, type, label } of fields) {
    // Trimmed for the check alone; the payload sends the words as typed. A value of two spaces
    // counts as missing, and "me@" gets the message about an invalid address.
    const value = values[id]?.trim();
    if (!value) errors[id] = t('appFeedback:required', { label });
    else if (type === 'email' && !emailRegex.test(value)) errors[id] = t('signup:validationInvalidEmail');
  }
  // An empty object means that the form may be sent; callers count its keys.
  return errors;
}

/** The member's words first, then what helps to understand them. */
export function createRequestPayload(
  type: FeedbackType,
  attachment: FilePart | undefined,
  fields: readonly FeedbackField[],
  values: FeedbackValues,
  names: FieldNames,
  phone: Pick<Device, 'os' | 'appVersion' | 'systemVersion' | 'model'>,
): FormBody {
  // Outside a trial there is no email field and so no such part here, which is how the epic knows
  // to add the account's address. A field never touched is sent as an empty string.
  const form: FormField[] = fields.map(({ id }) => ({ name: id, value: values[id] ?? '' }));
  if (attachment) form.push({ name: names.file, file: attachment });
  // The version of the system goes under a name that depends on the platform, so names and phone
  // must be of the same one.
  form.push(
    { name: names.type, value: type },
    { name: names.platform, value: phone.os },
    { name: names.appVersion, value: phone.appVersion },
    { name: names.osVersion, value: phone.systemVersion },
    { name: names.deviceModel, value: phone.model },
  );
  return { form };
}
