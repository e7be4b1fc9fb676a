/*
 * Chooses how an icon is drawn: a name leads to FXIcon, an address ending in svg to CachedSvgUri,
 * other sources to Picture. The name is looked for first, in the prop and then in the record, so a
 * glyph wins over a picture given with it. Mirroring is settled before that choice and joins the
 * style in all three cases.
 */
import { memo, type ReactNode } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { type FXIconVariant, mapWeightToFontIconVariant } from '@/common/iconVariants';
import { viewRTLStyleFix } from '@/config/theme/rtl';
import { Picture } from '@/platform/pictures';
import type { PictureSource } from '@/platform/pictures/types';

import { siteAddress } from '../images/siteMedia';
import { CachedSvgUri } from './CachedSvgUri';
import { FXIcon } from './FXIcon';
import type { GlyphName } from './glyphs/names';

export interface GlyphRecord {
  fontIconName: string; // of the site, too
  fontIconVariant?: FXIconVariant;
  weight?: number | string;
  fontIconFamily?: string;
}

/** A glyph of the app's set, or a picture: of the app, or from the web. */
export type IconRecord = GlyphRecord | PictureSource;

export interface IconProps {
  icon?: IconRecord | null;
  fontIconName?: GlyphName;
  fontIconVariant?: FXIconVariant;
  weight?: number | string;
  size?: number;
  tintColor?: string;
  styles?: StyleProp<ImageStyle>;
  /**
   * With 'handled' the icon is not mirrored here, whatever its name.
   */
  rtlStyleFix?: 'handled' | 'notHandled';
  foregroundColor?: string; // behind the hollow parts of a glyph
  forgroundContainerStyle?: StyleProp<ViewStyle>;
  forgroundOverlayStyle?: StyleProp<ViewStyle>;
  fadeDuration?: number; // ms
  resizeMode?: 'cover' | 'contain' | 'stretch' | 'center';
}

/**
 * Points, for a glyph without a usable size, height or width.
 */
const usualSize = 28;
/** What points along the line, or stands at its beginning, turns round with the layout; all else looks the same. */
const turningNames =
  /-(left|right|move)$|^(external-link|list|more-than|paper-plane|redo|reply|share|share-square|sign-out|undo)$/;

/**
 * A record with an empty fontIconName does not count as a glyph.
 */
export const isGlyph = (icon: IconRecord | null | undefined): icon is GlyphRecord =>
  typeof icon === 'object' && icon !== null && 'fontIconName' in icon && Boolean(icon.fontIconName);

/** Of a picture, without its ending. */
const fileName = (icon: IconRecord | null | undefined) =>
  (typeof icon === 'object' && icon && !isGlyph(icon) && /([^/]+)\.\w+$/.exec(icon.uri ?? '')?.[1]) || '';

/** Every icon of the app. */
export const Icon = memo(function Icon(props: IconProps): ReactNode {
  const { icon, tintColor, styles: style, rtlStyleFix } = props;
  const glyph = isGlyph(icon) ? icon : undefined;
  const name = props.fontIconName ?? glyph?.fontIconName;
  // Pictures are judged by file name: arrow-left.png turns, arrow-up.png does not. A source
  // without an address gives an empty name and stays as it is.
  const turns = rtlStyleFix !== 'handled' && turningNames.test(name ?? fileName(icon));
  const mirror = turns ? viewRTLStyleFix() : undefined;

  if (name) {
    const box = StyleSheet.flatten(style) ?? {};
    // The first positive number wins: with no size, a height of 20 and a width of 24 give 20.
    // Percentages and 0 are passed over.
    const measured = [props.size, box.height, box.width].find(
      value => typeof value === 'number' && value > 0,
    );
    const size = (measured as number | undefined) ?? usualSize;
    // A variant goes before any weight, so a weight given as a prop does nothing for a record that
    // names its variant.
    const variant =
      props.fontIconVariant ??
      glyph?.fontIconVariant ??
      mapWeightToFontIconVariant(props.weight ?? glyph?.weight);
    const drawn = (
      <FXIcon name={name} variant={variant} color={tintColor} size={size} style={[style, mirror]} />
    );
    if (!props.foregroundColor) return drawn;
    // Smaller than the glyph, so that it fills the hollow parts without showing around the
    // outline: 16.8 points for a glyph of 28. It is drawn first and so lies behind.
    const square = { width: size * 0.6, height: size * 0.6, backgroundColor: props.foregroundColor };
    return (
      <View style={[ownStyles.ground, props.forgroundContainerStyle]}>
        <View style={[ownStyles.square, square, props.forgroundOverlayStyle]} />
        {drawn}
      </View>
    );
  }

  if (!icon || isGlyph(icon)) return null;
  const uri = typeof icon === 'object' ? icon.uri : undefined;
  // The drawing fills the view around it, so its dimensions have to come from the style; size is
  // read for glyphs only.
  if (uri?.endsWith('svg'))
    return (
      <View style={[style, mirror]}>
        <CachedSvgUri uri={uri} width="100%" height="100%" color={tintColor} />
      </View>
    );
  return (
    <Picture
      source={uri && /^(http:)?\/\//.test(uri) ? { ...(icon as object), uri: siteAddress(uri) } : icon}
      fadeDuration={props.fadeDuration ?? 100}
      resizeMode={props.resizeMode ?? 'contain'}
      tintColor={tintColor}
      style={[style, mirror as ImageStyle]}
    />
  );
});

const ownStyles = StyleSheet.create({
  ground: { alignItems: 'center', justifyContent: 'center' },
  square: { position: 'absolute', start: 8 },
});
