/*
 * Runs getFieldError over rows of type, value and expected error; a fourth entry makes the field
 * required, and blanks alone then count as filled in.
 */
import { getFieldError } from './formThemes';

/**
 * Gives the key back without its prefix, so that rows can name a message briefly.
 */
const t = (key: string | readonly string[]) => String(key).replace('signup:validation', '');

test.each([
  ['email', '', {}],
  ['email', 'maya@harbour.example', {}],
  ['email', 'maya', { type: 'pattern', message: 'InvalidEmail' }],
  ['number', '12a', { type: 'pattern', message: 'ShouldBeNumber' }],
  ['url', 'not an address', { type: 'pattern', message: 'InvalidUrl' }],
  ['textbox', 'anything', {}],
  ['email', '', { type: 'required', message: 'FieldRequired' }, true],
  ['textbox', '  ', {}, true],
])('%s "%s" gives %j', (type, value, error, required = false) => {
  expect(getFieldError({ type, required }, value, t)).toEqual({ type: '', message: '', ...error });
});
