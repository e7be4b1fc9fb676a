import type { ReactNode } from 'react';
import { ActionSheetIOS, Alert, Platform, StyleSheet, ToastAndroid } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { KeyboardProvider } from 'react-native-keyboard-controller';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';

import { MeasuringLine } from '../fonts/MeasuringLine';
import { keyboard } from '../keyboard';
import { links } from '../links';
import { DialogHost } from './DialogHost';
import { requestAlert, requestChoice, requestText, requestToast, settingsButtons } from './requests';
import type { Dialogs } from './types';
import { usualButtons } from './usualButton';

const isIos = Platform.OS === 'ios';

const alert: Dialogs['alert'] = (title, message, buttons, options) =>
  Alert.alert(title, message ?? undefined, [...(buttons?.length ? buttons : usualButtons())], options);

/** The system's own dialogs lie above the keyboard, ours below it. */
function withoutKeyboard<Given extends unknown[], Answer>(request: (...given: Given) => Answer) {
  return (...given: Given) => {
    keyboard.dismiss();
    return request(...given);
  };
}
const choose = withoutKeyboard(requestChoice);

export const dialogs: Dialogs = {
  alert,
  ask: withoutKeyboard(requestAlert),
  openSettingsAlert: (title, message) => alert(title, message, settingsButtons(links.openSettings)),
  // The system's own has no room for an ending.
  prompt: question =>
    isIos && !question.ending
      ? new Promise(done => {
          Alert.prompt(
            question.title,
            undefined,
            [
              { text: question.cancel, style: 'cancel', onPress: () => done(null) },
              { text: question.ok, onPress: (text?: string) => done(text ?? '') },
            ],
            'plain-text',
            question.initial,
          );
        })
      : requestText(question),
  choose(choices) {
    if (!isIos) return choose(choices);
    const { cancelIndex, destructiveIndex, options, ...rest } = choices;
    return new Promise(done => {
      ActionSheetIOS.showActionSheetWithOptions(
        {
          ...rest,
          options: [...options],
          cancelButtonIndex: cancelIndex,
          destructiveButtonIndex: destructiveIndex,
        },
        done,
      );
    });
  },
  toast: text => (isIos ? requestToast(text) : ToastAndroid.show(text, ToastAndroid.SHORT)),
};

/** Outermost in the entry; it outlives every rebuild of the app. */
export function PlatformRoot({ children }: { children?: ReactNode }) {
  return (
    <GestureHandlerRootView style={styles.root}>
      <SafeAreaProvider initialMetrics={initialWindowMetrics}>
        <KeyboardProvider>
          <DialogHost>{children}</DialogHost>
          <MeasuringLine />
        </KeyboardProvider>
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({ root: { flex: 1 } });
