/*
 * Draws the card that goes with the state of a course. `statusOf` picks one state, and `offerOf`
 * turns the view model and the counts into flags and texts for a course not yet started. Progress
 * and offer each go through a `HookComponent`, so external code can put its own component in place
 * of `Started` or `NotStarted`; waiting and prerequisites are drawn directly. Where there is
 * nothing to tell, an empty space stands in for the card.
 */
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { formatDate } from '@/common/dates';
import type { Translate } from '@/common/text';
import { percentText } from '@/config/languages/wording';
import { labelTextScale } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { useWindowWidth } from '@/config/theme/windowSize';
import { AppVideo } from '@/content/video/AppVideo';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { LearnDashLabels } from '@/kits/courses/labels';
import type { ScreenNavigation } from '@/navigation/types';
import type { CourseTreeRecord } from '@/records/learndash';
import type { ConfigState } from '@/store/site/config';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import { Icon } from '@/ui/icons/Icon';
import { AppImageBackground } from '@/ui/images/AppImageBackground';
import { ContentPlaceholder, longestWait } from '@/ui/loaders/ContentPlaceholder';
import { useLargeLetters } from '@/ui/sharedHooks/useLargeLetters';

import { Progress } from '../ProgressMark';
import type { CourseScreenModel } from '../screen/courseScreenModel';
import { statusOf } from './courseState';

/**
 * Zero and '' mean different things. For lessons, 0 hides the line, '' shows the plural label
 * alone, and 3 shows the counted text. A plain check for truthiness would mix the first two up.
 */
type Count = number | ''; // nothing yet

/**
 * The whole object is spread into a custom `CourseHeaderDetails`, so these names, short ones too,
 * are part of what external code can rely on.
 */
export interface CourseStatusProps {
  courseVM: CourseScreenModel;
  courseTree: CourseTreeRecord | undefined;
  hasStarted: boolean;
  lCount: Count;
  tCount: Count;
  qCount: Count;
  labels: LearnDashLabels;
  config: ConfigState;
  online: boolean;
  navigation: ScreenNavigation;
  /**
   * Goes through `Number` before use: '1' and 1 show the participants, while '0', 0 and undefined
   * hide them, as does a word, which becomes NaN.
   */
  learndashCourseParticipants: unknown;
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
}

interface StartedProps extends Pick<CourseStatusProps, 'courseVM' | 'global' | 'colors' | 't'> {
  /**
   * Text styles come from the caller so that a custom component gets the same ones as the default.
   */
  styles: Record<'title' | 'progressText', StyleProp<TextStyle>>;
  formatDateFunc(date: string): string;
}

/**
 * The `styles` prop is renamed to `given`, because under its own name it would hide the module's
 * `styles`, which the layout here needs as well.
 */
function Started({ courseVM, formatDateFunc, global, colors, t, styles: given }: StartedProps) {
  const { hasAccess, completed, progression, modifiedDate } = courseVM;
  const isLarge = useLargeLetters();
  // Used just with access. Without it the text reads as enrolled, even if `completed` is true.
  const state = completed ? t('course:completed') : t('course:inProgress');
  // With large letters the row may wrap and the facts claim a whole line, which moves the
  // percentage and the ring below them instead of squeezing the text.
  return (
    <View style={[styles.started, isLarge && styles.wrapped]}>
      <View style={[styles.facts, isLarge && styles.wholeLine]}>
        <Text maxFontSizeMultiplier={labelTextScale} style={given.title}>
          {hasAccess ? state : t('course:enrolled')}
        </Text>
        {modifiedDate ? (
          <Text
            style={global.courseDate}
          >{`${t('course:lastActivity')} ${formatDateFunc(modifiedDate)}`}</Text>
        ) : null}
      </View>
      <Text maxFontSizeMultiplier={labelTextScale} style={given.progressText}>
        {percentText(progression)}
      </Text>
      <Progress
        size={32}
        thickness={3}
        isCompleted={completed}
        progress={progression}
        colors={colors}
        unfilledColor={colors.markedGround}
        checkIcon={
          <Icon fontIconName="check" weight={200} size={36} tintColor={colors.coursesLabelCompleted} />
        }
      />
    </View>
  );
}

/**
 * A text may be filled while its flag is off, for example `lessonsText` with a count of 0. A
 * component has to go by the flags and not by whether there is a text.
 */
