import { notAvailable } from '../errors';
import { attempt } from '../kit';
import { observe } from '../testing/observe';
import { registry } from './registry';
import { textSize } from './textSize';
import type { Fonts } from './types';

const system = ['Arial', 'Georgia', 'Helvetica', 'Times New Roman', 'Verdana'];
const registered = new Set<string>();

export const fonts: Fonts = observe(
  'fonts',
  {
    register: ({ data, name }) =>
      attempt(async () => {
        const bytes = Uint8Array.from(atob(data), sign => sign.charCodeAt(0));
        document.fonts.add(await new FontFace(name, bytes).load());
        registered.add(name);
        return [name];
      }),
    registry,
    installed: async names => names.map(name => registered.has(name) || system.includes(name)),
    system,
    async measure(text, size, fontFamily) {
      const context = document.createElement('canvas').getContext('2d');
      if (!context) throw notAvailable('Measuring text');
      context.font = `${size}px ${fontFamily ? `"${fontFamily}", ` : ''}sans-serif`;
      const { fontBoundingBoxAscent, fontBoundingBoxDescent } = context.measureText(text);
      return fontBoundingBoxAscent + fontBoundingBoxDescent;
    },
    scale: async () => textSize,
  },
  { register: true, installed: true, measure: true, scale: true },
);
