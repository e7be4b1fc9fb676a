// A browser draws these itself.
export const Svg = 'svg';
export const Circle = 'circle';
export const Defs = 'defs';
export const G = 'g';
export const Mask = 'mask';
export const Path = 'path';
export const Rect = 'rect';
