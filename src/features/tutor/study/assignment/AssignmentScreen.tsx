/*
 * Shows an assignment and takes the member's answer to it. The page loads the record into the
 * store, turns it into a view model, and combines that with the state of useSubmission to choose
 * between the stored answer and the form, never both. Past the deadline with nothing handed in,
 * neither appears. The button at the bottom follows the same facts through nextStep. The rich text
 * provider wraps the whole page, so it stays mounted when the form is rebuilt.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import type { Id } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import AccessWrapper from '@/frame/access/AccessWrapper';
import { RichTextProvider } from '@/kits/composer/editor/richText';
import { Attachment } from '@/kits/courses/Attachment';
import { BottomBar } from '@/kits/courses/BottomBar';
import { FirstLoad } from '@/kits/courses/FirstLoad';
import { PAGES } from '@/navigation/access/records';
import type { ParamsIn } from '@/navigation/routes';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { backButton } from '@/ui/buttons/backButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';

import { assignmentRequest } from '../../data/studyActions';
import { getTutor } from '../../data/tutorSlice';
import { openCourseItem } from '../../model/courseItems';
import { assignmentToWidgetItemVM } from '../../model/studyViewModels';
import { SiteText } from '../../SiteText';
import { StudyHeader } from '../StudyHeader';
import { type StudyNavigation, useCourseItem, useItemAccess, useOpening } from '../useCourseItem';
import { AnswerEditor } from './AnswerEditor';
import { type Assignment, isExpired, isGraded, nextStep } from './assignmentFacts';
import { DeadlineNotice, RenderMetaInfo, ResultTable, Section, Separator } from './AssignmentParts';
import { File, FileUpload } from './FileUpload';
import { useSubmission } from './useSubmission';

interface Props {
  navigation: StudyNavigation;
  route: { params: { assignmentId: Id; courseId: Id } };
}

/**
 * Merges this screen's parameters into the shared route types. Changing the params in Props
 * therefore changes what is accepted wherever those types are used.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    TutorAssignmentScreen: ParamsIn<Props>;
  }
}

/**
 * The page calls useSubmission once and hands the result down. The edit button, the form and the
 * bottom button must share it, or they would each have their own picked files and editing state.
 */
interface AnswerProps {
  assignment: Assignment;
  submission: ReturnType<typeof useSubmission>;
}

/** The answer that the site has. */
function EditView({ assignment, submission }: AnswerProps) {
  // Editing is offered only while the answer is neither graded nor past its deadline. The button
  // is disabled while the editor opens, so a second press cannot start it again.
  const { global, colors } = useTheme();
  // Without an answer, or with an answer that has no files, the list falls back to empty and its
  // box is not drawn.
  const { comment, attached_files: files = [] } = assignment.myAssignment ?? {};
  return (
    <View style={styles.part}>
      <View style={styles.head}>
        <Text role="heading" style={global.boxTitle}>
          {t('assignment:yourAssignment')}
        </Text>
        {isGraded(assignment) || isExpired(assignment) ? null : (
          <AppButton
            global={global}
            label={t('common:edit')}
            loading={submission.isOpening}
            disabled={submission.isOpening}
            onPress={submission.edit}
          />
        )}
      </View>
      {comment ? <SiteText html={comment} style={global.text} /> : null}
      {files.length > 0 ? (
        <View style={[styles.box, { backgroundColor: colors.bodyFrontBg }]}>
          {files.map(file => (
            <File key={file.uri} file={file} hideEdit />
          ))}
        </View>
      ) : null}
    </View>
  );
}

