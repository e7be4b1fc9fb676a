/*
 * Makes the set of renderers for option texts and the view that draws them. The set is built once
 * per `media` by `createOptionRenderers` and then handed to `OptionText`, which takes it under the
 * looser type of the inputs and casts it back for `CustomHTML`.
 */
import { type StyleProp, Text, type TextStyle } from 'react-native';

import { getReferer } from '@/config/build/predicates';
import { layoutSide } from '@/platform/texts';
import type { OptionMedia, OptionRenderers } from '@/ui/inputs/optionHtml';

import { CustomHTML } from './CustomHTML';
import type { HtmlRenderer, HtmlRenderers } from './renderer';
import { iframeRender } from './renderers/iframeRender';
import { imgRendererSvg } from './renderers/imgRenderer';
import { sourceRenderer } from './renderers/sourceRenderer';

/**
 * Replaces the usual drawing of a link, which is what attaches the press handler, so the words
 * stay and a tap on them opens nothing.
 */
const plainLink: HtmlRenderer = ({ style, children }) => <Text style={style}>{children}</Text>;

/** For the titles of options: pictures and players in the size that the list of options gives them. */
export function createOptionRenderers(media: OptionMedia): HtmlRenderers {
  const { imageStyle, playerWidth, playerBackground, areLinksOff } = media;
  const navigation = media.navigation as Parameters<typeof sourceRenderer>[0];
  return {
    img: imgRendererSvg(imageStyle),
    iframe: iframeRender(getReferer(), false, false, true, playerWidth),
    source: sourceRenderer(navigation, { bodyBg: playerBackground }, playerWidth),
    ...(areLinksOff && { a: plainLink }),
  };
}

interface Props {
  html: string;
  textStyle: StyleProp<TextStyle>;
  renderers: OptionRenderers;
}

export const OptionText = ({ html, textStyle, renderers }: Props) => (
  <CustomHTML
    source={{ html }}
    allowedAllTags
    baseStyle={[layoutSide, textStyle]}
    renderers={renderers as HtmlRenderers}
  />
);
