/*
 * Draws the layer that covers the app when its start has failed. It reads the error type of the
 * failure it is given, picks heading and message by that and by the kind of build, and fades in
 * once. What happens next is the caller's: a retry or a change of site goes straight to a
 * callback, while clearing data first passes through two dialogs.
 */
import { useEffect } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { isProductionBuild } from '@/common/build';
import { type ErrorType, errorTypes, type StartupErrorRecord } from '@/common/errors';
import type { KeyIn } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { Animated, Easing, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { dialogs } from '@/platform/dialogs';
import { Icon } from '@/ui/icons/Icon';

import { toErrorDetails } from './errorDetails';
import { LaunchScreenView } from './splash/LaunchScreenView';

type Key = KeyIn<'fxAppBuildTime'>;
/**
 * Every text here comes from one namespace, so the rest of the component names keys without their
 * prefix.
 */
const text = (key: Key) => t(`fxAppBuildTime:${key}`);

interface Props {
  message: unknown;
  onRetry(): void;
  onClearAppCache(): void;
  onOtherSite?(): void; // on a network: it may be this site alone that is down
}

/** Texts of failures that tell what is wrong; the others may be the connection's. */
const messages: Partial<Record<ErrorType, Key>> = {
  noAnswerYet: 'slowStartMessage',
  notFound: 'startNotFoundMessage',
  refused: 'startRefusedMessage',
};

/** The start has failed: says so over the app, and offers another try or to begin with clean data. */
export function AppIsOffLine({ message, onRetry, onClearAppCache, onOtherSite }: Props) {
  const isLive = isProductionBuild();
  // First part of three keys, completed below with Heading, Message and ButtonText. The spelling
  // belongs to the keys: changed here alone, the lookups would no longer match.
  const kind = isLive ? 'appInitializationErrro' : 'devAppInitializationErrro';
  // The message must be an object, as null or undefined would throw here. RootWrapper sees to that
  // by wrapping whatever was thrown in a record. Without an errorType it counts as an internal
  // error.
  const { errorType = errorTypes.appInternalError } = message as Partial<StartupErrorRecord>;
  // Heading and message are chosen apart. In a production build, notFound gets the general
  // appInitializationErrroHeading over its own startNotFoundMessage, while noAnswerYet has both of
  // its own because nothing has failed yet.
  const heading = text(errorType === errorTypes.noAnswerYet ? 'slowStartHeading' : `${kind}Heading`);
  const opacity = useSharedValue(0);
  // Runs after the first drawing, which is still transparent, so the layer fades in over 300 ms
  // instead of jumping into view.
  useEffect(() => {
    opacity.set(withTiming(1, { duration: 300, easing: Easing.linear }));
  }, [opacity]);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.value }));

  // The second question before data is lost: just the destructive answer reaches onClearAppCache.
  const confirmReset = () =>
    dialogs.alert(text('resetAppCacheTitle'), text('resetAppCacheMessage'), [
      { text: text('No'), style: 'cancel' },
      { text: text('yes'), style: 'destructive', onPress: onClearAppCache },
    ]);
  const showDetails = () => {
    // Members of a production build get the general troubleshooting text. Other builds show the
    // details of the failure, or that same text if there are none.
    const details = isLive ? undefined : toErrorDetails(message);
    // The question about the reset opens in a later turn, after the press that answers this dialog
    // has been handled.
    dialogs.alert(heading, details ?? text('appInitializationErrroTroubleshootMessage'), [
      { text: text('crashAlertCancelButton'), style: 'cancel' },
      { text: text('resetAppCacheButton'), onPress: () => setTimeout(confirmReset, 0) },
    ]);
  };

  return (
    <Animated.View role="alert" style={[StyleSheet.absoluteFill, styles.layer, fading]}>
      <LaunchScreenView />
      <View style={[StyleSheet.absoluteFill, styles.dimming]} />
      <View style={styles.content}>
        <Icon
          icon={{ fontIconName: isLive ? 'exclamation' : 'code', weight: isLive ? 100 : 400 }}
          tintColor={isLive ? '#ff5a4f' : '#fff'}
          styles={styles.icon}
        />
        <Text role="heading" style={styles.heading}>
          {heading}
        </Text>
        <Text style={styles.message}>{text(messages[errorType] ?? `${kind}Message`)}</Text>
        <Pressable
          role="button"
          onPress={onRetry}
          style={({ pressed }) => [styles.button, styles.main, pressed && styles.pressed]}
        >
          <Text style={[styles.buttonText, styles.mainText]}>{t('common:retry')}</Text>
        </Pressable>
        {onOtherSite ? (
          <Pressable
            role="button"
            onPress={onOtherSite}
            style={({ pressed }) => [styles.button, pressed && styles.pressed]}
          >
            <Text style={styles.buttonText}>{t('sites:switch')}</Text>
          </Pressable>
        ) : null}
        <Pressable
          role="button"
          onPress={showDetails}
          style={({ pressed }) => [styles.button, pressed && styles.pressed]}
        >
          <Text style={styles.buttonText}>{text(`${kind}ButtonText`)}</Text>
        </Pressable>
      </View>
    </Animated.View>
  );
}

/**
 * The layer pushes the sheet to the bottom; the dimming is absolute and takes no room from it. A
 * radius of 23 is half the least height of 46, which gives a button of one line fully round ends.
 * Where styles are combined, the later one wins, so mainText must follow buttonText to darken the
 * label of the light button.
 */
const styles = StyleSheet.create({
  layer: { zIndex: 1000, justifyContent: 'flex-end' },
  dimming: { backgroundColor: 'rgba(0,0,0,0.5)' },
  content: {
    alignItems: 'center',
    paddingHorizontal: 24,
    paddingTop: 24,
    paddingBottom: 40,
    borderTopStartRadius: 20,
    borderTopEndRadius: 20,
    backgroundColor: 'rgba(20,22,28,0.92)',
  },
  icon: { width: 40, height: 40, marginBottom: 16 },
  heading: { color: '#fff', fontSize: 20, fontWeight: '600', textAlign: 'center' },
  message: { color: '#d6d8de', fontSize: 15, lineHeight: 22, textAlign: 'center', marginVertical: 12 },
  button: {
    minHeight: 46,
    justifyContent: 'center',
    paddingHorizontal: 28,
    marginTop: 8,
    borderRadius: 23,
  },
  main: { backgroundColor: '#f4f5f7' },
  pressed: { opacity: 0.7 },
  buttonText: { color: '#f4f5f7', fontSize: 16, fontWeight: '600', textAlign: 'center' },
  mainText: { color: '#16181d' },
});