interface NotStartedProps extends Pick<CourseStatusProps, 'courseVM' | 'labels' | 'global' | 'colors' | 't'> {
  shouldShowParticipants: boolean;
  shouldShowImageBackground: boolean;
  shouldShowVideo: boolean;
  shouldShowCourseIncludesTitle: boolean;
  shouldShowLessonsText: boolean;
  shouldShowTopicsText: boolean;
  shouldShowQuizzesText: boolean;
  shouldShowCertificatesText: boolean;
  lessonsText: string;
  topicsText: string;
  quizzesText: string;
  enrolledText: string;
  tooltipText?: string;
}

/**
 * A picture of 26 with a border of 2 on both sides makes a box of 30, and the radius of 15 makes
 * it round. From the second on, each is drawn 10 over the one before, so two take 50 points. The
 * border has the card's colour and looks like a gap between them.
 */
function Participants({ courseVM, enrolledText, colors, global }: NotStartedProps) {
  const { members = [] } = courseVM;
  return (
    <View style={styles.members}>
      {members.map(({ id, member_rest: member }, at) => (
        <View key={id} style={[styles.member, { borderColor: colors.bodyFrontBg }, at > 0 && styles.overlap]}>
          <AppAvatar size={26} source={{ uri: member?.avatar?.thumb ?? '' }} />
        </View>
      ))}
      <Text style={[global.courseRoundP, styles.enrolled]}>{enrolledText}</Text>
    </View>
  );
}

/**
 * Width to height of the picture: 350 points wide gives about 197 high.
 */
const ratio = 16 / 9;

function NotStarted(props: NotStartedProps) {
  const { courseVM, labels, global, colors, t } = props;
  const width = useWindowWidth();
  // A window of 390 gives 350, and one of 1000 gives 680, because `widest` caps it first. That
  // constant is declared further down, which works because it is read when the component renders,
  // after the module has run.
  const mediaWidth = Math.min(width, widest) - 40;
  const line = (isShown: boolean, icon: GlyphName, weight: number, text: string) =>
    isShown ? (
      <View style={styles.line}>
        <Icon fontIconName={icon} weight={weight} size={24} tintColor={colors.descLightTextColor} />
        <Text style={global.courseRoundBoxItemText}>{text}</Text>
      </View>
    ) : null;
  return (
    <View>
      <View style={styles.media}>
        {props.shouldShowVideo ? (
          <AppVideo url={courseVM.videoUrl ?? ''} width={mediaWidth} poster={courseVM.featuredUrl} />
        ) : null}
        {props.shouldShowImageBackground ? (
          <AppImageBackground
            source={{ uri: courseVM.featuredUrl }}
            resizeMode="cover"
            style={{ width: mediaWidth, height: mediaWidth / ratio }}
          />
        ) : null}
      </View>
      <View style={styles.offer}>
        {props.shouldShowParticipants ? <Participants {...props} /> : null}
        {props.tooltipText ? <Text style={global.courseIncludesTitle}>{props.tooltipText}</Text> : null}
        {props.shouldShowCourseIncludesTitle ? (
          <Text style={global.courseIncludesTitle}>
            {t('course:includesTitle', { label: labels.course })}
          </Text>
        ) : null}
        {line(props.shouldShowLessonsText, 'book', 400, props.lessonsText)}
        {line(props.shouldShowTopicsText, 'text', 500, props.topicsText)}
        {line(props.shouldShowQuizzesText, 'question', 100, props.quizzesText)}
        {line(
          props.shouldShowCertificatesText,
          'certificate',
          400,
          t('course:certificate', { label: labels.course }),
        )}
      </View>
    </View>
  );
}

/**
 * Taken off the total as a fixed number, not counted from `members`: 12 enrolled gives '+10' and
 * the word for enrolled, 2 or fewer give an empty text. It has to match how many pictures the site
 * sends, or the sum of pictures and text is off.
 */
const previewed = 2; // members whose pictures come with the course

