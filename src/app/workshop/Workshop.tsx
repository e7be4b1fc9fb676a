/*
 * Sets up what the component pages need around them and switches between those pages. Workshop
 * waits for the language, then nests the store, translation, portal and action sheet providers
 * around Shell. Shell picks a page by name and draws a bar of switches for pages, brandings, text
 * size and direction. Branding and text size both replace the styles item of the config in the
 * store, while a change of direction restarts the app.
 */
import { Suspense, useEffect, useState } from 'react';
import { I18nextProvider } from 'react-i18next';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { i18n, initLanguage, t } from '@/config/languages/i18n';
import { type ScreenProps, ScreenPropsProvider } from '@/navigation/screenProps';
import { device } from '@/platform/device';
import { languages } from '@/platform/languages';
import { lifecycle } from '@/platform/lifecycle';
import { createSimpleStore } from '@/store/configureStore';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { configItemChanged } from '@/store/site/config';
import { isFeatureEnabled } from '@/store/site/features';
import { useTheme } from '@/store/useTheme';
import { ActionBottomSheetProvider } from '@/ui/actions/ActionBottomSheet';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { PortalHost, PortalProvider } from '@/ui/Portal';

import { pages } from './pages';
import { brandings } from './styles/brandings';

function Switch({ label, onPress }: { label: string; onPress(): void }) {
  const { global } = useTheme();
  return (
    <AppTouchableOpacity onPress={onPress} style={styles.switch}>
      <Text style={global.link}>{label}</Text>
    </AppTouchableOpacity>
  );
}

/** Twice the text size, as a member with weak eyes has it. */
function useTextSize() {
  const dispatch = useAppDispatch();
  const branding = useAppSelector(state => state.config.styles);
  // Reading bodyText alone is enough after a change, which gives each font the same scale. Without
  // a bodyText this is false.
  const isLarge = branding.typography.bodyText?.scale === 200;
  // Goes from 200 back to 100, and from anything else to 200. It copies each font with a new
  // scale, because the branding belongs to the store and must not be mutated.
  const change = () => {
    const typography = Object.fromEntries(
      Object.entries(branding.typography).map(([name, font]) => [
        name,
        { ...font, scale: isLarge ? 100 : 200 },
      ]),
    );
    dispatch(configItemChanged('styles', { ...branding, typography }));
  };
  return { isLarge, change };
}

/**
 * The direction is set before the restart, so that the fresh start finds the new one.
 */
async function turnAround() {
  languages.setDirection(!languages.isRTL());
  await lifecycle.restart();
}

function Shell() {
  const { getState } = useAppStore();
  const dispatch = useAppDispatch();
  const hash = useAppSelector(state => state.config.hash);
  const theme = useTheme();
  const insets = useSafeAreaInsets();
  const textSize = useTextSize();
  const names = Object.keys(pages);
  const [name, setName] = useState(names[0] ?? '');
  // Undefined when no page has this name, and the scroll view then stays empty.
  const Page = pages[name];
  // getState doesn't subscribe: these are the values at the time of this render, and it is the
  // hooks above that decide when a store change causes another.
  const { config, auth } = getState();
  const screenProps: ScreenProps = {
    ...theme,
    config,
    auth,
    t,
    platform: device.os,
    online: true,
    isFeatureEnabled,
  };
  // The key ties everything below to the config's hash. A new hash unmounts the page and mounts it
  // afresh, dropping the state it held, while the chosen name survives because it lives in Shell.
  return (
    <ScreenPropsProvider key={hash} screenProps={screenProps}>
      <View style={[theme.global.container, { paddingTop: insets.top }]}>
        <View style={[styles.bar, theme.global.bottomBorder]}>
          {names.map(each => (
            <Switch key={each} label={each} onPress={() => setName(each)} />
          ))}
          {Object.entries(brandings).map(([each, branding]) => (
            <Switch key={each} label={each} onPress={() => dispatch(configItemChanged('styles', branding))} />
          ))}
          <Switch label={textSize.isLarge ? '100 %' : '200 %'} onPress={textSize.change} />
          <Switch label={languages.isRTL() ? 'Left to right' : 'Right to left'} onPress={turnAround} />
        </View>
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.page}>
          <Suspense>{Page ? <Page /> : null}</Suspense>
        </ScrollView>
      </View>
      <PortalHost name="portal-scrollable-modal" />
      <PortalHost />
    </ScreenPropsProvider>
  );
}

/** Every component in its states, for whoever builds or looks at them. */
export default function Workshop() {
  const [store] = useState(() => createSimpleStore({}));
  const [isReady, setReady] = useState(false);
  // void discards the result, since React would take a returned value for the effect's cleanup.
  // Until the callback fires the component renders null, so no page appears before the language is
  // ready.
  useEffect(() => void initLanguage(() => setReady(true)), []);
  if (!isReady) return null;
  return (
    <Provider store={store}>
      <I18nextProvider i18n={i18n}>
        <PortalProvider>
          <ActionBottomSheetProvider>
            <Shell />
          </ActionBottomSheetProvider>
        </PortalProvider>
      </I18nextProvider>
    </Provider>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 8 },
  switch: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 8 },
  page: { padding: 16, paddingBottom: 80, gap: 32 },
});
