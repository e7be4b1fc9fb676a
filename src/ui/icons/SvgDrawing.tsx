import { lazy, Suspense } from 'react';
import { SvgXml } from 'react-native-svg';

import type { SvgDrawingProps } from './svgDrawingProps';

/** Reads style sheets inside a drawing, for which it brings a reader of its own. */
const StyledSvg = lazy(async () => {
  const { SvgCss } = await import('react-native-svg/css');
  return { default: SvgCss };
});

const nothing = () => undefined;

/** A damaged document draws nothing. */
export function SvgDrawing({ text, ...root }: SvgDrawingProps) {
  if (!text.includes('<style')) return <SvgXml xml={text} onError={nothing} {...root} />;
  return (
    <Suspense>
      <StyledSvg xml={text} onError={nothing} {...root} />
    </Suspense>
  );
}
