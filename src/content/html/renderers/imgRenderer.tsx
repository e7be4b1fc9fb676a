/*
 * Makes renderers that combine the size a caller wants with the style an element declares.
 * `imgRenderer` passes everything to `HtmlPicture`; `imgRendererSvg` wraps it and draws an SVG
 * itself only if `isDrawnHere` accepts its address.
 */
import { type ImageStyle, StyleSheet, type StyleProp, View } from 'react-native';

import { isSvgUrl } from '@/common/links';
import type { PictureProps } from '@/platform/pictures/types';
import { CachedSvgUri } from '@/ui/icons/CachedSvgUri';
import { isDrawnHere } from '@/ui/images/siteMedia';

import { absoluteAddress } from '../addresses';
import { numberOf } from '../dom';
import { HtmlPicture } from '../HtmlPicture';
import { pictureAddress } from '../pictures';
import type { HtmlRenderer } from '../renderer';

/** Pictures in a size of the caller's; what it leaves open the text itself decides. */
export const imgRenderer =
  (
    style?: StyleProp<ImageStyle>,
    resizeMode: PictureProps['resizeMode'] = 'contain',
    noVerticalMargin = false,
  ): HtmlRenderer =>
  ({ element, style: declared }) => {
    // Vertical margins go to the wrapper, all else to the picture, where the caller's style comes
    // last and wins.
    const { marginTop, marginBottom, ...own } = declared;
    const margins = noVerticalMargin
      ? { marginVertical: 0 }
      : {
          ...(marginTop !== undefined && { marginTop }),
          ...(marginBottom !== undefined && { marginBottom }),
        };
    return (
      <HtmlPicture
        element={element}
        resizeMode={resizeMode}
        style={[own as ImageStyle, style]}
        wrapperStyle={margins}
      />
    );
  };

/** The same, also for drawings. */
export const imgRendererSvg = (
  style?: StyleProp<ImageStyle>,
  resizeMode?: PictureProps['resizeMode'],
  noVerticalMargin?: boolean,
): HtmlRenderer => {
  // Made once, outside the returned function: a new component type at each drawing would make
  // React mount the picture again.
  const Picture = imgRenderer(style, resizeMode, noVerticalMargin);
  return props => {
    const { element } = props;
    const uri = absoluteAddress(pictureAddress(element));
    if (!isSvgUrl(uri) || !isDrawnHere(uri)) return <Picture {...props} />;
    const { width, height } = element.attribs;
    // Missing or zero attributes add no key, so the sizes from the styles stay.
    const size = {
      ...(numberOf(width) && { width: numberOf(width) }),
      ...(numberOf(height) && { height: numberOf(height) }),
    };
    // Later entries win: attributes beat the caller's style, which beats the declared one.
    return (
      <View style={StyleSheet.flatten([props.style, style as object, size, styles.drawing])}>
        <CachedSvgUri uri={uri} width="100%" height="100%" />
      </View>
    );
  };
};

const styles = StyleSheet.create({ drawing: { maxWidth: '100%' } });
