import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { NO_INTERNET_ERROR_CODE } from '@/common/errors';
import type { Id } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { DEVICE_HEIGHT, GUTTER } from '@/config/theme/dimensions';
import { RichTextProvider, useRichText } from '@/kits/composer/editor/richText';
import { FirstLoad } from '@/kits/courses/FirstLoad';
import { Animated, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { AppAlert } from '@/platform/dialogs';
import type { FilePart } from '@/platform/http/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { KeyboardRoom } from '@/ui/KeyboardRoom';
import { createUnsent } from '@/ui/sharedHooks/createUnsent';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';
import { useLatest } from '@/ui/sharedHooks/useLatest';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

import { getSingleAssignmentState } from '../../data/selectors';
import {
  fetchSingleAssignment,
  singleAssignmentCompleteRequest,
  singleAssignmentDeleteRequest,
  singleAssignmentLeaveScreen,
  singleAssignmentStartRequest,
} from '../../data/studyActions';
import { type MpAssignmentViewModel, mpAssignmentVM } from '../../data/viewModels';
import { PreviousButton, StepButton, StudyBar } from '../StudyBar';
import { StudyContent } from '../StudyContent';
import { StudyHeader, StudyTitle } from '../StudyTop';
import { type StudyNavigation, type StudyPlace, useStudyPlace } from '../useStudyPlace';
import { assignmentBar, scoreText } from './assignmentBar';
import { EssayForm } from './EssayForm';
import { UploadForm } from './UploadForm';

interface Props {
  navigation: StudyNavigation;
  route: { params: { courseId?: number | string; assignmentId?: number | string } };
}

const assignmentIcon = { fontIconName: 'file-checklist', weight: 400 };

function WarningBar({ message }: { message: string }) {
  const { global, colors } = useTheme();
  return (
    <View role="alert" style={[styles.warning, { backgroundColor: shadeColor(colors.notifColor, 0.2) }]}>
      <Icon fontIconName="exclamation-triangle" weight={500} size={18} tintColor={colors.notifColor} />
      <Text style={[global.textMeta, styles.fill, { color: colors.notifColor }]}>{message}</Text>
    </View>
  );
}

function Score({ assignment }: { assignment: MpAssignmentViewModel }) {
  const { global } = useTheme();
  if (!assignment.completed || !assignment.submission) return null;
  return (
    <Text style={global.textAlt}>
      {t('assignment:score')}:{' '}
      <Text style={global.textAltSemi}>{scoreText(assignment) ?? t('common:pending')}</Text>
    </Text>
  );
}

/** Loads anew at each visit; what went wrong at the last one is forgotten. */
function useVisits(assignmentId: string) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const load = () => void dispatch(fetchSingleAssignment(assignmentId));
  const latest = useLatest(load);
  useEffect(() => {
    if (!isFocused) return undefined;
    const frame = requestAnimationFrame(() => latest.current());
    return () => {
      cancelAnimationFrame(frame);
      dispatch(singleAssignmentLeaveScreen(assignmentId));
    };
  }, [isFocused, assignmentId, dispatch, latest]);
  return load;
}

interface Work {
  text: string; // HTML
  link: string;
  file?: FilePart;
}

const useUnsentWork = createUnsent<Work>();

