import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useWindowInsets } from '@/config/theme/windowInsets';
import { useWindowHeight } from '@/config/theme/windowSize';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

import type { AnswersResultDialogProps } from '../types';
import { AnswersResult } from './review/AnswersResult';

/** Shows the verdict on an answer. Only its button goes on with the quiz. */
export function AnswersResultDialog({ popUpRef, onDismissed, ...props }: AnswersResultDialogProps) {
  const { answerResult, question } = props;
  const { global, colors } = useTheme();
  const windowHeight = useWindowHeight();
  const { bottom } = useWindowInsets();
  const goOn = () => {
    popUpRef.current?.close();
    onDismissed();
  };
  return (
    <PortalScrollableModal
      ref={popUpRef}
      title={t(answerResult?.isCorrect === true ? 'quiz:correct' : 'quiz:incorrect')}
      bottomEdgeAdjusted
      FooterComponent={
        <View style={[styles.bar, { borderTopColor: colors.borderColor, paddingBottom: bottom }]}>
          <AppButton global={global} label={t('quiz:nextButton')} onPress={goOn} style={styles.button} />
        </View>
      }
    >
      <View style={{ minHeight: windowHeight * 0.7 }}>
        {answerResult && question ? (
          <AnswersResult key={question.index} {...props} answerResult={answerResult} question={question} />
        ) : null}
      </View>
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({
  bar: { borderTopWidth: 1 },
  button: { margin: 20 },
});
