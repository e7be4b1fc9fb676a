import type { Size } from '@/platform/types';

/** What is inserted for a mentioned member, and read back. */
export interface MentionValue {
  value: string; // the member's mention name
  denotationChar: string; // "@"; empty for a mention that came with the site's HTML
  href?: string; // the member's page
}

export type TextFormats = Readonly<Record<string, unknown>>; // by name, "link" among them

export interface TextRun {
  insert: string | { mention: MentionValue };
  attributes?: TextFormats;
}

export interface TextRange {
  index: number;
  length: number;
}

export interface EditorEvents {
  ready: undefined;
  'html-change': { html: string; word: string }; // the word before the caret
  'selection-change': { range: TextRange | null; formats: TextFormats };
  'dimensions-change': Size;
  focus: undefined;
  blur: undefined;
}

/** The rich-text editor behind a composer. Its page answers later. */
export interface EditorHandle {
  getHtml(): Promise<string>;
  getSentHtml(): Promise<string>; // the same; emptying the text afterwards spares what has been typed since
  setText(text: string): void;
  setHtml(html: string): void;
  getSelection(): Promise<TextRange | null>; // null without the focus
  setSelection(index: number, length: number): void;
  getContents(index: number, length: number): Promise<readonly TextRun[]>;
  getBounds(index: number): Promise<{ bottom: number } | null>;
  insertText(index: number, text: string, formats?: TextFormats): void;
  insertEmbed(index: number, kind: 'mention', value: MentionValue): void;
  completeMention(typed: string, value: MentionValue): void; // in place of what was typed for it before the caret
  deleteText(index: number, length: number): void;
  formatText(index: number, length: number, formats: TextFormats): Promise<void>;
  format(name: string, value: unknown): void; // of the selection, or of what is typed next
  focus(): void;
  blur(): void;
  hasFocus(): Promise<boolean>;
  enable(isEnabled?: boolean): void;
  disable(): void;
  update(): void;
  addCss(css: string): void;
  on<K extends keyof EditorEvents>(event: K, handler: (data: EditorEvents[K]) => void): void;
  off<K extends keyof EditorEvents>(event: K, handler: (data: EditorEvents[K]) => void): void;
}

/** A composer's plain text field in the editor's place: its page writes each change into `text`. */
export interface PlainTextHandle {
  text?: string;
  focus?(): void;
  blur?(): void;
  isFocused?(): boolean;
}