/** What the member is about to hand in, and its way to the site. */
function useWork(assignmentId: string, courseId: string, assignment: MpAssignmentViewModel) {
  const dispatch = useAppDispatch();
  const { starting, completing, submissionDeleting, errorMessage } = useAppSelector(getSingleAssignmentState);
  const { text, setText } = useRichText();
  const unsent = useUnsentWork(assignmentId);
  const [left] = useState(unsent.read);
  const [isReading, setReading] = useState(true);
  const [file, setFile] = useState(left?.file);
  const [link, setLink] = useState(left?.link ?? '');
  const [isMissing, setMissing] = useState(false); // neither file nor link
  const [earlier, setEarlier] = useState<Id>(); // handed in before; the new work takes its place

  const { type, submisstionId, submission } = assignment;
  const before = left?.text || submission?.assignment_content;
  useEffect(() => {
    if (isReading && before) setText(before);
  }, [isReading, before, setText]);
  useEffect(() => {
    if (!isReading) unsent.keep({ text, link, file });
  }, [isReading, text, link, file, unsent]);

  const isOpening = String(starting) === assignmentId;
  const opening = useOwnRequest({ loading: isOpening, success: !errorMessage }, () => setReading(false));
  const start = () => {
    if (!submisstionId) {
      opening.begin();
      dispatch(singleAssignmentStartRequest(assignmentId));
      return;
    }
    setEarlier(submisstionId);
    setReading(false);
  };

  const isSending = String(completing) === assignmentId;
  const removing = useOwnRequest({ loading: submissionDeleting !== undefined, success: !errorMessage }, () =>
    send(),
  );
  const sending = useOwnRequest(
    { loading: isSending, success: !errorMessage },
    () => {
      setEarlier(undefined);
      unsent.forget();
    },
    () => {
      if (earlier === undefined || errorMessage === NO_INTERNET_ERROR_CODE) return;
      const replace = () => {
        setEarlier(undefined);
        removing.begin();
        dispatch(singleAssignmentDeleteRequest(assignmentId, earlier));
      };
      // Some sites take new work only when the earlier one is gone. That is for the member to decide.
      AppAlert.alert(t('assignment:deleteTitle'), t('assignment:deleteMessage'), [
        { text: t('common:cancel'), style: 'cancel' },
        { text: t('common:yes'), onPress: replace },
      ]);
    },
  );
  function send() {
    const work = { file, upload_url: link, essayContent: text };
    sending.begin();
    dispatch(singleAssignmentCompleteRequest(assignmentId, courseId, work, submisstionId));
  }
  const given =
    <T,>(set: (value: T) => void) =>
    (value: T) => {
      set(value);
      if (value) setMissing(false);
    };
  const handleCompleteAssigmnet = () => {
    if (type === 'upload' && !file && !link) {
      setMissing(true);
      return;
    }
    send();
  };
  return {
    isReading,
    isOpening,
    isSending: isSending || removing.isSending,
    warning: errorMessage || (isMissing ? t('common:fieldRequired') : ''),
    start,
    handleCompleteAssigmnet,
    form: { file, link, setFile: given(setFile), setLink: given(setLink) },
  };
}

interface ButtonProps {
  place: StudyPlace;
  assignment: MpAssignmentViewModel;
  mayResubmit: boolean;
  work: ReturnType<typeof useWork>;
}

const sinking = { duration: 250 };

/** Out of the way while the member writes. */
function AssignmentActionButton({ place, assignment, mayResubmit, work }: ButtonProps) {
  const { completed: isCompleted } = assignment;
  const { isReading, isOpening, isSending, start, handleCompleteAssigmnet } = work;
  const { keyboardShown } = useKeyboard();
  const offset = useSharedValue(0);
  useEffect(() => {
    offset.set(withTiming(keyboardShown ? DEVICE_HEIGHT / 3 : 0, sinking));
  }, [offset, keyboardShown]);
  const moving = useAnimatedStyle(() => ({ transform: [{ translateY: offset.value }] }));

  const steps = assignmentBar({ isReading, isCompleted, mayResubmit, hasNext: place.nextAvailable });
  const overview = <StepButton label={t('course:overview')} onPress={place.toCourse} />;
  const send = (label: string) => (
    <StepButton label={label} isOnward loading={isSending} onPress={handleCompleteAssigmnet} />
  );
  const onward = {
    start: () => (
      <StepButton
        label={t(isCompleted ? 'lesson:resubmit' : 'common:start')}
        loading={isOpening}
        onPress={start}
      />
    ),
    complete: () => send(t('lesson:complete')),
    resubmit: () => send(t('lesson:resubmit')),
    completed: () => (
      <StepButton isSecondary disabled label={t('lesson:completed')} onPress={place.toCourse} />
    ),
    overview: () => overview,
  };
  return (
    <Animated.View style={moving}>
      <StudyBar
        left={steps.back === 'overview' ? overview : <PreviousButton onPress={place.goToPrevious} />}
        isForMembers
      >
        {onward[steps.onward]()}
      </StudyBar>
    </Animated.View>
  );
}

function Detail({ navigation, route }: Props) {
  const assignmentId = String(route.params.assignmentId ?? '');
  const courseId = String(route.params.courseId ?? '');
  const { colors } = useTheme();
  const { assignments, loading, errorMessage } = useAppSelector(getSingleAssignmentState);
  const assignment = mpAssignmentVM(assignments.get(assignmentId));
  const place = useStudyPlace(navigation, courseId, assignmentId);
  const load = useVisits(assignmentId);
  const work = useWork(assignmentId, courseId, assignment);
  const mayResubmit = Number(assignment.allow_resubmission) > 0;
  const editable = !assignment.completed || mayResubmit;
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
        <ScrollView
          style={styles.fill}
          keyboardDismissMode="on-drag"
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.content}
        >
          {work.isReading ? (
            <StudyContent
              navigation={navigation}
              picture={assignment.thumbnail_url}
              blocks={assignment.contentNative}
              url={assignment.url}
            />
          ) : assignment.type === 'essay' ? (
            <EssayForm editable={editable} limit={assignment.essay_max_chars} />
          ) : (
            <UploadForm assignment={assignment} editable={editable} {...work.form} />
          )}
          <KeyboardRoom covered={0} />
        </ScrollView>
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