/** Where the answer is written, for the first time or anew. */
function AnswerForm({ assignment, submission }: AnswerProps) {
  const { colors } = useTheme();
  // Tells which files are being deleted, looked up by name and not by uri. The picked files and
  // the uploaded ones consult the same collection.
  const { deleteAttachments } = useAppSelector(state => getTutor(state).assignment);
  const { picked, pick, removePicked, removeUploaded, isEditing } = submission;
  // Built once for both layouts: a first answer has it above the editor under its own heading, an
  // edit has it below the editor.
  const upload = (
    <FileUpload
      assignment={assignment}
      picked={picked}
      deleting={deleteAttachments}
      onPick={pick}
      onRemove={removePicked}
    />
  );
  // A first answer has no files on the site yet, so this branch lists only what has been picked.
  if (!isEditing)
    return (
      <>
        <Section title={t('assignment:assignmentSubmission')}>{upload}</Section>
        <Section title={t('assignment:assignmentAnswerForm')}>
          <AnswerEditor draft={submission.draft} />
        </Section>
      </>
    );
  // These files are already on the site, so they are removed through removeUploaded, whereas files
  // only picked on the device go through removePicked.
  const { attached_files: files = [] } = assignment.myAssignment ?? {};
  return (
    <Section title={t('assignment:editAssignment')}>
      <AnswerEditor draft={submission.draft} />
      {upload}
      {files.length > 0 ? (
        <View style={[styles.box, { backgroundColor: colors.bodyFrontBg }]}>
          {files.map(file => (
            <File
              key={file.uri}
              file={file}
              deleting={deleteAttachments.has(file.name)}
              onPress={removeUploaded}
            />
          ))}
        </View>
      ) : null}
    </Section>
  );
}

/** What is asked for, and what the instructor gives along. */
function Task({ assignment }: { assignment: Assignment }) {
  const { global, colors } = useTheme();
  // The description is HTML and goes through SiteText, while the instructor's note is drawn as
  // plain text, so markup in it would show literally.
  const { content, instructor_note: instructor } = assignment;
  return (
    <>
      <RenderMetaInfo assignment={assignment} />
      <Separator />
      {isExpired(assignment) ? <DeadlineNotice /> : null}
      {instructor?.note ? (
        <Section title={t('assignment:instructorNote')}>
          <View style={[styles.box, { backgroundColor: colors.bodyFrontBg }]}>
            <Text style={global.text}>{instructor.note}</Text>
          </View>
        </Section>
      ) : null}
      {content ? (
        <Section title={t('assignment:description')}>
          <SiteText html={content} style={global.text} />
        </Section>
      ) : null}
    </>
  );
}

function GivenFiles({ assignment }: { assignment: Assignment }) {
  const { attachments = [], result } = assignment;
  if (attachments.length === 0) return null;
  return (
    <>
      <Section title={t('assignment:attachments')}>
        {attachments.map(({ id, name, file_size: size, attachment_url: url }) => (
          <Attachment key={id} file={{ id: String(id), name, size, url }} containerStyle={styles.flat} />
        ))}
      </Section>
      {result?.submitId ? <ResultTable assignment={assignment} /> : null}
    </>
  );
}

/**
 * The keys are the steps that nextStep can return. A new step needs an entry here and a handler in
 * the press table of the page; the const assertion keeps the values exact text keys for t.
 */
const labels = {
  continue: 'common:continue',
  start: 'assignment:startSubmitAssignment',
  submit: 'assignment:submitAssignment',
} as const;

