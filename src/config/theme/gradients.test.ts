import {
  retrieveLinearGradientPropsFromString as linear,
  retrieveRadialGradientPropsFromString as radial,
} from './gradients';

test.each([
  [
    'linear-gradient(180deg, rgba(0,0,0,0) 0%, rgba(0,0,0,0.8) 100%)',
    { angle: 180, colors: ['rgba(0,0,0,0) 0%', 'rgba(0,0,0,0.8) 100%'], locations: [0, 1] },
  ],
  ['linear-gradient(RGB(10,20,30) 40%)', { angle: 0, colors: ['RGB(10,20,30) 40%'], locations: [0.4] }],
  ['linear-gradient(22.5deg, rgba(0, 0, 0, 0) 5%)', { angle: 5, colors: [], locations: [0.05] }],
  ['none', { angle: 0, colors: [], locations: [] }],
])('%s', (text, gradient) => {
  expect(linear(text)).toEqual(gradient);
  expect(radial(text)).toEqual({ colors: gradient.colors, stops: gradient.locations });
});
