/*
 * Draws a picture element either as a picture of its own or as a small one inside a line of text.
 * Both take the address that pictureAddress finds and complete it with absoluteAddress. The first
 * draws nothing when no address remains; the second takes its size from the caller.
 */
import type { StyleProp, ViewStyle, ImageStyle } from 'react-native';

import type { PictureProps } from '@/platform/pictures/types';
import type { Size } from '@/platform/types';
import { AppImage } from '@/ui/images/AppImage';
import { AutoSizeImage } from '@/ui/images/AutoSizeImage';

import { absoluteAddress } from './addresses';
import type { HtmlElement } from './dom';
import { pictureAddress } from './pictures';

interface Props {
  element: HtmlElement;
  style?: StyleProp<ImageStyle>;
  wrapperStyle?: StyleProp<ViewStyle>;
  resizeMode?: PictureProps['resizeMode'];
}

export function HtmlPicture({ element, ...rest }: Props) {
  const url = absoluteAddress(pictureAddress(element));
  return url ? <AutoSizeImage url={url} accessibilityLabel={element.attribs.alt} {...rest} /> : null;
}

interface InlineProps {
  element: HtmlElement;
  size: Size;
  fontSize: number; // of the letters beside it
}

const capitals = 0.7; // their height, as a share of the font's size

/** Stands in a line of text, level with its letters. */
export function InlinePicture({ element, size, fontSize }: InlineProps) {
  // Lowers a picture that stands on the baseline until its middle meets that of the capitals: 20
  // points beside letters of 14 give (20 - 9.8) / 2 = 5.1.
  const translateY = (size.height - capitals * fontSize) / 2;
  return (
    <AppImage
      source={{ uri: absoluteAddress(pictureAddress(element)) }}
      resizeMode="contain"
      accessibilityLabel={element.attribs.alt}
      style={{ ...size, transform: [{ translateY }] }}
    />
  );
}
