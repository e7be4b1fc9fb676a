/*
 * Turns the icon of a menu record into one of three drawings: a glyph of the icon font, a picture
 * on a coloured tile, or a bare picture. The type is looked at first and box_style only after it,
 * so a fenwix icon never gets a tile here. The theme fills in where the record names no colour.
 * iconOn stands apart from the drawing: it returns a record with an adjusted colour, which can
 * then be passed on as the icon.
 */
import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { ICON_CONTRAST, readableOn } from '@/common/colors';
import { getMenuFontIconVariant } from '@/navigation/menu/menuIcons';
import type { MenuItemRecord } from '@/records/settings';
import { useTheme } from '@/store/useTheme';

import { glyphMap } from './glyphs/glyphs';
import { Icon } from './Icon';

interface Props {
  icon: NonNullable<MenuItemRecord['icon']>;
  style?: StyleProp<ViewStyle>;
  /**
   * Reaches fenwix icons only; the other two drawings take their measures from the styles.
   */
  size?: number;
  customIconstyle?: StyleProp<ImageStyle>;
  forgroundOverlayStyle?: StyleProp<ViewStyle>;
}

/** A site's own colours are chosen beside white, and may be lost on its other grounds. */
export const iconOn = (ground: string, icon: Props['icon']): Props['icon'] =>
  icon.type === 'fenwix' && icon.color && icon.color !== 'default'
    ? { ...icon, color: readableOn(icon.color, ground, ICON_CONTRAST) }
    : icon;

/** The icon of a menu item, as the site has set it. A picture without a colour of its own stays as it is. */
export function MoreIcon({ icon, style, size, customIconstyle, forgroundOverlayStyle }: Props) {
  const { type, id, uri, fg_color: ground } = icon;
  const { textColor, bodyFrontBg } = useTheme().colors;
  // Both 'default' and an empty string become undefined, so that the ?? further down can fall back
  // to the theme.
  const own = icon.color === 'default' ? undefined : icon.color || undefined;
  const picture = { uri: uri ?? '' };
  if (type === 'fenwix') {
    // The id may be missing or no string, while glyphMap is keyed by strings. A name without a
    // glyph falls back to the picture at uri.
    const name = String(id ?? '');
    return (
      <Icon
        icon={
          glyphMap[name] ? { fontIconName: name, fontIconVariant: getMenuFontIconVariant(icon) } : picture
        }
        tintColor={own ?? textColor}
        foregroundColor={ground}
        styles={style as StyleProp<ImageStyle>}
        size={size}
        forgroundOverlayStyle={forgroundOverlayStyle}
      />
    );
  }
  // On a tile the icon's colour goes to the ground and the picture turns white; without one, the
  // theme's text colour is the ground and bodyFrontBg the picture. The ground stands last in the
  // list, so the caller's style can't replace it.
  if (icon.box_style === 'box')
    return (
      <View style={[styles.tile, style, { backgroundColor: own ?? textColor }]}>
        <Icon
          icon={picture}
          tintColor={own ? '#fff' : bodyFrontBg}
          styles={[styles.onTile, customIconstyle]}
        />
      </View>
    );
  return (
    <Icon
      icon={picture}
      tintColor={own}
      styles={[style as ImageStyle, { backgroundColor: ground }, customIconstyle]}
    />
  );
}

const styles = StyleSheet.create({
  tile: { borderRadius: 7, alignItems: 'center', justifyContent: 'center' },
  onTile: { width: 22, height: 22 },
});
