/*
 * Puts two answers before a member who takes a completed course again: the left button keeps the
 * progress, the right one resets it. Keeping closes the sheet at once; the reset button calls
 * onReset alone, and the sheet hands loading and onClose to useEndOf.
 */
import { StyleSheet, Text } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { useEndOf } from '@/ui/sharedHooks/useEndOf';

import { AskingSheet } from '../AskingSheet';

interface Props {
  visible: boolean;
  loading: boolean; // the progress is being taken back
  onKeep(): void;
  onReset(): void;
  onClose(): void;
}

/** Asks how a completed course is to be taken again. */
export function CourseRetakeModal({ visible, loading, onKeep, onReset, onClose }: Props) {
  const { global, colors } = useTheme();
  useEndOf(loading, onClose);
  return (
    <AskingSheet
      {...{ visible, onClose }}
      left={{
        label: t('course:retake_data'),
        // Asks for the sheet to close before onKeep runs, so whatever onKeep opens next comes
        // after that.
        onPress() {
          onClose();
          onKeep();
        },
      }}
      right={{ label: t('course:reset_data'), loading, onPress: onReset }}
    >
      <Icon fontIconName="cog" weight={300} size={100} tintColor={colors.primaryColor} />
      <Text role="heading" style={[global.title, styles.text]}>
        {t('course:retakeTitle')}
      </Text>
      <Text style={[global.text, styles.text]}>{t('course:retakeTitleMessage')}</Text>
    </AskingSheet>
  );
}

const styles = StyleSheet.create({ text: { textAlign: 'center' } });
