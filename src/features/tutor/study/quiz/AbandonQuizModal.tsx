/*
 * Asks in a sheet whether to leave a running quiz attempt, and hands the choice to the caller,
 * which also holds whether the sheet is visible.
 */
import { StyleSheet, Text } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';

import { AskingSheet } from '../../AskingSheet';

interface Props {
  visible: boolean;
  /**
   * Runs on the left button. The sheet doesn't close itself, so the caller has to hide it.
   */
  onLeave(): void;
  /**
   * Serves the button for staying as well as the sheet's own closing, so both mean that the
   * attempt goes on.
   */
  onClose(): void;
}

/** Asks before an attempt is given up. */
export function AbandonQuizModal({ visible, onLeave, onClose }: Props) {
  const { global } = useTheme();
  return (
    <AskingSheet
      {...{ visible, onClose }}
      adjustToContentHeight
      left={{ label: t('quiz:leaveQuiz'), onPress: onLeave }}
      right={{ label: t('quiz:stay'), onPress: onClose }}
    >
      <Text role="heading" style={[global.bigTitle, styles.text]}>
        {t('quiz:abandon')}
      </Text>
      <Text style={[global.text, styles.text]}>{t('quiz:abandonMessage')}</Text>
    </AskingSheet>
  );
}

const styles = StyleSheet.create({ text: { textAlign: 'center' } });
