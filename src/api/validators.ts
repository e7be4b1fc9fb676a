import { isObject } from '@/common/records';
import type { ErrorRecord } from '@/records/common';

import type { Validator } from './request';

const isArray = (value: unknown): value is unknown[] => Array.isArray(value);

const asText = (data: unknown) => (typeof data === 'string' ? data : JSON.stringify(data));

function expecting(what: string, accepts: (data: unknown) => boolean): Validator {
  return (_request, { data }) =>
    accepts(data)
      ? undefined
      : `API response validation error. ${what} is expected in api response but actual response was\n${asText(data)}`;
}

/** Of an answer that isn't what its type says, or has no id that it can be kept by. */
export const unreadable = 'API response validation error. Not the expected record';

export const objectValidation = expecting('JSON Object', isObject);

const isFull = (value: object) => Object.keys(value).length > 0;

/** For what changes something: an empty record tells of no change. */
export const fullObjectValidation = expecting('JSON Object', data => isObject(data) && isFull(data));

/** PHP writes an empty list for "nothing to add". */
export const doneValidation = expecting('JSON', data =>
  isObject(data) ? isFull(data) : typeof data !== 'string' && Boolean(data),
);

/** A count may be 0, an id never is. */
function isGiven(value: unknown, name: string) {
  if (typeof value === 'object') return value !== null && isFull(value);
  return name.endsWith('id') ? Number(value) !== 0 && Boolean(value) : Boolean(value) || value === 0;
}

export const namingValidation = (names: readonly string[]) =>
  expecting(
    `JSON Object with ${names.join(' or ')}`,
    data => isObject(data) && names.some(name => isGiven(data[name], name)),
  );

/** The site's way to say no. */
export const isErrorRecord = (data: unknown): data is ErrorRecord =>
  isObject(data) && typeof data.code === 'string' && Boolean(data.message);

/** Errors of single fields are left to who asked. Without the status it may be a success: some plugins name those, too. */
const isPlainRefusal = (data: unknown) =>
  isErrorRecord(data) &&
  typeof data.message === 'string' &&
  Number(data.data?.status) >= 400 &&
  !data.data?.errors;

/** All texts in what a plugin says, one a line. */
function wordsIn(said: unknown): string {
  if (typeof said === 'string') return said;
  if (isObject(said) && said.message !== undefined) return wordsIn(said.message); // its code is no text
  const parts = isObject(said) || isArray(said) ? Object.values(said) : [];
  return parts.map(wordsIn).filter(Boolean).join('\n');
}

/**
 * The refusal in an answer to a change that has the status of success. Besides the site's own record, it is told by
 * `error` beside a form, by `success: false` as WordPress' forms do, by `deleted: false`, or by an error as PHP holds it.
 */
export function refusalIn(data: unknown): unknown {
  if (isPlainRefusal(data)) return data;
  if (!isObject(data)) return undefined;
  const { id, success, deleted, code, message, error, errors, notices, data: more } = data;
  const details = isObject(more) ? more : {};
  if (isObject(message) || details.errors) return undefined; // errors of single fields
  const complaint = wordsIn('error_data' in data ? errors : error);
  const isDenied = success === false || deleted === false;
  if (!isDenied && (!complaint || id !== undefined)) return undefined;
  const said = message ?? details.message ?? (typeof more === 'string' ? more : undefined);
  const words = complaint || wordsIn(said);
  if (!words && notices) return undefined; // such as "No changes were made."
  const known = typeof code === 'string' ? code : 'default';
  return { ...data, code: known, message: words, data: { ...details, status: 400 } };
}

/** For customers' code. */
export const arrayValidation = expecting('JSON Array', isArray);

export const arrayOfObjectsValidation = expecting(
  'JSON Array or Objects',
  data => isArray(data) && data.every(isObject),
);

/** For customers' code. */
export const hasPropertyInObjectValidator =
  (name: string): Validator =>
  (_request, { data }) =>
    typeof data === 'object' && data !== null && Object.hasOwn(data, name)
      ? undefined
      : `API response validation error. Property ${name} is missing in api response\n${asText(data)}`;

/** For customers' code. */
export const fenwixApiObjectValidation: Validator = (_request, { data }) =>
  isObject(data) && data.update && isArray(data.data) && data.data[0]
    ? undefined
    : 'Fenwix api failed to complete with correct data';

/** For customers' code. */
export const combineValidations =
  (...validators: readonly Validator[]): Validator =>
  (request, response) => {
    for (const validator of validators) {
      const message = validator(request, response);
      if (message) return message;
    }
    return undefined;
  };
