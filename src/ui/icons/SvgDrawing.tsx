import { SvgXml } from 'react-native-svg';

import type { SvgDrawingProps } from './svgDrawingProps';

export const SvgDrawing = ({ text, ...root }: SvgDrawingProps) => <SvgXml xml={text} {...root} />;
