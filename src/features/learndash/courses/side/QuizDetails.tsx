/*
 * Shows the outcome of a quiz attempt: category scores, points against the passing score, a pass
 * or fail icon, the message and a button to the review. Result and quiz come from the route
 * params. Until there is a result, the page is a header with a loading indicator. After that one
 * Part object is built and spread into each block, and the quiz settings in it decide which blocks
 * draw something. Every block goes through HookComponent with a component from quizDetailApi
 * beside the default one.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { fromPhp, type Id, parseIntSafe } from '@/common/records';
import type { Translate } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { percentText } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { CustomHTML } from '@/content/html/CustomHTML';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useLinking } from '@/navigation/links/useLinking';
import { navigateAction } from '@/navigation/navigateAction';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import type { QuizQuestionRecord, QuizRecord, QuizResultRecord } from '@/records/learndash';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { backButton } from '@/ui/buttons/backButton';
import { BarTitle } from '@/ui/header/BarTitle';
import { Header } from '@/ui/header/Header';
import { Icon } from '@/ui/icons/Icon';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';

/**
 * The props common to all blocks. Components from quizDetailApi receive them too, so renaming or
 * dropping a field here changes what external code is given.
 */
interface Part {
  result: QuizResultRecord;
  quizVM: ReturnType<typeof quizFlags>;
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
}

/**
 * Turns the settings into flags, where a missing one counts as false. A quiz without settings of
 * its own therefore shows points, recap and review button but no categories, because that flag has
 * to be switched on while the others switch something off.
 */
const quizFlags = ({ settings }: Pick<QuizRecord, 'settings'>) => {
  const given = fromPhp(settings);
  return {
    showCategoryScore: given._showCategoryScore ?? false,
    showAverageResult: given._showAverageResult ?? false,
    hideResultQuizTime: given._hideResultQuizTime ?? false,
    hideResultPoints: given._hideResultPoints ?? false,
    btnViewQuestionHidden: given._btnViewQuestionHidden ?? false,
  };
};

/**
 * Rounds to two decimals before formatting: 66.666 becomes 6666.6, then 6667, then 66.67. A
 * missing value counts as 0.
 */
const toTwoDigits = (value = 0) => percentText(Math.round(value * 100) / 100);

/** Points for the score that passes, of a quiz with so many points: 7 and 80 % give 5. */
const passingPoints = ({ possible_points: possible = 0, passing_percentage: mark = 0 }: QuizResultRecord) =>
  Math.trunc(Math.round(possible * mark) / 100) || 0;

/**
 * Shared by the heading and the list of categories, so that the one doesn't appear without the
 * other. It needs both the setting and at least one category.
 */
const hasCategories = ({ result, quizVM }: Part) =>
  Boolean(quizVM.showCategoryScore) && (result.cats?.length ?? 0) > 0;

const DetailCategoryTitle = (part: Part) =>
  hasCategories(part) ? (
    <Text role="heading" style={part.global.courseRoundBoxTitle}>
      {t('quiz:quizCategories')}
    </Text>
  ) : null;

/**
 * Each value serves as its own key, so the values of one line have to differ. A percentage beside
 * a points text meets that.
 */
const Line = ({ label, values, global }: { label: string; values: string[]; global: GlobalStyles }) => (
  <View style={styles.line}>
    <Text style={[global.courseRoundBoxItemText, styles.label]}>{label}</Text>
    {values.map(value => (
      <Text key={value} style={global.courseRoundBoxItemText}>
        {value}
      </Text>
    ))}
  </View>
);

/**
 * Category scores are rounded to whole percents, unlike the overall score with its two decimals:
 * 66.666 shows as 67% here and as 66.67% there.
 */
const CategoryScore = (part: Part) =>
  hasCategories(part) ? (
    <View style={[styles.categories, { borderColor: part.colors.borderColor }]}>
      {part.result.cats?.map(({ name, result }) => (
        <Line key={name} label={name} values={[percentText(Math.round(result))]} global={part.global} />
      ))}
    </View>
  ) : null;

/**
 * Both lines pair a percentage with points: the first with what was awarded, the second with what
 * was needed. The setting hides the two together.
 */
function ResultPoints({ result, quizVM, global }: Part) {
  if (quizVM.hideResultPoints) return null;
  // The count goes to the translation, which picks the wording for it, such as "3 points".
  const points = (count: number) => t('quiz:pointsCount', { count });
  return (
    <View>
      <Line
        label={t('quiz:quizYourScore')}
        values={[toTwoDigits(result.result), points(parseIntSafe(result.awarded_points))]}
        global={global}
      />
      <Line
        label={t('quiz:passingScore')}
        values={[toTwoDigits(result.passing_percentage), points(passingPoints(result))]}
        global={global}
      />
    </View>
  );
}

/**
 * Pass or fail changes the icon and the colour together, so the outcome doesn't depend on colour
 * alone.
 */
const ResultIcon = ({ result, colors }: Part) => (
  <View style={styles.centred}>
    <Icon
      fontIconName={result.is_pass ? 'check' : 'times'}
      size={50}
      tintColor={result.is_pass ? colors.successColor : colors.warningColor}
    />
  </View>
);

