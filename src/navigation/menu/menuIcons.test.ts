/*
 * Runs getMenuFontIconVariant over box shapes, styles and focus and compares the result with the
 * named variant; a missing box_style has to give the boxed icon, not the bare one.
 */
import { FXIconVariants } from '@/common/iconVariants';

import { getMenuFontIconVariant } from './menuIcons';

test.each<[string | undefined, string, boolean, keyof typeof FXIconVariants]>([
  ['none', 'lined', false, 'lined'],
  ['none', 'lined', true, 'filled'],
  ['', 'filled', false, 'filled'],
  ['round', 'lined', false, 'roundLined'],
  ['round', 'filled', false, 'roundFilled'],
  [undefined, 'lined', false, 'boxLined'],
  [undefined, 'lined', true, 'boxFilled'],
])('icon in the box "%s", %s, focused: %s', (box_style, style, isFocused, variant) => {
  expect(getMenuFontIconVariant({ box_style, style }, isFocused)).toBe(FXIconVariants[variant]);
});
