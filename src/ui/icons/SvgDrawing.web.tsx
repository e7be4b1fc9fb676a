/*
 * Shows the text of an SVG document in a browser by putting it into the data address of an img
 * element. What an inline drawing would take from its surroundings has to be settled beforehand:
 * the colour goes into the text, the fitting into CSS.
 */
import { View } from 'react-native';
import { unstable_createElement as createElement } from 'react-native-web';

import type { SvgDrawingProps } from './svgDrawingProps';

const places: Readonly<Record<string, string>> = { Min: '0%', Mid: '50%', Max: '100%' };

/** As an image a drawing can't run scripts or load anything, whatever its text holds. */
export function SvgDrawing({
  text,
  color,
  width = '100%',
  height = '100%',
  preserveAspectRatio,
  style,
}: SvgDrawingProps) {
  // Must come before the encoding, which would turn the # of a colour into %23 and with it keep
  // the address from ending there.
  const colored = color ? text.replaceAll('currentColor', color) : text;
  // 'xMinYMax slice' gives Min and Max, thus '0% 100%' with cover. No value, or 'none', gives the
  // middle.
  const [, x = 'Mid', y = 'Mid'] = /x(M..)Y(M..)/.exec(preserveAspectRatio ?? '') ?? [];
  return (
    <View style={[{ width, height } as object, style]}>
      {createElement('img', {
        src: `data:image/svg+xml,${encodeURIComponent(colored)}`,
        alt: '',
        draggable: false,
        style: {
          width: '100%',
          height: '100%',
          objectFit: preserveAspectRatio?.includes('slice') ? 'cover' : 'contain',
          objectPosition: `${places[x]} ${places[y]}`,
        },
      })}
    </View>
  );
}
