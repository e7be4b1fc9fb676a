/*
 * Lists the files handed in for one lesson or topic and offers to add another. The list comes from
 * a single store entry shared by all lessons, so it is drawn only after its id has been matched
 * with this one. Uploads are stored by lesson or topic instead. A picked file goes out as an
 * action, its progress comes back through the store into the upload row, and the end of the upload
 * loads the list again.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { type Id, isSameId } from '@/common/records';
import { startOf, type Translate } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { percentText } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { AssignmentRecord, AssignmentUploadRecord } from '@/records/learndash';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { ListFailure } from '@/ui/lists/ListFailure';
import { Progress } from '@/ui/loaders/Progress';
import { useEndOf } from '@/ui/sharedHooks/useEndOf';

import {
  assignmentRequested,
  assignmentUploadCancel,
  assignmentUploadProgress,
  assignmentUploadRequested,
} from '../data/assignmentActions';
import { getAssignmentsListState, noUpload, type UploadState } from '../data/assignments';
import { isApproved } from './assignmentActionButtons';
import { type AssignmentHookApi, AssignmentItem } from './AssignmentItem';
import { kindsText, limitText, pickFile } from './pickFile';

interface HeaderProps {
  global: GlobalStyles;
  /**
   * Meant for a replacement header; the default one uses the imported `t`.
   */
  t: Translate;
  totalAssignments: number;
  approved: number;
}

/**
 * With nothing handed in, only the heading stands here, as "0 of 0" would say nothing.
 */
const AssignmentsHeader = ({ global, totalAssignments: total, approved }: HeaderProps) => (
  <View style={styles.header}>
    <Text role="heading" style={global.assignmentHeading}>
      {t('assignment:heading')}
    </Text>
    {total > 0 ? (
      <Text style={global.assignmentDesc}>{t('assignment:approvedOutOfTotal', { total, approved })}</Text>
    ) : null}
  </View>
);

const longestName = 20;
/**
 * A name of 20 characters stays whole; one of 23 keeps its first 20 and gets " ..." after them.
 * While no name is known, the text is empty.
 */
const shortName = (name = '') => (name.length > longestName ? `${startOf(name, longestName)} ...` : name);

function UploadRow({ upload, cancel }: { upload: UploadState; cancel(): void }) {
  const { global, colors } = useTheme();
  // At 100 percent the file has gone out, so cancelling is disabled and dimmed. The row itself
  // stays until the store says that loading has ended.
  const isSent = upload.progress === 100;
  return (
    <View>
      <View style={styles.upload}>
        <Text style={[global.text, styles.name]}>{shortName(upload.assignment?.name)}</Text>
        <Text style={global.textSmall}>{percentText(upload.progress)}</Text>
        <AppTouchableOpacity
          disabled={isSent}
          onPress={cancel}
          style={[styles.cancel, isSent && styles.resting]}
        >
          <Text style={global.link}>{t('common:cancel')}</Text>
        </AppTouchableOpacity>
      </View>
      <Progress
        progress={upload.progress}
        width="100%"
        height={2}
        color={colors.highlightColor}
        unfilledColor={colors.borderColor}
      />
    </View>
  );
}

/** A member may hand in so many files; where nobody looks at them, one in any case. */
const mayHandIn = (present: number, { grading_type: rules }: AssignmentUploadRecord): boolean =>
  Number(rules?.upload_limit_count ?? 0) > present || (rules?.auto_approve === true && present === 0);

interface Props {
  courseId: Id;
  /**
   * Identifies the list, the upload and the cancelling alike; the course id only goes along with
   * the list request.
   */
  lessonTopicId: Id;
  /**
   * Decides whether the upload button shows. With a limit of 3, two files leave it and a third
   * removes it. With a limit of 0 and automatic approval, it shows until the first file is there.
   */
  settings: AssignmentUploadRecord;
  openCommentsModal(assignment: AssignmentRecord): void;
  hookApi: AssignmentHookApi;
}

