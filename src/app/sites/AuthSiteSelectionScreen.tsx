/*
 * Shows the sites of the network as cards, with a button below to confirm the choice and a header
 * above to sign out. The list, the choice and the confirmation come from one call of
 * useSiteChoice, which SiteList and the button share. On mount the screen asks for the sites if
 * the store has no login yet, and whenever the sites change it preloads their splash pictures. The
 * scroll position reaches the header through a shared value and not through React state.
 */
import { useEffect, useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { lightenColor, shadeColor } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import { GUTTER, NAV_HEIGHT } from '@/config/theme/dimensions';
import { logout } from '@/features/auth/signOut';
import { getExternalCodeSetup } from '@/hooks/registry';
import { Animated, useAnimatedScrollHandler, useSharedValue } from '@/platform/animation';
import { pictures } from '@/platform/pictures';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { fetchSites } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { ScrollHeader } from '@/ui/header/ScrollHeader';

import { AuthBackdrop, useAuthBackground } from '../gates/AuthBackdrop';
import type { CardColors } from './ChoiceCard';
import { footerSpace } from './footerSpace';
import { SiteList } from './SiteList';
import { useSiteChoice } from './useSiteChoice';

/** Cards in the look of the sign-in screens, which the customer's code can change. */
function useCardColors() {
  const { colors } = useTheme();
  const styles = useAppSelector(state => state.config.styles);
  const { auth } = getExternalCodeSetup().cssApi;
  // The setup's value goes before the one in the config. Anything but 'light-content' counts as
  // dark, also when neither of them is set.
  const isDark = (auth.style ?? styles.auth?.style) !== 'light-content';
  return useMemo<CardColors>(() => {
    const text = colors.authTextColor;
    // blackColor has to be a six-digit hex colour, as the appended 27 is read as its alpha: 0x27
    // of 0xff is about 15 percent. Since text and chosenText are the same here, a chosen card
    // stands out by its mark and the weight of its name.
    return {
      card: isDark ? `${colors.blackColor}27` : colors.filterBottomSheetBg,
      text,
      chosenText: text,
      mark: shadeColor(text, 0.5),
      chosenMark: text,
    };
  }, [colors, isDark]);
}

/** Members of a network choose their site right after the sign-in. */
export default function AuthSiteSelectionScreen() {
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const { global, colors } = useTheme();
  const { color: background, picture } = useAuthBackground();
  const cardColors = useCardColors();
  const list = useSiteChoice();
  const { sites } = list;
  const scrollY = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => {
    scrollY.set(contentOffset.y);
  });

  useEffect(() => {
    // The login is read from the store and not selected, which keeps it out of the dependencies:
    // signing in later doesn't run this again.
    if (!getState().auth.isLoggedIn) dispatch(fetchSites());
  }, [dispatch, getState]);
  useEffect(() => {
    // Of three sites with the splashes 'a.png', '' and null only 'a.png' is left, so the cast in
    // the next line holds. A preload that fails is passed over, and the screen works on without
    // it.
    const splashes = sites.map(site => site.app_splash).filter(uri => typeof uri === 'string' && uri !== '');
    if (splashes.length > 0) void pictures.preload(splashes as string[]).catch(() => undefined);
  }, [sites]);

  // The header's own colour is made for its plain background.
  const logoutColor = picture ? colors.authTextColor : colors.headerIconColor;
  // The memo keeps the button the same while the theme and the colour stay, so that tapping a card
  // doesn't build a new one.
  const headerProps = useMemo(
    () => ({
      alwaysShowHeaderRight: true,
      showHeaderBottomBorder: false,
      headerRight: (
        <AppTouchableOpacity
          role="button"
          hitSlop={10}
          onPress={() => dispatch(logout())}
          style={styles.logout}
        >
          <Text style={[global.text, { color: logoutColor }]}>{t('sites:logout')}</Text>
        </AppTouchableOpacity>
      ),
    }),
    [dispatch, global, logoutColor],
  );
  const titleColor = { color: colors.authTextColor };

  // The header comes last and has an absolute position, so it lies over the rest; the list's top
  // margin of NAV_HEIGHT keeps the title from starting beneath it. SiteList waits only until there
  // are sites for the first time: when known sites are loaded again, the cards stay without a
  // spinner. With a picture the header's colour is transparent and the picture is passed to it as
  // well.
  return (
    <AuthBackdrop isQuiet>
      <Animated.ScrollView
        onScroll={onScroll}
        scrollEventThrottle={16}
        style={styles.list}
        contentContainerStyle={styles.content}
      >
        <Text role="heading" style={[global.sitesTitle, styles.title, titleColor]}>
          {t('sites:title')}
        </Text>
        <SiteList of={list} isWaiting={!list.isLoaded && list.isLoading} colors={cardColors} />
      </Animated.ScrollView>
      <View style={[styles.footer, { borderColor: lightenColor(background, -5) }]}>
        <AppButton
          global={global}
          label={t('sites:continue')}
          disabled={list.isCurrent}
          onPress={list.confirm}
          style={[global.authButtonContainer, styles.button]}
          labelStyle={[global.buttonLabel, global.authButtonLabel]}
        />
      </View>
      <View style={styles.header}>
        <ScrollHeader
          scrollY={scrollY}
          screenTitle="sites:title"
          headerTitleStyle={titleColor}
          headerProps={headerProps}
          headerBgColor={picture ? 'transparent' : background}
          backgroundSource={picture}
          disableBlur
        />
      </View>
    </AuthBackdrop>
  );
}

const styles = StyleSheet.create({
  list: { marginTop: NAV_HEIGHT },
  content: { paddingHorizontal: GUTTER, paddingVertical: GUTTER },
  title: { marginBottom: 24 },
  footer: {
    borderTopWidth: StyleSheet.hairlineWidth,
    paddingTop: 16,
    paddingHorizontal: GUTTER,
    paddingBottom: footerSpace,
  },
  button: { height: 46, borderRadius: 12 },
  logout: { paddingVertical: 12 },
  header: { position: 'absolute', top: 0, start: 0, end: 0 },
});
