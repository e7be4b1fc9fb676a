import type { BrandingStyles } from '../build/types';

type Colors = Readonly<Record<string, string | undefined>>;

/** What a customer's own code changes in the look. */
export interface CustomerLook {
  inputColors: Colors | null;
  customColors: Colors;
  filterContentCss(css: string, typography: BrandingStyles['typography']): string;
  applyStyles<S extends Readonly<Record<string, unknown>>>(styles: S, colors: Colors): S;
}

const untouched: CustomerLook = {
  inputColors: null,
  customColors: {},
  filterContentCss: css => css,
  applyStyles: styles => styles,
};

let read = () => untouched;

/** The hooks stand above this floor, so they hand their part over. */
export const provideCustomerLook = (reader: () => CustomerLook) => {
  read = reader;
};

export const getCustomerLook = (): CustomerLook => read();