/** Which facts there are to tell, and their words. */
export function offerOf({ courseVM, labels, t, lCount, tCount, qCount, ...props }: CourseStatusProps) {
  // The defaults stand in for undefined alone; a null would pass through and fail at
  // `members.length`.
  const { members = [], enrolledMembers = 0, certificate, featuredUrl, videoUrl, courseStatus } = courseVM;
  const hasCertificate = Boolean(certificate?.available);
  // Labels may be missing, so both default to an empty text. While the count isn't known the
  // plural is shown without a number.
  const textOf = (count: Count, slabel = '', plabel = '') =>
    count === '' ? plabel : t('course:itemCount', { count, slabel, plabel });
  // A video takes the place of the picture, which then serves as its poster. The title over the
  // list shows as soon as one line below it does: with all counts 0 and a certificate it stands
  // above the certificate alone, and counts still unknown bring it up too.
  return {
    shouldShowParticipants: members.length > 0 && Boolean(Number(props.learndashCourseParticipants)),
    shouldShowVideo: Boolean(videoUrl),
    shouldShowImageBackground: !videoUrl && featuredUrl !== '',
    shouldShowCourseIncludesTitle: lCount !== 0 || tCount !== 0 || qCount !== 0 || hasCertificate,
    shouldShowLessonsText: lCount !== 0,
    shouldShowTopicsText: tCount !== 0,
    shouldShowQuizzesText: qCount !== 0,
    shouldShowCertificatesText: hasCertificate,
    lessonsText: textOf(lCount, labels.lesson, labels.lessons),
    topicsText: textOf(tCount, labels.topic, labels.topics),
    quizzesText: textOf(qCount, labels.quiz, labels.quizzes),
    enrolledText:
      enrolledMembers > previewed ? `+${enrolledMembers - previewed} ${t('course:enrolled')}` : '',
    tooltipText: courseStatus?.tooltip,
  };
}

/**
 * The single lines needn't be asked for, because the flag for the title is true whenever one of
 * them shows. A new kind of line has to be added to that flag, or a course with nothing else would
 * get no card.
 */
const hasFacts = (offer: ReturnType<typeof offerOf>): boolean =>
  offer.shouldShowParticipants ||
  offer.shouldShowVideo ||
  offer.shouldShowImageBackground ||
  offer.shouldShowCourseIncludesTitle ||
  Boolean(offer.tooltipText);

/** How far the member is, or what the course holds, or what has to be done before it. */
export function CourseStatus(props: CourseStatusProps) {
  const { courseVM, courseTree, hasStarted, labels, config, global, colors, t } = props;
  const api = getExternalCodeSetup().courseSingleApi;
  const status = statusOf(courseVM, hasStarted, courseTree);
  const offer = offerOf(props);
  // A custom `CourseHeaderDetails` is drawn even without facts, since it may have something of its
  // own to tell.
  const isEmpty = status === 'offer' && !api.CourseHeaderDetails && !hasFacts(offer);
  if (status === 'nothing' || isEmpty) return <View style={styles.space} />;
  // `status` holds one value, so at most one of the blocks below is drawn.
  return (
    <View style={[styles.card, { backgroundColor: colors.bodyFrontBg }]}>
      {status === 'offer' ? (
        <HookComponent
          Custom={api.CourseHeaderDetails}
          Default={NotStarted}
          {...props}
          {...offer}
          labels={labels}
          styles={styles}
        />
      ) : null}
      {status === 'progress' ? (
        <HookComponent
          Custom={api.CourseStartedHeaderDetails}
          Default={Started}
          {...{ courseVM, global, colors, t }}
          styles={{
            title: global.courseRoundBoxTitle,
            progressText: [global.courseRoundBoxItemCount, { color: colors.textColor }],
          }}
          formatDateFunc={formatDate(config.language, false, 'LLL', false, false, true)}
        />
      ) : null}
      {status === 'waiting' ? (
        <ContentPlaceholder
          global={global}
          base={colors.headingsColor}
          resolveDelay={longestWait}
          style={styles.waiting}
        />
      ) : null}
      {status === 'prerequisite' ? (
        <Text style={[global.courseRoundBoxTitle, styles.message]}>
          {courseVM.incompletePrerequisiteMessage}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * Also sets the width of the row in the action bar, so card pictures and button change together.
 */
export const widest = 720; // points; on tablets

/**
 * The media corners repeat the card's radius of 10 and cut off what sticks out; without that a
 * video or picture would cover the card's round top. Start and end in place of left and right let
 * the overlap of the pictures follow the writing direction.
 */
const styles = StyleSheet.create({
  space: { height: 50 },
  card: { borderRadius: 10, marginBottom: 30, boxShadow: '0 2px 12px rgba(0, 0, 0, 0.08)' },
  started: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 16 },
  wrapped: { flexWrap: 'wrap' },
  facts: { flex: 1, gap: 4 },
  wholeLine: { flexBasis: '100%' },
  media: { borderTopStartRadius: 10, borderTopEndRadius: 10, overflow: 'hidden' },
  offer: { padding: 16, gap: 8 },
  members: { flexDirection: 'row', alignItems: 'center', marginBottom: 6 },
  member: { borderWidth: 2, borderRadius: 15 },
  overlap: { marginStart: -10 },
  enrolled: { marginStart: 8 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 30 },
  waiting: { height: 74, padding: 18, marginBottom: 0, overflow: 'hidden' },
  message: { padding: 20 },
});
