/*
 * Picks the variant of a menu item's font icon from the shape of its box, its style and the focus.
 */
import { type FXIconVariant, FXIconVariants } from '@/common/iconVariants';
import type { MenuItemRecord } from '@/records/settings';

type MenuIcon = NonNullable<MenuItemRecord['icon']>;

/** A lined icon fills when its item has the focus. */
export function getMenuFontIconVariant(
  { box_style: box, style }: Pick<MenuIcon, 'box_style' | 'style'>,
  isFocused?: boolean,
): FXIconVariant {
  const isFilled = style === 'filled' || isFocused;
  if (box === 'none' || box === '') return isFilled ? FXIconVariants.filled : FXIconVariants.lined;
  if (box === 'round') return isFilled ? FXIconVariants.roundFilled : FXIconVariants.roundLined;
  // Also reached when the shape is missing: style 'lined' with focus and no box_style gives
  // boxFilled.
  return isFilled ? FXIconVariants.boxFilled : FXIconVariants.boxLined;
}
