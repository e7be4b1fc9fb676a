export interface FontFile {
  data: string; // base64
  name: string;
  type: string; // of the file: "ttf", "otf"
  family: string;
}

export interface FontFace {
  name?: string; // as registered; absent when this face didn't register
  [field: string]: unknown;
}

export interface Fonts {
  /** The names under which the file's fonts are known now. Each begins with the file's name, up to a "_". */
  register(file: FontFile): Promise<string[]>;
  /** Picks the face of a family whose weight is nearest. */
  registry(
    faces: Readonly<Record<string, readonly FontFace[]>>,
  ): (family: string, style: { weight: number }) => { fontFamily: string; fontWeight: string };
  installed(names: readonly string[]): Promise<boolean[]>; // one answer a name, in their order
  readonly system: readonly string[];
  measure(text: string, size: number, fontFamily?: string): Promise<number>; // height of a line
  scale(): Promise<number>; // the member's text size, 1 when unchanged
}
