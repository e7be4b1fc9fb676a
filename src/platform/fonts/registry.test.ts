import { registry } from './registry';

const style = registry({
  Lato: ['Lato-Regular_1', 'Lato-SemiBold', undefined, 'Lato-Bold'].map(name => ({ name })),
  Broken: [{ name: undefined }],
});

test.each([
  ['the exact face', 'Lato', 600, 'Lato-SemiBold', 'normal'],
  ['the nearest one', 'Lato', 300, 'Lato-Regular_1', 'normal'],
  ['the heaviest there is', 'Lato', 900, 'Lato-Bold', 'normal'],
  ['the name itself without a face that registered', 'Broken', 700, 'Broken', '700'],
  ['the name itself for others', 'Georgia', 400, 'Georgia', '400'],
])('gives %s', (_what, family, weight, fontFamily, fontWeight) => {
  expect(style(family, { weight })).toEqual({ fontFamily, fontWeight });
});
