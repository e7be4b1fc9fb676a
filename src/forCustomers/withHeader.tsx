/*
 * Puts a header with a back button, a title and a right-hand area above a screen component. The
 * options come first and the screen second, as in `withHeader()(Screen)`. The header's texts and
 * overrides are read from the same props that the screen then receives in full.
 */
import type { ComponentProps, ComponentType } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { inWords } from '@/config/languages/i18n';
import type { ScreenNavigation } from '@/navigation/types';
import { isMainNavigator } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';
import { backButton } from '@/ui/buttons/backButton';
import { Header } from '@/ui/header/Header';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';

interface Props {
  navigation: ScreenNavigation;
  route?: Parameters<typeof isMainNavigator>[0];
  screenTitle?: string;
  screenSubtitle?: string;
  /**
   * These replace the defaults, `headerLeft` and `headerTitle` included. `headerRight` is the
   * exception: it is drawn after the loading indicator instead of taking its place.
   */
  headerProps?: Partial<ComponentProps<typeof Header>>;
  loadingDeepLink?: unknown; // a link is being looked up
}

/** Draws a plain header above a screen. */
export const withHeader =
  ({ alwaysShowBack = false }: { alwaysShowBack?: boolean } = {}) =>
  <P extends Props>(Screen: ComponentType<P>): ComponentType<P> =>
    function WithHeader(props: P) {
      const { navigation, route, screenTitle = '', screenSubtitle, headerProps, loadingDeepLink } = props;
      const { global, colors } = useTheme();
      const headerColor = colors.headerIconColor;
      // Screens of the main navigator have no back button unless `alwaysShowBack` asks for one.
      const hasBack = alwaysShowBack || !isMainNavigator(route);
      // The subtitle stands before the title, joined by " - "; an empty one is dropped together
      // with the dash. `headerProps` must stay before `headerRight`, or a caller's own
      // `headerRight` would remove the indicator.
      return (
        <View style={global.container}>
          <Header
            global={global}
            headerLeft={hasBack ? backButton({ navigation, headerColor, colors, styles: styles.back }) : null}
            headerTitle={
              <Text role="heading" numberOfLines={1} style={global.appHeaderTitle}>
                {[screenSubtitle, inWords(screenTitle)].filter(Boolean).join(' - ')}
              </Text>
            }
            {...headerProps}
            headerRight={
              <View style={styles.right}>
                {loadingDeepLink ? (
                  <AppActivityIndicator colors={colors} size="small" color={headerColor} />
                ) : null}
                {headerProps?.headerRight}
              </View>
            }
          />
          <Screen {...props} />
        </View>
      );
    };

/**
 * Read only when a screen renders, by which time the module has loaded, so it may stand below its
 * use.
 */
const styles = StyleSheet.create({
  back: { marginStart: 0 },
  right: { flexDirection: 'row', alignItems: 'center' },
});
