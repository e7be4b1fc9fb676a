import type { Scope } from './engine';

export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** What stays of a view while its versions follow each other. */
export interface Life {
  tag: number;
  handle: unknown;
  box: Box; // in its parent
  at: { x: number; y: number }; // on the screen
  told?: Box; // the box that the script knows of
  moved: Scope; // what runs beside the script has set
  scrolled: { x: number; y: number };
  asked?: unknown; // the place to which the script wanted it scrolled
  rows?: readonly Life[]; // of a list that keeps its place: those that were laid out last
  held?: { row: Life; y: number }; // the first of them in sight, and where it stood
  page?: number; // of a pager: the one in front
  written?: readonly string[]; // lines in a text editor, which is a web page
}

export interface Screen {
  width: number;
  height: number;
  insets: { top: number; right: number; bottom: number; left: number }; // what the system's bars cover
  isRtl: boolean; // laid out from right to left
  textScale: number; // how much larger than usual the member reads
}

export interface View {
  /** Kits know native objects by it. */
  REANIMATED_MAGIC_KEY: true;
  tag: number;
  name: string;
  props: Scope;
  children: View[];
  life: Life;
  parent?: View;
}

/** A view's properties, with what runs beside the script has set. */
export const propsOf = ({ props, life }: View): Scope => ({ ...props, ...life.moved });

export const isWithin = (view: View, outer: View) => {
  for (let each: View | undefined = view; each; each = each.parent) if (each.tag === outer.tag) return true;
  return false;
};

export const isTextInput = ({ name }: View) => /TextInput/.test(name);
export const isSwitch = ({ name }: View) => name.endsWith('Switch');
export const isText = ({ name }: View) => name === 'RCTText';
export const isPager = ({ name }: View) => name === 'RNCViewPager';
export const isScrolling = ({ name }: View) => name.endsWith('ScrollView');

/** How large the letters of a text or field are drawn. */
export const letterScale = ({ props }: View, { textScale }: Screen): number =>
  props.allowFontScaling === false
    ? 1
    : Math.min(textScale, Number(props.maxFontSizeMultiplier) || textScale);

export const textOf = (view: View): string =>
  view.name === 'RCTRawText' ? String(view.props.text ?? '') : view.children.map(textOf).join('');

/** A pager's pages are laid out on top of each other; native code puts them side by side. */
export const pageShift = (view: View, index: number) =>
  isPager(view) ? (index - (view.life.page ?? 0)) * view.life.box.width : 0;
