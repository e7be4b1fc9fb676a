import { observe } from '../testing/observe';
import { registry } from './registry';
import type { Fonts } from './types';

const toBytes = (data: string) => Uint8Array.from(atob(data), sign => sign.charCodeAt(0));

export const fonts: Fonts = observe(
  'fonts',
  {
    async register({ data, name }) {
      const face = new FontFace(name, toBytes(data));
      document.fonts.add(await face.load());
      return [name];
    },
    registry,
    installed: async names =>
      names.map(name => [...document.fonts].some(face => face.family.replace(/"/g, '') === name)),
    system: ['Arial', 'Georgia', 'Helvetica', 'Times New Roman', 'Verdana'],
    async measure(text, size, fontFamily = 'sans-serif') {
      const context = document.createElement('canvas').getContext('2d');
      if (!context) return size * 1.2;
      context.font = `${size}px "${fontFamily}"`;
      const { fontBoundingBoxAscent, fontBoundingBoxDescent } = context.measureText(text);
      return fontBoundingBoxAscent + fontBoundingBoxDescent;
    },
    scale: async () => 1,
  },
  { register: true, installed: true, measure: true, scale: true },
);
