/*
 * Runs one table of gradient texts through both parsers, which must agree on colours and stops and
 * differ only in the angle and the key names.
 */
import {
  retrieveLinearGradientPropsFromString as linear,
  retrieveRadialGradientPropsFromString as radial,
} from './gradients';

// In the "to right" case var(--sand) is no colour and drops out before stops are shared out, so
// three colours remain at 0/2, 1/2 and 2/2.
test.each([
  [
    'linear-gradient(180deg, rgba(0,0,0,0) 0%, rgba(0,0,0,0.8) 100%)',
    { angle: 180, colors: ['rgba(0,0,0,0) 0%', 'rgba(0,0,0,0.8) 100%'], locations: [0, 1] },
  ],
  ['linear-gradient(RGB(10,20,30) 40%)', { angle: 0, colors: ['RGB(10,20,30) 40%'], locations: [0.4] }],
  [
    'linear-gradient(22.5deg, #14324a 0%, hsl(200, 50%, 40%) 12.5%, rgb(1, 2, 3) 100%)',
    {
      angle: 22.5,
      colors: ['#14324a 0%', 'hsl(200, 50%, 40%) 12.5%', 'rgb(1, 2, 3) 100%'],
      locations: [0, 0.125, 1],
    },
  ],
  [
    'linear-gradient(to right, navy, var(--sand), teal, white)',
    { angle: 90, colors: ['navy', 'teal', 'white'], locations: [0, 0.5, 1] },
  ],
  ['none', { angle: 0, colors: [], locations: [] }],
])('%s', (text, gradient) => {
  expect(linear(text)).toEqual(gradient);
  expect(radial(text)).toEqual({ colors: gradient.colors, stops: gradient.locations });
});
