// data: base64
export interface FontFile {
  data: string;
  name: string;
  type: string;
  family: string;
}

// name: as registered; absent: this face didn't register
export interface FontFace {
  name?: string;
  [field: string]: unknown;
}

// height; member's text-size factor
export interface Fonts {
  register(file: FontFile): Promise<string[]>; // registered names; the text before the first "_" is the file's name
  registry(
    faces: Readonly<Record<string, readonly FontFace[]>>,
  ): (family: string, style: { weight: number }) => { fontFamily: string; fontWeight: string };
  installed(names: readonly string[]): Promise<boolean[]>;
  readonly system: readonly string[];
  measure(text: string, size: number, fontFamily?: string): Promise<number>;
  scale(): Promise<number>;
}
