/*
 * Shows an assignment first as instructions and then, once work has been started, as an essay or
 * upload form. Detail sits inside RichTextProvider because useWork and EssayForm share the essay's
 * text through that context. useVisits fetches at each focus and reports the leaving, while
 * useWork decides whether the instructions or the form are shown. The forms and the action bar
 * take their state from that one work object, so they can't disagree about it.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import type { Id } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { useReadingColumn } from '@/config/theme/windowSize';
import { RichTextProvider } from '@/kits/composer/editor/richText';
import { FirstLoad } from '@/kits/courses/FirstLoad';
import type { ParamsIn } from '@/navigation/routes';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';

import { getSingleAssignmentState } from '../../data/selectors';
import { fetchSingleAssignment, singleAssignmentLeaveScreen } from '../../data/studyActions';
import { type MpAssignmentViewModel, mpAssignmentVM } from '../../data/viewModels';
import { StudyContent } from '../StudyContent';
import { StudyHeader, StudyTitle } from '../StudyTop';
import { type StudyNavigation, useStudyPlace } from '../useStudyPlace';
import { AssignmentActionButton } from './AssignmentActionButton';
import { scoreText } from './assignmentBar';
import { EssayForm } from './EssayForm';
import { UploadForm } from './UploadForm';
import { useWork } from './useWork';

interface Props {
  navigation: StudyNavigation;
  route: { params: { courseId: Id; assignmentId: Id } };
}

/**
 * Merged into the same RouteParams interface as the lesson's route, under a key of its own.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    AssignmentSingleScreen: ParamsIn<Props>;
  }
}

const assignmentIcon = { fontIconName: 'file-checklist', weight: 400 };

/**
 * The alert role lets screen readers announce the message when it appears, without the member
 * moving to it.
 */
function WarningBar({ message }: { message: string }) {
  const { global, colors } = useTheme();
  return (
    <View role="alert" style={[styles.warning, { backgroundColor: shadeColor(colors.notifColor, 0.2) }]}>
      <Icon fontIconName="exclamation-triangle" weight={500} size={18} tintColor={colors.notifColor} />
      <Text style={[global.textMeta, styles.fill, { color: colors.notifColor }]}>{message}</Text>
    </View>
  );
}

/**
 * Needs both a completed state and a submission. With 8 points, 2 bonus points, 10 possible and a
 * score of "100%", it shows "10/10 (100%)"; while scoreText returns undefined, the word for
 * pending stands there instead.
 */
function Score({ assignment }: { assignment: MpAssignmentViewModel }) {
  const { global } = useTheme();
  if (!assignment.completed || !assignment.submission) return null;
  return (
    <Text style={global.textAlt}>
      {withColon(t('assignment:score'))}
      <Text style={global.textAltSemi}>{scoreText(assignment) ?? t('common:pending')}</Text>
    </Text>
  );
}

/** Loads anew at each visit; what went wrong at the last one is forgotten. */
function useVisits(assignmentId: string) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const load = () => void dispatch(fetchSingleAssignment(assignmentId));
  const begin = useEffectEvent(load);
  // An unfocused run returns no cleanup, so the leave action is sent once for each visit: on
  // losing focus, on unmounting or when the id changes. Cancelling the frame first stops a visit
  // shorter than a frame from fetching after it was left.
  useEffect(() => {
    if (!isFocused) return undefined;
    const frame = requestAnimationFrame(() => begin());
    return () => {
      cancelAnimationFrame(frame);
      dispatch(singleAssignmentLeaveScreen(assignmentId));
    };
  }, [isFocused, assignmentId, dispatch]);
  // Handed back so that a retry repeats the same request as the visit, without counting as a new
  // visit.
  return load;
}

/**
 * Joins store, place and draft for the page. The hooks need the rich text context, which is why
 * this is a component of its own below the provider.
 */
function Detail({ navigation, route }: Props) {
  const assignmentId = String(route.params.assignmentId ?? '');
  const courseId = String(route.params.courseId ?? '');
  const { colors } = useTheme();
  const readingColumn = useReadingColumn();
  const { assignments, loading, errorMessage } = useAppSelector(getSingleAssignmentState);
  // The view model is built even before a record has been stored; the missing id then tells
  // FirstLoad and the warning that nothing is here yet.
  const assignment = mpAssignmentVM(assignments.get(assignmentId));
  const place = useStudyPlace(navigation, courseId, assignmentId);
  const load = useVisits(assignmentId);
  const work = useWork(assignmentId, courseId, assignment);
  // The comparison as a number matters for text values: '1' gives true, '0' gives false although
  // it is a truthy string, and a missing value becomes NaN, which also gives false.
  const mayResubmit = Number(assignment.allow_resubmission) > 0;
  // Work that isn't completed can be edited whatever the resubmission setting says; completed work
  // needs that permission.
  const editable = !assignment.completed || mayResubmit;
  // The warning waits for the assignment's id, since before that FirstLoad is told of the failure
  // itself. A new editorKey remounts EssayForm, which is what makes the editor take over a
  // replaced text, as it reads its initial HTML once.
  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyBg }]}>
      <StudyHeader place={place} navigation={navigation} />
      {work.warning && assignment.id ? <WarningBar message={work.warning} /> : null}
      <StudyTitle
        place={place}
        icon={assignmentIcon}
        title={place.title || decodeHtmlEntities(assignment.title)}
        meta={<Score assignment={assignment} />}
      />
      <FirstLoad
        isHere={Boolean(assignment.id)}
        loading={loading.has(assignmentId)}
        hasFailed={Boolean(errorMessage)}
        onRetry={load}
      >
        <KeyboardAwareScrollView
          style={styles.fill}
          keyboardDismissMode="on-drag"
          contentContainerStyle={[readingColumn, styles.content]}
        >
          {work.isReading ? (
            <StudyContent
              navigation={navigation}
              picture={assignment.thumbnail_url}
              blocks={assignment.contentNative}
              url={assignment.url}
            />
          ) : assignment.type === 'essay' ? (
            <EssayForm
              key={work.editorKey}
              editable={editable}
              isSending={work.isSending}
              limit={assignment.essay_max_chars}
            />
          ) : (
            <UploadForm assignment={assignment} editable={editable} {...work.form} />
          )}
        </KeyboardAwareScrollView>
        <AssignmentActionButton {...{ place, assignment, mayResubmit, work }} />
      </FirstLoad>
    </View>
  );
}

/** A task to read, then the form in which the member hands in an essay, a file or a link. */
export const AssignmentScreen = (props: Props) => (
  <RichTextProvider>
    <Detail {...props} />
  </RichTextProvider>
);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { padding: GUTTER },
  warning: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: GUTTER,
  },
});