/** What the member has handed in for a lesson or topic, and the way to hand in more. */
export function CourseAssignments(props: Props) {
  const { courseId, lessonTopicId, settings, openCommentsModal, hookApi } = props;
  const { global } = useTheme();
  const dispatch = useAppDispatch();
  const list = useAppSelector(getAssignmentsListState);
  // The shared `noUpload` keeps the selector's result the same object while nothing is being sent;
  // a fresh object each time would cause needless redraws.
  const upload = useAppSelector(state => state.assignments?.uploads[String(lessonTopicId)] ?? noUpload);
  // False while the shared list still belongs to another lesson, whose files must not appear here.
  const isOwn = isSameId(list.lesson_topic_id, lessonTopicId);
  const load = () => void dispatch(assignmentRequested(courseId, lessonTopicId, true));

  // The one list may be busy with, or filled by, another lesson.
  const isIdle = list.loadingState === 'idle';
  // Belongs to this mounted component: the first request goes out even if the store already holds
  // this lesson's list, so that it is fresh.
  const isBegun = useRef(false);
  useEffect(() => {
    // Waits while the list is busy, perhaps for another lesson, and runs again once it is idle.
    // After the first request it asks again only if the list has passed to another lesson. An
    // error stops it as well, or a failing request would repeat without end; from there the retry
    // button takes over.
    if (!isIdle || (isBegun.current && (isOwn || list.error))) return;
    isBegun.current = true;
    dispatch(assignmentRequested(courseId, lessonTopicId, true));
  }, [dispatch, isIdle, isOwn, list.error, courseId, lessonTopicId]);

  useEndOf(Boolean(upload.loading), load); // another device may have handed in more, or the last that is taken

  // The failure is shown only when there is no list of this lesson to draw, and not while a
  // request runs. If a reload fails but the earlier data is still in the store, the files stay
  // visible.
  if (!isOwn || !list.data) return list.error && isIdle ? <ListFailure t={t} onRetry={load} /> : null;
  const { data } = list;
  // Counted from the loaded list, so the header and the rows below can't disagree.
  const approved = data.filter(isApproved).length;
  return (
    <View style={[global.topBorder, styles.panel]}>
      <HookComponent
        Custom={getExternalCodeSetup()[hookApi].AssignmentsHeader}
        Default={AssignmentsHeader}
        global={global}
        t={t}
        totalAssignments={data.length}
        approved={approved}
      />
      {data.map(assignment => (
        <AssignmentItem key={assignment.id} {...{ assignment, settings, openCommentsModal, hookApi }} />
      ))}
      {upload.loading ? (
        <UploadRow upload={upload} cancel={() => void dispatch(assignmentUploadCancel(lessonTopicId))} />
      ) : null}
      {!upload.loading && mayHandIn(data.length, settings) ? (
        <View style={styles.more}>
          <AppButton
            global={global}
            label={t('assignment:uploadAssignments')}
            onPress={() =>
              void pickFile({
                t,
                settings,
                // Progress is written under the lesson id held by this closure, so it reaches the
                // right upload even if the page has moved on to another lesson.
                handleDocSelection: file =>
                  dispatch(
                    assignmentUploadRequested(file, lessonTopicId, percent =>
                      dispatch(assignmentUploadProgress(percent, lessonTopicId)),
                    ),
                  ),
              })
            }
          />
          <Text style={global.assignmentDesc}>
            {`${t('assignment:fxMediaErrorMaxUploadSize', limitText(settings))} ${t(
              'assignment:fxMediaErrorUnsupportedFiles',
              kindsText(settings),
            )}`}
          </Text>
        </View>
      ) : null}
    </View>
  );
}

/**
 * `resting` dims the cancel text once it no longer works, and `cancel` keeps a touch height of 44
 * although its text is small.
 */
const styles = StyleSheet.create({
  panel: { marginHorizontal: GUTTER, paddingVertical: GUTTER },
  header: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: 10 },
  upload: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 50 },
  name: { flex: 1 },
  cancel: { minHeight: 44, justifyContent: 'center' },
  resting: { opacity: 0.5 },
  more: { gap: 10, paddingTop: GUTTER },
});
