/*
 * Holds the default parts of the quiz results screen, from the ring and its text to the action
 * buttons. They keep no state of their own: values, callbacks and the download flag come in as
 * props. The view model's flags decide whether several of them render or return null. The buttons
 * share ResultButton for their look, except the certificate button, which needs a loading state.
 * Percentages travel as 0 to 100 and are divided by 100 where a ProgressRing is drawn.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { formatDateFunction } from '@/common/dates';
import type { Translate } from '@/common/text';
import { withinSentence } from '@/config/languages/withinSentence';
import { percentText } from '@/config/languages/wording';
import { barTextScale, GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { previewDocument } from '@/content/files/previewDocument';
import { type LearnDashLabels } from '@/kits/courses/labels';
import type { QuizResultRecord } from '@/records/learndash';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { ProgressRing } from '@/ui/ProgressRing';

import { CourseActionButton } from '../../CourseActionButton';
import { countAnswers, percentTexts, type QuizResultViewModel, toOneDigit } from './score';

/**
 * The props that the results screen spreads into most parts; each part picks or omits what it
 * needs.
 */
interface Look {
  quizVM: QuizResultViewModel;
  result: QuizResultRecord;
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
}

interface RingProps {
  size: number;
  width: number;
  progress: number; // percent
  progressColor: string;
  unfilledColor: string;
  children?: ReactNode;
}

/**
 * Translates between two conventions: `width` becomes `thickness`, and a percentage becomes a
 * fraction, so 75 is passed on as 0.75. Size, unfilled colour and children go through unchanged.
 */
export const AndroidCircleProgress = ({ width, progress, progressColor, ...ring }: RingProps) => (
  <ProgressRing {...ring} thickness={width} progress={progress / 100} color={progressColor} />
);

interface ArcProps extends Pick<Look, 'quizVM' | 'result'> {
  size: number;
  progress: number; // percent
}

/** Inside the ring: the share of right answers, around it the average of all members. */
export function ArcContent({ quizVM, result, size, progress }: ArcProps) {
  const { global, colors, calcFontSize } = useTheme();
  // Progress serves just as a switch here: while it is 0 the text reads zero, and afterwards the
  // digits come from the counts themselves. Two of three give "66" and ".66".
  const [whole, fraction] = percentTexts(progress > 0 ? countAnswers(result) : { correct: 0, total: 0 });
  // The inner ring is 16 smaller than the outer one, which is 8 thick on both sides, so it fits
  // right inside: 175 leaves 159. The small text is the formatted percentage minus its first
  // whole.length characters, which relies on percentText putting the number first.
  return (
    <View style={[StyleSheet.absoluteFill, styles.middle]}>
      {quizVM.showAverageResult ? (
        <View aria-hidden style={[styles.inner, { backgroundColor: colors.bodyFrontBg }]}>
          <ProgressRing
            size={size - 16}
            thickness={6}
            progress={(result.average_result ?? 0) / 100}
            color={colors.successColor}
          />
        </View>
      ) : null}
      <Text
        maxFontSizeMultiplier={barTextScale}
        style={[global.quizResultsTitle, { fontSize: calcFontSize(50) }]}
      >
        {whole}
        <Text style={{ fontSize: calcFontSize(24) }}>
          {percentText(whole + fraction).slice(whole.length)}
        </Text>
      </Text>
    </View>
  );
}

interface CountProps extends Omit<Look, 'colors'> {
  labels: LearnDashLabels;
  correctAnswers: number;
}

/**
 * The total is the number of answers in the result, not the number of questions in the quiz. The
 * site's own label for questions is adapted to stand within a sentence.
 */
export const ResultCorrectCount = ({ quizVM, result, labels, correctAnswers, global, t }: CountProps) =>
  quizVM.hideResultCorrectQuestion ? null : (
    <Text style={[global.resultsSubTitle, styles.centred]}>
      {t('quiz:correctCount', {
        questions: withinSentence(labels.questions),
        correct: correctAnswers,
        total: countAnswers(result).total,
      })}
    </Text>
  );

export function AverageResult({
  quizVM,
  result,
  global,
  colors,
  progressColor,
  t,
}: Look & { progressColor: string }) {
  // Without the average the whole block goes, the member's own score included.
  if (!quizVM.showAverageResult) return null;
  // Serves as the legend of the two rings: the first dot has the arc's colour, the second the
  // success colour at opacity 0.19, the same as the inner ring. Change the two opacities together.
  // Values are rounded to one digit, so 66.666 reads 66.7 here while the ring's text cuts it to
  // 66.66.
  const row = (color: string, opacity: number, title: string, value: number | undefined) => (
    <View accessible style={styles.score}>
      <View style={[styles.dot, { backgroundColor: color, opacity }]} />
      <Text style={[global.text, styles.scoreTitle]}>{title}</Text>
      <Text style={global.text}>{toOneDigit(value)}</Text>
    </View>
  );
  return (
    <View style={styles.block}>
      {row(progressColor, 1, t('quiz:yourScore'), result.result)}
      {row(colors.successColor, 0.19, t('quiz:averageScore'), result.average_result)}
    </View>
  );
}

