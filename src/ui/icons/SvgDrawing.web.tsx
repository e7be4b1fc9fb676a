import { View } from 'react-native';
import createElement from 'react-native-web/dist/exports/createElement';

import type { SvgDrawingProps } from './svgDrawingProps';

/** As an image a drawing can't run scripts or load anything, whatever its text holds. */
export function SvgDrawing({
  text,
  color,
  width = '100%',
  height = '100%',
  preserveAspectRatio,
  style,
}: SvgDrawingProps) {
  const colored = color ? text.replaceAll('currentColor', color) : text;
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
        },
      })}
    </View>
  );
}
