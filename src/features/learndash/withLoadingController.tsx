/*
 * Wraps a screen so that it requests its own data and is replaced by a spinner or a failure notice
 * until that data is there. An effect requests the data one frame after mounting, and with
 * reloadOnFocus again on later visits; the render then picks screen, spinner or notice from the
 * props. Wrap a screen once at module level, since each call makes a new component type and React
 * would remount it.
 */
import { useIsFocused } from '@react-navigation/native';
import { type ComponentType, type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';
import { useLatest } from '@/ui/sharedHooks/useLatest';

interface Loading {
  isLoading?: boolean;
  isLoaded?: boolean;
  error?: string | null; // ready to show
  loadData?(): void;
  renderLoading?: unknown; // a function draws the waiting screen
}

interface FailureProps {
  text: string;
  onRetry(): void;
}

function Failure({ text, onRetry }: FailureProps) {
  const { global, colors, calcFontSize } = useTheme();
  return (
    <View role="alert" style={[styles.page, { backgroundColor: colors.bodyBg }]}>
      <Text style={[global.text, styles.text, { color: colors.warningColor }]}>{text}</Text>
      <AppTouchableOpacity onPress={onRetry} style={styles.retry}>
        <Text style={[global.link, { fontSize: calcFontSize(20) }]}>{t('common:retry')}</Text>
      </AppTouchableOpacity>
    </View>
  );
}

/** Asks for what a screen needs, and stands in for the screen until it is there. */
export const withLoadingController =
  ({ reloadOnFocus = false } = {}) =>
  <P extends object>(Screen: ComponentType<P>): ComponentType<P & Loading> =>
    function WithLoadingController(props: P & Loading) {
      // The loading props are taken out here and don't reach the wrapped screen, which gets only
      // the rest.
      const { isLoading = false, isLoaded = false, error, loadData, renderLoading, ...rest } = props;
      const { colors } = useTheme();
      const isFocused = useIsFocused();
      // Until it has been asked for, nothing is missing yet.
      const [hasAsked, setAsked] = useState(isLoading || isLoaded);
      // Setting state while rendering makes React render again before anything is shown. A load
      // started elsewhere thus counts as asked for, and stays so after it ends.
      if (isLoading && !hasAsked) setAsked(true);
      const latest = useLatest({ isLoading, hasAsked, loadData });
      const load = () =>
        requestAnimationFrame(() => {
          // Loading is checked when the frame runs, not at the press, so a retry gives way to a
          // load that has begun in between.
          if (!latest.current.isLoading) latest.current.loadData?.();
        });

      // A loading that has just ended doesn't start the next one.
      const before = useRef<{ isLoading: boolean } | undefined>(undefined);
      // hasAsked is read through latest and is not a dependency, so marking it as asked doesn't
      // run the effect again and cancel anything.
      useEffect(() => {
        const { current: last } = before;
        before.current = { isLoading };
        const isMissing = !latest.current.hasAsked;
        // When loading goes from true to false, last still says true and no reload follows. Coming
        // back later finds last at false and reloads. On the first run there is no last, so the
        // present value decides, and data already loaded is refreshed too.
        const isVisited = reloadOnFocus && isFocused && !(last?.isLoading ?? isLoading);
        if (isLoading || !(isMissing || isVisited)) return undefined;
        const frame = requestAnimationFrame(() => {
          setAsked(true);
          latest.current.loadData?.();
        });
        // Losing focus, unmounting or the start of a load before the frame comes drops the planned
        // request.
        return () => cancelAnimationFrame(frame);
      }, [isLoading, isFocused, latest]);

      // Tested before isLoading, so a reload keeps the present content on screen instead of the
      // spinner.
      if (isLoaded) return <Screen {...(rest as unknown as P)} />;
      if (isLoading || !hasAsked)
        return typeof renderLoading === 'function' ? (
          (renderLoading as () => ReactNode)()
        ) : (
          <View style={[styles.page, { backgroundColor: colors.bodyBg }]}>
            <AppActivityIndicator color={colors.primaryColor} colors={colors} />
          </View>
        );
      // An empty error text falls back to the general message as well, because of the || operator.
      return <Failure text={error || t('common:noData')} onRetry={load} />;
    };

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: GUTTER },
  text: { textAlign: 'center' },
  retry: { minHeight: 44, minWidth: 88, marginTop: GUTTER, alignItems: 'center', justifyContent: 'center' },
});
