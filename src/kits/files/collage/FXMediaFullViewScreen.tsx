/*
 * Shows a row of pictures one page at a time, with dots below that follow the swipes. The
 * addresses and the first page come from the route; after that the pager moves by itself and
 * reports each page, which is stored for the dots alone.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import type { ParamsIn } from '@/navigation/routes';
import { Pager } from '@/platform/controls';
import { useTheme } from '@/store/useTheme';
import { backButton, type BackButtonOptions } from '@/ui/buttons/backButton';
import { Header } from '@/ui/header/Header';
import { AppImage } from '@/ui/images/AppImage';
import { ViewPagerIndicator } from '@/ui/loaders/ViewPagerIndicator';

interface Props {
  navigation: BackButtonOptions['navigation'];
  /**
   * The addresses are of unknown type, so each is checked before it is drawn.
   */
  route: { params?: { fxMedia?: readonly { url?: unknown }[]; currentIndex?: number } };
}

/**
 * Adds the parameters of this screen to the shared table of routes by declaration merging, so the
 * types know them wherever that table is used.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    FXMediaFullViewScreen: ParamsIn<Props>;
  }
}

const peek = 20; // points of the neighbours

/** Pictures by their addresses alone, on a screen of their own. */
export function FXMediaFullViewScreen({ navigation, route }: Props) {
  // Without parameters the screen still opens, with no pages and the index at 0.
  const { fxMedia = [], currentIndex = 0 } = route.params ?? {};
  const { global, colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const [page, setPage] = useState(currentIndex);
  // An entry whose address isn't a string keeps an empty page. Leaving it out would shift the
  // later pages against `currentIndex` and the number of dots.
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyBg }]}>
      <Header
        global={global}
        style={global.headerBorder}
        headerLeft={backButton({ navigation, headerColor: colors.headerIconColor })}
      />
      <Pager
        initialPage={currentIndex}
        peek={peek}
        onPageSelected={({ nativeEvent }) => setPage(nativeEvent.position)}
        style={styles.screen}
      >
        {fxMedia.map(({ url }, index) => (
          <View key={index} style={styles.page}>
            {typeof url === 'string' ? (
              <AppImage source={{ uri: url }} resizeMode="contain" style={StyleSheet.absoluteFill} />
            ) : null}
          </View>
        ))}
      </Pager>
      <View style={[styles.dots, { paddingBottom: correctBottomSafeArea(bottom) }]}>
        <ViewPagerIndicator totalPages={fxMedia.length} currentPage={page} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { flex: 1, marginHorizontal: 4 },
  dots: { alignItems: 'center', paddingTop: 12 },
});
