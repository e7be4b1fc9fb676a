/*
 * Shows a member's quiz attempts as a list, one row per attempt with a percentage ring, date,
 * title, question score and points. ProfileList receives the user from the route and calls back
 * with each item; the row turns that item into display values through resultToViewModel and then
 * draws them. Attempts may lack fields, so the defaults are filled in before anything is drawn.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { formatDate } from '@/common/dates';
import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { percentText, withColon } from '@/config/languages/wording';
import { barTextScale } from '@/config/theme/dimensions';
import { quizResultColors } from '@/config/theme/fixedColors';
import { useLearnDashLabels } from '@/kits/courses/labels';
import type { ProfileOwner } from '@/kits/people/profile/profileActions';
import { ProfileList } from '@/kits/people/profile/ProfileList';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import type { QuizAttemptRecord } from '@/records/learndash';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { Progress } from '../../courses/ProgressMark';

type Attempt = Partial<QuizAttemptRecord>;

/**
 * A missing field becomes an empty string, so a row can still be drawn from a partial record. The
 * check on Date keeps the formatter from being called without a date. Zero survives, because `??`
 * replaces just null and undefined.
 */
export const resultToViewModel = (attempt: Attempt, language?: string) => ({
  title: titleTrim(attempt.quiz?.post_title),
  date: attempt.Date ? formatDate(language, false)(attempt.Date) : '',
  percent: attempt.result ?? '',
  points: attempt.awarded_points ?? '',
  tpoints: attempt.possible_points ?? '',
  questions: attempt.score ?? '',
  tquestions: attempt.count ?? '',
});

/**
 * A share of exactly 50 already gets the high-score colour, since the comparison below is a strict
 * `<`.
 */
const halfway = 50; // percent

function ResultRow({ attempt }: { attempt: Attempt }) {
  const { global, colors } = useTheme();
  const { labels } = useLearnDashLabels();
  const language = useAppSelector(state => state.config.language);
  const { title, date, percent, points, tpoints, questions, tquestions } = resultToViewModel(
    attempt,
    language,
  );
  // An empty or non-numeric percentage ends up as 0, so the ring doesn't receive NaN. The ring and
  // the colour use the unrounded share, the text a rounded one: "66.67" fills the ring to 66.67
  // and reads 67.
  const share = Number(percent) || 0;
  const score = t('profile:score', { question: labels.question, points: questions, total: tquestions });
  return (
    <View accessible style={styles.row}>
      <View style={styles.ring}>
        <Progress
          size={54}
          thickness={3}
          progress={share}
          progressColor={share < halfway ? quizResultColors.lowScore : quizResultColors.highScore}
          unfilledColor={colors.markedGround}
          colors={colors}
        />
        <View style={[StyleSheet.absoluteFill, styles.middle]}>
          <Text maxFontSizeMultiplier={barTextScale} style={global.itemMeta}>
            {percentText(Math.round(share))}
          </Text>
        </View>
      </View>
      <View style={[styles.texts, { borderBottomColor: colors.borderColor }]}>
        <Text style={global.itemMeta}>{date}</Text>
        <Text style={global.resultTitle}>{title}</Text>
        <View style={styles.line}>
          <Text style={global.itemMeta}>{score}</Text>
          <View style={global.dotSep} />
          <Text style={global.itemMeta}>{`${withColon(t('profile:points'))}${points}/${tpoints}`}</Text>
        </View>
      </View>
    </View>
  );
}

interface Props {
  navigation: ScreenNavigation & ComponentProps<typeof ProfileList>['navigation'];
  route: { params: { user: ProfileOwner; screenTitle?: string } };
}

/**
 * Merges this screen's parameters into the app-wide route types; the name has to match the key
 * used when the screen is registered.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    ProfileResults: ParamsIn<Props>;
  }
}

/** All quizzes that the signed-in member has taken. */
export function ProfileResults({ navigation, route: { params } }: Props) {
  return (
    <ProfileList<Attempt & { id?: number }>
      tabId="results"
      user={params.user}
      screenTitle={params.screenTitle ?? 'profile:filterResults'}
      navigation={navigation}
      emptyText={undefined}
      renderItem={({ item }) => <ResultRow attempt={item} />}
    />
  );
}

/**
 * The ring box has the same 54 points as the `size` given to Progress. The percentage lies in an
 * absolute fill over that box, so changing one size without the other moves the text off centre.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingStart: 16 },
  ring: { width: 54, height: 54 },
  middle: { alignItems: 'center', justifyContent: 'center' },
  texts: {
    flex: 1,
    marginStart: 22,
    paddingVertical: 25,
    paddingEnd: 16,
    gap: 2,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  line: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap' },
});
