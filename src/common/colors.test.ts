/*
 * Runs the colour helpers over one table of calls and compares each result with an exact string or
 * boolean. The calls happen while the table is built, before a test starts, so a helper that
 * throws stops the whole table and not just its own row.
 */
import { isColorDark, lightenColor, rgba2hex, shadeColor, shadeColorForBackground } from './colors';

// "a little darker" shows the rounding: -5 per cent is -12.75, rounded to -13, so 30, 33 and 50
// become 17, 20 and 37, or "#111425".
test.each<[what: string, result: unknown, expected: unknown]>([
  ['white is light', isColorDark('#fff'), false],
  ['navy is dark', isColorDark('#1E2132'), true],
  ['yellow is light', isColorDark('rgb(255, 220, 0)'), false],
  ['no colour is not dark', isColorDark(undefined), false],
  ['weakened', shadeColor('#0af', 0.2), 'rgba(0,170,255,0.2)'],
  ['nothing to weaken', shadeColor('', 0.2), 'transparent'],
  ['over a background', shadeColorForBackground('#000000', '#f9f9f9', 0.1), '#e0e0e0'],
  ['over no background', shadeColorForBackground('#000', null, 0.1), 'rgba(0,0,0,0.1)'],
  ['to hexadecimal', rgba2hex('rgba(0, 128, 255, 0.5)'), '#0080ff'],
  ['beyond a byte', rgba2hex('RGB(5,256,0)'), '#050000'],
  ['hexadecimal already', rgba2hex('#0080ff'), ''],
  ['darker', lightenColor('#FFFFFF', -20), '#cccccc'],
  ['lighter', lightenColor('#f6f6f8', 10), '#ffffff'],
  ['a little darker', lightenColor('#1E2132', -5), '#111425'],
  ['eight digits as one number', lightenColor('#00000017', 5), '#0d0d24'],
])('%s', (_what, result, expected) => expect(result).toBe(expected));
