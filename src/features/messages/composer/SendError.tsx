/*
 * Watches the store for the error of the last message and shows it in a band that goes away by
 * itself. An effect turns the step from no error to an error into two timers, one that shows the
 * band and one that hides it.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

const visibleTime = 3000; // ms

/** Tells for a moment why the last message wasn't taken. */
export function SendError() {
  const { global, colors } = useTheme();
  const error = useAppSelector(state => state.thread.creatingMessage.error);
  const [isVisible, setVisible] = useState(false);
  // Starts with the error that is already there, so one from before the mount isn't shown. An
  // error that directly replaces another isn't new either: null has to come between.
  const lastError = useRef(error);
  useEffect(() => {
    const isNew = lastError.current === null && error !== null;
    lastError.current = error;
    if (!isNew) return undefined;
    const show = setTimeout(() => setVisible(true));
    const hide = setTimeout(() => setVisible(false), visibleTime);
    return () => {
      clearTimeout(show);
      clearTimeout(hide);
      setVisible(false);
    };
  }, [error]);
  if (!isVisible) return null;
  return (
    <View role="alert" style={[styles.band, { backgroundColor: `${colors.warningColor}26` }]}>
      <Text style={[global.textAltMedium, styles.text]}>
        {error ? messageToShow(error, t) : t('messages:createError')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  band: { paddingHorizontal: 16, paddingVertical: 10 },
  text: { textAlign: 'center' },
});
