/*
 * The contract for picking media: options go in, and records of the picked files come out.
 * `camera` answers with one record, while `gallery` and `documents` answer with lists, whose
 * callers must be ready for several entries.
 */
import type { FilePart } from '../http/types';

export interface PickedMedia {
  path: string;
  mime: string;
  size: number;
  width: number;
  height: number;
  duration?: number; // ms
  filename?: string;
}

export interface MediaOptions {
  kind: 'photo' | 'video' | 'any';
  maxWidth?: number;
  maxHeight?: number;
  quality?: number; // 0 to 1
  multiple?: boolean;
  maxFiles?: number;
  crop?: {
    width: number;
    height: number;
    circle?: boolean;
    title: string;
    loading: string;
    choose: string;
    cancel: string;
  };
}

export interface Picker {
  camera(options: MediaOptions): Promise<PickedMedia>;
  gallery(options: MediaOptions): Promise<PickedMedia[]>;
  documents(options?: { types?: readonly string[]; multiple?: boolean }): Promise<Required<FilePart>[]>;
}
