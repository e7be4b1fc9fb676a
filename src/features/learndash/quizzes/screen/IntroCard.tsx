/*
 * Draws the first card of a quiz: its description, the entry form, the materials and a start
 * button that stays put below the scrolled part. IntroCard takes the quiz's data from place and
 * the actions from attempt, and keeps no state of its own. IntroContent chooses between a
 * placeholder, native blocks and a web page. The button and the web page go through HookComponent,
 * with the defaults from here and a custom component from the external code setup.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Translate } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { DynamicBlocks } from '@/content/webViews/DynamicBlocks';
import { buildEmbedUrlHeaders, buildQuizEmbedUrl } from '@/content/webViews/embedUrls';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { ContentBlocks } from '@/kits/courses/ContentBlocks';
import { type LearnDashLabels, useLearnDashLabels } from '@/kits/courses/labels';
import type { HeaderRecord } from '@/platform/types';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { ContentPlaceholder, longestWait } from '@/ui/loaders/ContentPlaceholder';

import { CourseMaterials } from '../../CourseMaterials';
import { EntryForm } from './QuizForms';
import type { Attempt } from './useAttempt';
import type { QuizNavigation, QuizPlace } from './useQuizPlace';

interface PageProps {
  source: { uri: string; headers: HeaderRecord };
  online: boolean;
  global: GlobalStyles;
  colors: ThemeColors;
}

/**
 * The look goes on unread to DynamicBlocks. Without an address there is nothing to load, so
 * nothing is drawn.
 */
const WebViewContentComponent = ({ source, ...look }: PageProps) =>
  source.uri ? <DynamicBlocks source={source} {...look} /> : null;

/**
 * IntroCard also passes checkForm, quiz and styles, which the default button does not read; they
 * are there for a Custom one.
 */
interface StartProps {
  showStart: boolean;
  isResumeQuiz: boolean;
  quizStartLoading: boolean;
  startQuiz(): void;
  labels: LearnDashLabels;
  global: GlobalStyles;
  t: Translate;
}

function QuizStartButton(props: StartProps) {
  const { showStart, isResumeQuiz, quizStartLoading, startQuiz, labels, global } = props;
  const { primaryButtonBg, primaryButtonColor } = useTheme().colors;
  const { bottom } = useSafeAreaInsets();
  // Comes after the hooks: React needs the same hooks in the same order on each render, whether
  // the button shows or not.
  if (!showStart) return null;
  return (
    <View style={[global.quizStartButtonContainer, { paddingBottom: correctBottomSafeArea(bottom) }]}>
      <AppButton
        global={global}
        label={props.t(isResumeQuiz ? 'quiz:continue' : 'quiz:start', { quiz: labels.quiz })}
        loading={quizStartLoading}
        onPress={startQuiz}
        style={[global.quizStartButton, styles.button, { backgroundColor: primaryButtonBg }]}
        labelStyle={global.quizStartButtonLabel}
        loadingStyle={global.quizStartButtonLoading}
        spinnerColor={primaryButtonColor}
        testID="quiz_start"
      />
    </View>
  );
}

interface Props {
  place: QuizPlace;
  attempt: Attempt;
  navigation: QuizNavigation;
}

/** What the quiz is about, as blocks or as the site's own page. */
function IntroContent({ place, navigation }: Omit<Props, 'attempt'>) {
  const { quizVM, loading } = place;
  const { global, colors } = useTheme();
  const online = useAppSelector(state => state.network.online);
  const token = useAppSelector(state => state.auth.token);
  const serverUrl = useAppSelector(state => state.config.server_url) ?? '';
  const { quizApi, screenHooksApi } = getExternalCodeSetup();
  const { contentNative: blocks, link = '' } = quizVM;
  // Loading is asked first, since an empty block list would otherwise send a quiz still being
  // fetched to the web page.
  if (loading)
    return (
      <ContentPlaceholder
        global={global}
        base={colors.textColor}
        resolveDelay={longestWait}
        style={styles.waiting}
      />
    );
  // forceShowBlocks wins even with an empty list: the web page is then not used, though there is
  // no block to draw.
  if (screenHooksApi.forceShowBlocks || blocks.length > 0)
    return (
      <View style={global.quizSingleScreenBlockContainer}>
        <ContentBlocks
          blocks={blocks}
          navigation={navigation}
          isNavActive={(navigation as { isActive?: unknown }).isActive}
        />
      </View>
    );
  const cookie = place.quizAssociatedCookie;
  // Without a link no headers are built and the address stays falsy, for which the default page
  // draws nothing. The cookie is added to a copy, and only when the headers carry an accessToken;
  // otherwise they go on as built.
  const headers = link ? buildEmbedUrlHeaders(serverUrl, link, token) : {};
  return (
    <HookComponent
      Custom={quizApi.WebViewContentComponent}
      Default={WebViewContentComponent}
      source={{
        uri: link && buildQuizEmbedUrl(link),
        headers:
          cookie && headers.accessToken !== undefined ? { ...headers, 'fxapp-cookie': cookie } : headers,
      }}
      online={online}
      t={t}
      global={global}
      colors={colors}
    />
  );
}

export function IntroCard({ place, attempt, navigation }: Props) {
  const { quiz, quizVM } = place;
  const { global, colors, tagsStyles, baseFontStyle } = useTheme();
  const { labels } = useLearnDashLabels();
  // The form shows for position 0 as a number or as text, since the value goes through Number. The
  // start button shows for a guest in an open course; otherwise autoStart must not be null, though
  // false will do, and canTakeAgain must be exactly true, so an unknown value hides it. It offers
  // to continue only with quizSaving on and saved items present.
  return (
    <View style={styles.card}>
      <ScrollView
        style={styles.card}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
      >
        <IntroContent place={place} navigation={navigation} />
        {quizVM.formActivated && Number(quizVM.formShowPosition) === 0 ? (
          <EntryForm quiz={quizVM} attempt={attempt} />
        ) : null}
        {quiz.materials ? (
          <View style={styles.materials}>
            <Text role="heading" style={[global.courseRoundBoxTitle, styles.heading]}>
              {t('lesson:materials')}
            </Text>
            <CourseMaterials
              materials={quiz.materials}
              hookApi="quizApi"
              {...{ t, navigation, global, colors, tagsStyles, baseFontStyle }}
            />
          </View>
        ) : null}
      </ScrollView>
      <HookComponent
        Custom={getExternalCodeSetup().quizApi.QuizStartButton}
        Default={QuizStartButton}
        showStart={
          place.isShowingOpenCourseForGuestUser || (quizVM.autoStart !== null && quizVM.canTakeAgain === true)
        }
        isResumeQuiz={Boolean(quizVM.quizSaving && quizVM.quizSavedAnswers.items)}
        quizStartLoading={attempt.isStarting}
        startQuiz={attempt.start}
        checkForm={attempt.form.check}
        quiz={quizVM}
        styles={{
          buttonWrap: global.quizStartButtonContainer,
          button: [global.quizStartButton, styles.button],
          containerPadding: 16,
          buttonBackground: { backgroundColor: colors.primaryButtonBg },
        }}
        labels={labels}
        global={global}
        t={t}
      />
    </View>
  );
}

/**
 * The button may grow past 44 when its label needs more room, as with large text: the height is
 * automatic and 44 only the least.
 */
const styles = StyleSheet.create({
  card: { flex: 1 },
  content: { paddingBottom: GUTTER },
  waiting: { padding: GUTTER },
  materials: { padding: GUTTER },
  heading: { marginBottom: 10 },
  button: { height: 'auto', minHeight: 44 },
});
