import type { ReactNode } from 'react';
import type { TextProps, TextStyle } from 'react-native';

import type { HtmlElement } from './dom';

/** What a renderer of one tag gets. */
export interface HtmlRendererProps {
  element: HtmlElement;
  style: TextStyle; // what the element declares
  textStyle: TextStyle; // how a text in it looks, with all that it takes over from around it
  contentWidth: number; // points that are left for it
  isInline: boolean; // stands in a line of text, where only texts may be drawn
  options: Readonly<Record<string, unknown>>; // the caller's settings for this tag
  children?: ReactNode; // what it holds, drawn
  drawUsual(props?: TextProps): ReactNode; // as without a renderer; `props`: of its text view, if it is one
}

export type HtmlRenderer = (props: HtmlRendererProps) => ReactNode;
export type HtmlRenderers = Readonly<Record<string, HtmlRenderer>>;

/** Settings of callers by tag: of links `onPress(event, address)`. */
export type HtmlRendererOptions = Readonly<Record<string, Readonly<Record<string, unknown>>>>;
