import type { ErrorRecord } from './records/common';
import type { Validator } from './request';

export const isArray = (value: unknown): value is unknown[] => Array.isArray(value);

export const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !isArray(value);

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
export const isPlainRefusal = (data: unknown) =>
  isErrorRecord(data) &&
  typeof data.message === 'string' &&
  Number(data.data?.status) >= 400 &&
  !data.data?.errors;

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