function AssignmentPage({ navigation, route }: Props) {
  const { assignmentId, courseId } = route.params;
  const { global, colors, calcFontSize } = useTheme();
  const dispatch = useAppDispatch();
  const { byId, loading, errorMessage } = useAppSelector(state => getTutor(state).assignment);
  const record = byId.get(assignmentId);
  // Memoised so that the view model stays the same object until the store holds another record.
  // While its id is undefined, FirstLoad treats the assignment as not here yet.
  const assignment: Assignment = useMemo(() => assignmentToWidgetItemVM(record), [record]);
  const place = useCourseItem(navigation, courseId, assignmentId);
  const accessObject = useItemAccess(record?.fx_access);
  // Serves both the opening of the screen and the retry button. The promise is dropped on purpose,
  // since loading and failure are read from the store.
  const load = () => void dispatch(assignmentRequest(assignmentId));
  useOpening(navigation, place.courseVM, load);

  const submission = useSubmission(assignmentId, assignment);
  const { isBusy } = submission;
  const isOver = isExpired(assignment);
  // The deadline wins over an edit in progress. If submission.isEditing is true and isOver becomes
  // true, this turns false, so the form closes and the stored answer is shown again.
  const isEditing = submission.isEditing && !isOver;
  // The view model gives id 0 for an assignment not yet begun, so the id's truth is tested and not
  // its presence.
  const isBegun = Boolean(assignment.submitInfo?.id);
  // Takes the corrected isEditing, not the one from the hook, so that the button agrees with the
  // form on screen.
  const step = nextStep(assignment, isEditing);
  const press = {
    // The next item is known to exist when this runs, because the bottom bar is left out for this
    // step when there is no neighbour.
    continue: () => openCourseItem(navigation, courseId, place.nextObject),
    start: submission.start,
    submit: submission.submit,
  }[step];
  // Until the record arrives, or if its title is empty, the title known from the course stands in.
  const title = decodeHtmlEntities(assignment.title || place.current?.title);
  // The form's key joins isEditing and editorKey, so a change in either mounts it anew. This is
  // needed because AnswerEditor reads its starting text only once, on mount; with a fixed key it
  // would keep the old text when an edit begins.
  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyBg }]}>
      <StudyHeader
        place={place}
        navigation={navigation}
        left={
          <View style={styles.back}>
            {backButton({
              navigation,
              headerColor: colors.headerIconColor,
              textStyle: global.headerTextButton,
            })}
          </View>
        }
      />
      <Text
        role="heading"
        style={[
          global.boldText,
          styles.title,
          { fontSize: calcFontSize(22), backgroundColor: colors.bodyFrontBg },
        ]}
      >
        {title}
      </Text>
      <Separator />
      <FirstLoad
        isHere={assignment.id !== undefined}
        loading={loading}
        hasFailed={Boolean(errorMessage)}
        onRetry={load}
      >
        <KeyboardAwareScrollView
          style={styles.fill}
          keyboardDismissMode="on-drag"
          contentContainerStyle={styles.content}
        >
          <Task assignment={assignment} />
          {isBegun && !isEditing ? <EditView assignment={assignment} submission={submission} /> : null}
          <GivenFiles assignment={assignment} />
          {!isOver && (isEditing || !isBegun) ? (
            <AuthWrapper>
              <AnswerForm
                key={`${isEditing} ${submission.editorKey}`}
                assignment={assignment}
                submission={submission}
              />
            </AuthWrapper>
          ) : null}
        </KeyboardAwareScrollView>
        {step === 'continue' && !place.nextObject ? null : (
          <BottomBar>
            <AuthWrapper>
              <AppButton
                global={global}
                label={t(labels[step])}
                loading={isBusy}
                disabled={isBusy}
                onPress={press}
                style={styles.fill}
              />
            </AuthWrapper>
          </BottomBar>
        )}
      </FirstLoad>
      <AccessWrapper
        contentInset={0}
        pageType={PAGES.course}
        screenTitle={title}
        accessObject={accessObject}
      />
    </View>
  );
}

/** A task, and the member's answer to it. */
export const AssignmentScreen = (props: Props) => (
  <RichTextProvider>
    <AssignmentPage {...props} />
  </RichTextProvider>
);

/**
 * The zero margins in flat leave the spacing of the attachments to the gap of their section.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  back: { marginStart: 10 },
  title: { paddingHorizontal: GUTTER, paddingBottom: 10 },
  content: { gap: GUTTER, padding: GUTTER },
  part: { gap: 10 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 44 },
  box: { gap: 10, padding: 14, borderRadius: 10 },
  flat: { marginHorizontal: 0, marginBottom: 0 },
});
