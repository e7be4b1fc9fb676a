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

/** Of a record that has no id, or none that it can be kept by. */
export const unreadable = 'API response validation error. A record without a usable id';

export const objectValidation = expecting('JSON Object', isObject);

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
