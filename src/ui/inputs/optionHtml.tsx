import type { ComponentType } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';

import { decodeHtmlEntities, stripHTMLTags } from '@/common/text';

/** How pictures and players inside an option are drawn. */
export interface OptionMedia {
  imageStyle: { width?: number; height: number };
  playerWidth?: number;
  playerBackground: string;
  areLinksOff?: boolean; // a press belongs to the row
  navigation?: object;
}

export type OptionRenderers = Readonly<Record<string, unknown>>;

interface OptionHtmlProps {
  html: string;
  textStyle: StyleProp<TextStyle>;
  renderers: OptionRenderers;
}

interface HtmlDrawing {
  Component: ComponentType<OptionHtmlProps>;
  createRenderers(media: OptionMedia): OptionRenderers;
}

let drawing: HtmlDrawing | undefined;

/** HTML is drawn by a floor above this one. */
export const setOptionHtml = (given: HtmlDrawing) => {
  drawing = given;
};

const noRenderers: OptionRenderers = {};
export const createOptionRenderers = (media: OptionMedia): OptionRenderers =>
  drawing?.createRenderers(media) ?? noRenderers;

/** The title of an option. Most are plain texts, which need no renderer. */
export function OptionHtml(props: OptionHtmlProps) {
  const { html, textStyle } = props;
  if (drawing && html.includes('<')) return <drawing.Component {...props} />;
  return <Text style={textStyle}>{decodeHtmlEntities(stripHTMLTags(html))}</Text>;
}
