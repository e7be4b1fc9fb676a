export type Unsubscribe = () => void; // a second call does nothing

export type HeaderRecord = Readonly<Record<string, string>>;

export interface Size {
  width: number;
  height: number;
}

export type Point = { x: number; y: number };

export type KitRecord = Readonly<Record<string, unknown>>; // handed on to the site unchanged