function ResultMessage({
  result,
  colors,
  onLinkPress,
}: Part & { onLinkPress(event: unknown, url: string): void }) {
  // Without a message nothing is rendered, so no HTML view takes up room in the page.
  if (!result.message) return null;
  return (
    <CustomHTML
      source={{ html: result.message }}
      allowedAllTags
      tagsStyles={{ a: { color: colors.linkColor, textDecorationLine: 'none' } }}
      renderersProps={{ a: { onPress: onLinkPress } }}
    />
  );
}

/**
 * Depends on the same flag as ReviewButton, so the recap text and the button it goes with
 * disappear together.
 */
const RecapMessage = ({ quizVM, global }: Part) =>
  quizVM.btnViewQuestionHidden ? null : (
    <Text style={[global.courseRoundP, styles.recap]}>{t('quiz:recap')}</Text>
  );

interface ReviewProps extends Part {
  labels: { quiz?: string };
  bottomSafeArea: number;
  onReviewClick(): void;
}

/**
 * The footer stands below the scroll view and stays in place while the page scrolls. It therefore
 * adds the bottom safe area to its own padding to keep the button clear of the screen edge.
 */
const ReviewButton = ({ quizVM, labels, bottomSafeArea, onReviewClick, global }: ReviewProps) =>
  quizVM.btnViewQuestionHidden ? null : (
    <View style={[styles.footer, { paddingBottom: GUTTER + bottomSafeArea }]}>
      <AppButton global={global} isSecondary label={t('quiz:reviewQuiz', labels)} onPress={onReviewClick} />
    </View>
  );

interface Props {
  navigation: ScreenNavigation;
  route: {
    params: {
      quizId: Id;
      quiz: QuizRecord;
      result?: QuizResultRecord;
      questions?: readonly QuizQuestionRecord[];
    };
  };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    QuizDetails: Omit<ParamsIn<Props>, 'quiz'> & { quiz: QuizRecord | undefined };
  }
}

/** How an attempt at a quiz has turned out, with its points and categories. */
export function QuizDetails({ navigation, route }: Props) {
  const { quizId, quiz, result, questions } = route.params;
  const { global, colors } = useTheme();
  const insets = useSafeAreaInsets();
  const { attemptDeepLink } = useLinking(navigation);
  const site = useAppSelector(state => state.settings.settings.learndash);
  // Labels of the site are spread last and replace the default. The default keeps quiz a string
  // for the title and the button when the site sends no label.
  const labels = { quiz: '', ...fromPhp<Record<string, string>>(site?.labels) };
  const api = getExternalCodeSetup().quizDetailApi;
  const header = (
    <Header
      global={global}
      style={global.headerBorder}
      headerBgColor={colors.headerBg}
      headerLeft={backButton({ navigation, headerColor: colors.headerIconColor, colors })}
      headerTitle={<BarTitle>{t('quiz:quizDetailsTitle', { quiz: labels.quiz })}</BarTitle>}
    />
  );
  // This return has to stay below the hooks above, as React needs them to run in the same order on
  // each render, with or without a result. Everything after it can rely on result being there.
  if (!result)
    return (
      <View style={global.container}>
        {header}
        <AppActivityIndicator colors={colors} />
      </View>
    );
  // Built once per render, after the check above, which is what lets Part declare result as
  // required.
  const part: Part = { result, quizVM: quizFlags(quiz), global, colors, t };
  // The review page gets the same quiz, result and questions that came in here. The questions are
  // not used on this page, just passed along, and may be undefined.
  const review = () =>
    navigation.dispatch(navigateAction({ name: 'QuizReview', params: { quizId, quiz, result, questions } }));
  return (
    <View style={global.container}>
      {header}
      <ScrollView contentContainerStyle={styles.page}>
        <HookComponent Custom={api.DetailCategoryTitle} Default={DetailCategoryTitle} {...part} />
        <HookComponent Custom={api.CategoryScoreComponent} Default={CategoryScore} {...part} />
        <HookComponent Custom={api.ResultPointsComponent} Default={ResultPoints} {...part} />
        <HookComponent Custom={api.ResultIconComponent} Default={ResultIcon} {...part} />
        <HookComponent
          Custom={api.ResultMessage}
          Default={ResultMessage}
          {...part}
          onLinkPress={attemptDeepLink(false)}
        />
        <HookComponent Custom={api.RecapMessage} Default={RecapMessage} {...part} />
      </ScrollView>
      <HookComponent
        Custom={api.ReviewQuizButton}
        Default={ReviewButton}
        {...part}
        labels={labels}
        bottomSafeArea={correctBottomSafeArea(insets.bottom)}
        onReviewClick={review}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { padding: GUTTER, gap: 16, width: '100%', maxWidth: 720, alignSelf: 'center' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 44 },
  label: { flex: 1 },
  categories: { borderBottomWidth: StyleSheet.hairlineWidth, paddingBottom: 8 },
  centred: { alignItems: 'center', marginVertical: 10 },
  recap: { textAlign: 'center' },
  footer: { padding: GUTTER },
});
