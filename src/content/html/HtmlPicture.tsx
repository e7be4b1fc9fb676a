import type { StyleProp, ViewStyle, ImageStyle } from 'react-native';

import type { PictureProps } from '@/platform/pictures/types';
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