export const ResultQuizTime = ({ quizVM, result, global, colors, t }: Look) =>
  quizVM.hideResultQuizTime ? null : (
    <View accessible style={[styles.block, styles.time, { borderTopColor: colors.borderColor }]}>
      <Text style={[global.text, styles.scoreTitle]}>{t('quiz:yourTime')}</Text>
      <Text style={global.text}>{formatDateFunction(result.time)}</Text>
    </View>
  );

interface ButtonProps {
  label: string;
  onPress(): void;
  isSecondary?: boolean;
}

/**
 * The background and label colours come after the global styles in their lists, so they win over
 * colours set there.
 */
function ResultButton({ label, onPress, isSecondary }: ButtonProps) {
  const { global, colors } = useTheme();
  const backgroundColor = isSecondary ? colors.secondaryButtonBg : colors.primaryButtonBg;
  const color = isSecondary ? colors.secondaryButtonColor : colors.primaryButtonColor;
  return (
    <AppButton
      global={global}
      label={label}
      onPress={onPress}
      style={[global.quizResultButton, styles.button, { backgroundColor }]}
      labelStyle={[global.quizResultButtonLabel, { color }]}
    />
  );
}

export const RestartQuizButton = ({
  quizVM,
  onAgainClick,
  t,
}: Pick<Look, 'quizVM' | 't'> & { onAgainClick(): void }) =>
  quizVM.btnRestartQuizHidden ? null : <ResultButton label={t('quiz:takeAgain')} onPress={onAgainClick} />;

interface DetailsProps extends Pick<Look, 't'> {
  onDetailsClick(): void;
}

/**
 * Depends on no setting of the view model, unlike the restart button.
 */
export const ViewDetailsQuizButton = ({ onDetailsClick, t }: DetailsProps) => (
  <ResultButton label={t('quiz:viewDetails')} onPress={onDetailsClick} isSecondary />
);

interface CertificateProps extends Pick<Look, 'result' | 't'> {
  token: string | null | undefined;
  downloading: boolean;
  setIsDownloadingState(): void;
  setIsNotDownloadingState(): void;
}

export function ViewCertificateButton(props: CertificateProps) {
  const { result, token, downloading, setIsDownloadingState, setIsNotDownloadingState, t } = props;
  // PHP encodes an empty array as a list, so a list here means that there is no certificate. A
  // missing one is treated the same way, and without a link the button isn't drawn.
  const { link, filename } = Array.isArray(result.certificate) ? {} : (result.certificate ?? {});
  if (!link) return null;
  // The end and the failure of the preview both clear the loading state; with just one of them,
  // the button would keep spinning after the other outcome. The token is passed along with the
  // link for the request.
  return (
    <CourseActionButton
      title={t('quiz:viewCertificate')}
      loading={downloading}
      style={styles.button}
      onPress={() =>
        void previewDocument({
          url: link,
          localName: filename ?? '',
          token,
          t,
          beginCallback: setIsDownloadingState,
          doneCallback: setIsNotDownloadingState,
          failCallback: setIsNotDownloadingState,
        })
      }
    />
  );
}

interface ContinueProps extends Pick<Look, 'global' | 't'> {
  showContinue: boolean;
  onCompleteButtonClick(): void;
}

/**
 * Two conditions apply: the caller has to ask for the button, and AuthWrapper handles guests with
 * its "hide" action.
 */
export const QuizCompleteButton = ({ showContinue, onCompleteButtonClick, global, t }: ContinueProps) =>
  showContinue ? (
    <AuthWrapper actionOnGuestLogin="hide">
      <View style={global.quizResultButtonContainer}>
        <ResultButton label={t('lesson:continueLessonOnQuizComplete')} onPress={onCompleteButtonClick} />
      </View>
    </AuthWrapper>
  ) : null;

/**
 * `button` comes after the global button style and undoes a fixed height or flex from there, so a
 * label that wraps can make the button taller than 44.
 */
const styles = StyleSheet.create({
  middle: { alignItems: 'center', justifyContent: 'center' },
  inner: { position: 'absolute', opacity: 0.19, borderRadius: 100 },
  centred: { textAlign: 'center', marginTop: 20 },
  block: { alignSelf: 'stretch', marginTop: 20 },
  score: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 30 },
  scoreTitle: { flex: 1 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  time: { flexDirection: 'row', paddingTop: GUTTER, borderTopWidth: StyleSheet.hairlineWidth },
  button: { flex: 0, height: 'auto', minHeight: 44, width: '100%' },
});
