import { type ComponentType, useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { loadLateReducers } from '@/store/lateReducers';
import { useTheme } from '@/store/useTheme';

import type { Screen } from './screenRegistry';

/** In place of a screen whose code didn't come: a browser without a connection has only what it has shown before. */
function NotLoaded({ onRetry }: { onRetry(): void }) {
  const { global, colors } = useTheme();
  return (
    <View role="alert" style={[styles.page, { backgroundColor: colors.bodyFrontBg }]}>
      <Text style={global.text}>{t('list:failedTitle')}</Text>
      <Pressable role="button" onPress={onRetry} style={styles.retry}>
        <Text style={[global.text, { color: colors.linkColor }]}>{t('common:retry')}</Text>
      </Pressable>
    </View>
  );
}

/**
 * A component whose code loads when it is first drawn. React's own `lazy` would draw it at low priority, and begin anew
 * with each change of the store meanwhile: a dozen times while the app starts.
 */
function loadedLate<P extends object>(
  load: () => Promise<ComponentType<P>>,
  isNeeded: boolean,
): ComponentType<P> {
  let Loaded: ComponentType<P> | undefined;
  return function LoadedLate(props: P) {
    const [Drawn, setDrawn] = useState(() => Loaded);
    const [tries, setTries] = useState({ begun: 1, failed: 0 });
    useEffect(() => {
      if (Loaded) return;
      Promise.all([load(), loadLateReducers()]).then(
        ([component]) => {
          Loaded = component;
          setDrawn(() => component);
        },
        (error: unknown) => {
          console.error(error); // without a connection, or a fault in the code itself
          setTries(({ begun }) => ({ begun, failed: begun }));
        },
      );
    }, [tries.begun]);
    if (Drawn) return <Drawn {...props} />;
    return isNeeded && tries.failed === tries.begun ? (
      <NotLoaded onRetry={() => setTries({ begun: tries.begun + 1, failed: tries.failed })} />
    ) : null;
  };
}

export const lazyScreen = (load: () => Promise<{ default: ComponentType<never> }>): Screen =>
  loadedLate(async () => (await load()).default as ComponentType<object>, true) as Screen;

/** For sheets and the like: one that can't be loaded, without a connection, doesn't show. */
export const lazyPart = <P extends object>(load: () => Promise<ComponentType<P>>) => loadedLate(load, false);

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  retry: { minHeight: 44, minWidth: 44, padding: 12 },
});
