/*
 * Runs each validator on data it must accept and data it must refuse, comparing the whole message.
 * A validator returns undefined for acceptance and a text for refusal.
 */
import type { ApiRequest, ApiResponse, Validator } from './request';
import {
  arrayOfObjectsValidation,
  arrayValidation,
  combineValidations,
  fenwixApiObjectValidation,
  hasPropertyInObjectValidator,
  objectValidation,
} from './validators';

/**
 * One request serves all rows, because these validators judge only the data of the response.
 */
const request: ApiRequest = { method: 'get', url: '', headers: {} };
const check = (validator: Validator, data: unknown) =>
  validator(request, { status: 200, headers: {}, url: '', data } satisfies ApiResponse);

const hasId = hasPropertyInObjectValidator('id');
/**
 * The data follows as JSON, but a string as it is: `<p>` appears without quotes.
 */
const expected = (what: string, data: string) =>
  `API response validation error. ${what} is expected in api response but actual response was\n${data}`;

// An own property is enough for `hasId`, even with the value undefined. The empty list in the last
// row would fail both combined validators, so its message shows that the first one wins. An update
// needs a first item: `data: []` is refused.
test.each<[name: string, validator: Validator, good: unknown[], bad: [data: unknown, message: string][]]>([
  [
    'a record',
    objectValidation,
    [{}],
    [
      [[], expected('JSON Object', '[]')],
      ['<p>', expected('JSON Object', '<p>')],
      [null, expected('JSON Object', 'null')],
    ],
  ],
  ['a list', arrayValidation, [[], [1]], [[{}, expected('JSON Array', '{}')]]],
  [
    'a list of records',
    arrayOfObjectsValidation,
    [[], [{}]],
    [[[{}, 1], expected('JSON Array or Objects', '[{},1]')]],
  ],
  [
    'a field',
    hasId,
    [{ id: undefined }],
    [
      [{ a: 1 }, 'API response validation error. Property id is missing in api response\n{"a":1}'],
      [undefined, 'API response validation error. Property id is missing in api response\nundefined'],
    ],
  ],
  [
    'an update',
    fenwixApiObjectValidation,
    [{ update: true, data: [{}] }],
    [[{ update: true, data: [] }, 'Fenwix api failed to complete with correct data']],
  ],
  [
    'the first complaint of several',
    combineValidations(objectValidation, hasId),
    [{ id: 1 }],
    [[[], expected('JSON Object', '[]')]],
  ],
])('%s', (_name, validator, good, bad) => {
  for (const data of good) expect(check(validator, data)).toBeUndefined();
  for (const [data, message] of bad) expect(check(validator, data)).toBe(message);
});
