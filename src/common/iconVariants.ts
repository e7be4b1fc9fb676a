/** Ways to draw a glyph. The first four names also come from the site. */
export const FXIconVariants = {
  roundLined: 'round-lined',
  roundFilled: 'round-filled',
  filled: 'filled',
  lined: 'lined',
  boxLined: 'box-lined',
  boxFilled: 'box-filled',
} as const;

export type FXIconVariant = (typeof FXIconVariants)[keyof typeof FXIconVariants];

const byWeight: Readonly<Record<string, FXIconVariant>> = {
  100: FXIconVariants.roundLined,
  200: FXIconVariants.roundFilled,
  300: FXIconVariants.filled,
  400: FXIconVariants.lined,
  500: FXIconVariants.boxLined,
  600: FXIconVariants.boxFilled,
};

export const mapWeightToFontIconVariant = (weight?: number | string | null): FXIconVariant =>
  byWeight[String(weight)] ?? FXIconVariants.lined;
