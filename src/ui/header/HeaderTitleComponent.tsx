/*
 * Decides what stands in a header's title place and draws it. A title given in headerProps comes
 * first, then an icon from the route's parameters, then text. Logos split by address: SVG files go
 * to CachedSvgUri, other pictures to AppImage, each under its own animated style from the props.
 */
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import type { Translate } from '@/common/text';
import type { ConfigImage } from '@/config/build/types';
import { sourceFromConfigImage } from '@/config/images';
import { inWords } from '@/config/languages/i18n';
import { barTextScale } from '@/config/theme/dimensions';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { dotted } from '@/config/theme/rtl';
import { isTabletOrIPad } from '@/config/theme/windowSize';
import { getExternalCodeSetup } from '@/hooks/registry';
import { Animated, type AnimatedStyle, type SharedValue } from '@/platform/animation';
import { device } from '@/platform/device';
import { languages } from '@/platform/languages';
import type { Size } from '@/platform/types';

import { CachedSvgUri } from '../icons/CachedSvgUri';
import { AppImage } from '../images/AppImage';
import type { HeaderProps } from './ScrollHeader';
import { useHeaderParams } from './useHeaderRoute';

/** Logos are never wider. */
export const logoWidth = (window: Size): number =>
  isTabletOrIPad(window) ? 0.2 * window.width : window.width - 180;

/** Also what a customer's own title gets. */
export interface HeaderTitleProps {
  headerProps: HeaderProps;
  /**
   * The fields from here on that this component does not read itself are for a title supplied from
   * outside.
   */
  navigation?: object;
  screenTitle?: string;
  screenSubtitle?: string;
  global: GlobalStyles;
  t: Translate;
  headerTitleStyle?: StyleProp<TextStyle>;
  headerTitleAniamtedStyle: AnimatedStyle<TextStyle>;
  headerLogoAnimatedStyle: AnimatedStyle<ViewStyle>;
  headerSvgLogoAnimatedStyle: AnimatedStyle<ViewStyle>;
  expandedHeaderValue: Readonly<SharedValue<number>>;
  scrollY?: Readonly<SharedValue<number>>;
  headerRightWidth: Readonly<SharedValue<number>>;
  scrollTrans: Readonly<SharedValue<number>>; // 1 until the content has scrolled away, then 0
  renderHeaderActions: () => ReactNode;
}

/**
 * Gives undefined for an image with no address, such as a bundled one that is a number; Logo then
 * treats it as an ordinary picture.
 */
function addressOf(image: ConfigImage): string | undefined {
  if (typeof image === 'string') return image;
  return typeof image === 'object' && 'url' in image ? image.url : undefined;
}

/** At the start of its box, however wide it is; unseen until that is known, or it would jump there. */
function LogoPicture({ image }: { image: ConfigImage }) {
  // Undefined until the picture has loaded. Until then it is laid out at full width but
  // transparent, so it can load without being seen.
  const [aspectRatio, setAspectRatio] = useState<number>();
  return (
    <AppImage
      source={sourceFromConfigImage(image)}
      resizeMode="contain"
      style={[styles.picture, aspectRatio === undefined ? styles.unseen : { width: 'auto', aspectRatio }]}
      onLoad={({ width: loaded, height }) => {
        // A picture of 300 by 100 gives 3, so in the box of 50 it becomes 150 wide, up to the
        // width there is. A size of 0 would give no usable ratio, and the picture then stays
        // unseen.
        if (loaded > 0 && height > 0) setAspectRatio(loaded / height);
      }}
    />
  );
}

function Logo({ image, label, ...props }: HeaderTitleProps & { image: ConfigImage; label?: string }) {
  const { iconStyle } = getExternalCodeSetup().blockScreenHooksApi;
  // On iOS devices with a notch the logo moves up by 8 points.
  const notch = device.os === 'ios' && device.notch && styles.belowNotch;
  const address = addressOf(image);
  // Looking for '.svg' anywhere, in either case, also finds addresses with a query behind the
  // name, such as 'Logo.SVG?v=2'.
  if (address?.toLowerCase().includes('.svg'))
    return (
      <Animated.View
        role="img"
        accessibilityLabel={label}
        style={[notch, iconStyle, props.headerSvgLogoAnimatedStyle]}
      >
        <CachedSvgUri
          uri={address}
          width="100%"
          height="100%"
          preserveAspectRatio={languages.isRTL() ? 'xMaxYMid meet' : 'xMinYMid meet'}
        />
      </Animated.View>
    );
  return (
    <Animated.View
      role="img"
      accessibilityLabel={label}
      style={[styles.logo, notch, iconStyle, props.headerLogoAnimatedStyle]}
    >
      <LogoPicture image={image} />
    </Animated.View>
  );
}

/** A screen's own title, the site's logo on the first tab, or a text. */
export function HeaderTitleComponent(props: HeaderTitleProps) {
  const { headerProps, screenTitle, screenSubtitle, global } = props;
  const { titleIcon, item } = useHeaderParams();
  const { headerTitle } = headerProps;
  // A function is called on each render as a plain function, not mounted as a component, so hooks
  // inside it would count as this component's own.
  if (headerTitle) return typeof headerTitle === 'function' ? headerTitle() : headerTitle;
  if (titleIcon) return <Logo {...props} image={titleIcon} label={item?.label} />;
  // An empty screenTitle falls through to the menu item's label, as || skips empty strings. With a
  // subtitle 'News' and a title 'Harbour' both go to dotted, subtitle first; with one of them
  // missing, the other stands alone.
  const title = inWords(screenTitle ?? '') || item?.label || '';
  return (
    <View>
      <Animated.Text
        role="heading"
        numberOfLines={1}
        maxFontSizeMultiplier={barTextScale}
        style={[global.appHeaderTitle, props.headerTitleStyle, props.headerTitleAniamtedStyle]}
      >
        {screenSubtitle && title ? dotted([screenSubtitle, title], '-') : screenSubtitle || title}
      </Animated.Text>
    </View>
  );
}

/**
 * The logo's fixed height gives the picture's 100% something to measure, and flex-start keeps it
 * at the start of the box.
 */
const styles = StyleSheet.create({
  belowNotch: { marginTop: -8 },
  logo: { height: 50, alignItems: 'flex-start' },
  picture: { width: '100%', height: '100%', maxWidth: '100%' },
  unseen: { opacity: 0 },
});
