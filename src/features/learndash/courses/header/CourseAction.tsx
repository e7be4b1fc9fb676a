/*
 * Turns the state of a course into a button in a bar. `actionOf` names the step, and a table maps
 * that name to the function that draws it. The finished row then goes through a function from the
 * external code setup, and `drawnOrOwn` gets both its answer and the app's own row. Starting,
 * continuing and the price display are handed in by the parent; just the certificate is opened
 * from here.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useDocument } from '@/content/files/useDocument';
import { drawnOrOwn } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { LearnDashLabels } from '@/kits/courses/labels';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { useIsDue } from '@/ui/sharedHooks/useIsDue';

import { CourseActionButton } from '../../CourseActionButton';
import type { CourseScreenModel } from '../screen/courseScreenModel';
import { actionOf } from './courseState';
import { widest } from './CourseStatus';
import { isCourseFull } from './seats';

interface Props {
  courseVM: CourseScreenModel;
  labels: LearnDashLabels;
  hasStarted: boolean;
  isPlanAwaited: boolean; // it tells where to go on
  possibleToBuy: boolean;
  products: readonly unknown[];
  priceComponentRender(): React.ReactElement | null;
  startCourse(): void;
  continueCourse(): void;
  navigation: ScreenNavigation;
}

/**
 * `progress` is undefined while no document is being fetched. The comparison is with undefined
 * because a progress of 0 already counts as loading.
 */
function CertificateButton({ certificate }: Pick<CourseScreenModel, 'certificate'>) {
  const { colors } = useTheme();
  const { progress, open } = useDocument(0);
  const isLoading = progress !== undefined;
  return (
    <CourseActionButton
      title={t('course:downloadCertificate')}
      loading={isLoading}
      onPress={() => open(certificate.link ?? '', certificate.filename ?? '')}
    >
      {isLoading ? null : (
        <Icon fontIconName="certificate" weight={400} size={22} tintColor={colors.primaryButtonColor} />
      )}
    </CourseActionButton>
  );
}

const patience = 2000; // ms in which a fresh answer may still open the course

/**
 * A press does nothing in either case; `disabled` is set for a denied course and left out for a
 * locked one.
 */
function LockedButton({ disabled }: { disabled?: boolean }) {
  const { colors } = useTheme();
  return (
    <CourseActionButton
      title={t('course:locked')}
      disabled={disabled}
      onPress={() => {}}
      style={{ backgroundColor: colors.borderColor }}
      labelStyle={{ color: colors.textColor }}
    />
  );
}

/**
 * Draws nothing until the patience has run out, so a late answer that grants access doesn't flash
 * a lock first. It has to be a component of its own: the functions in the `draw` table are called
 * by choice, and hooks may not be.
 */
const DeniedButton = () => (useIsDue(patience) ? <LockedButton disabled /> : null);

/**
 * Having started wins over a full course. Otherwise the site's text counts just for a full course,
 * and an empty one falls back to the start title: full with 'No seats' gives 'No seats', not full
 * gives the start title.
 */
const titleOfStart = ({ courseStatus }: CourseScreenModel, hasStarted: boolean, label: string): string => {
  if (hasStarted) return t('course:continue');
  const fullText = isCourseFull(courseStatus) ? courseStatus?.btn_text : undefined;
  return fullText || t('course:startCourseButton', { label });
};

/** The bar at the bottom: one button, for the step that comes next. */
export function CourseAction(props: Props) {
  const { courseVM, labels, hasStarted, possibleToBuy, startCourse, continueCourse, navigation } = props;
  const { global, colors } = useTheme();
  const label = labels.course ?? 'Course';
  const { courseStatus: status, isEnrolling } = courseVM;
  // Keyed by what `actionOf` can return, so a new action without an entry here fails the type
  // check. The entries are functions so that just the chosen one runs.
  const draw: Record<ReturnType<typeof actionOf>, () => ReactNode> = {
    nothing: () => null,
    certificate: () => <CertificateButton certificate={courseVM.certificate} />,
    continue: () => (
      <CourseActionButton
        title={titleOfStart(courseVM, hasStarted, label)}
        disabled={isCourseFull(status)}
        loading={props.isPlanAwaited}
        onPress={continueCourse}
      />
    ),
    buy: props.priceComponentRender,
    locked: () => <LockedButton />,
    denied: () => <DeniedButton />,
    // A `btn_text` both titles the button and disables it, so `startCourse` is meant for courses
    // without one.
    enroll: () => (
      <CourseActionButton
        title={status?.btn_text || t('course:takeCourseButton', { label })}
        disabled={Boolean(status?.btn_text) || isCourseFull(status)}
        loading={isEnrolling}
        onPress={startCourse}
      />
    ),
  };
  const action = actionOf(courseVM, possibleToBuy);
  // Leaves before the external function is asked, so that isn't called for a course without a
  // step.
  if (action === 'nothing') return null;
  // The arguments go by position, so their order is a contract with external code; add new ones at
  // the end.
  const { transformCourseActionButtons } = getExternalCodeSetup().courseSingleApi;
  const bar = <View style={styles.row}>{draw[action]()}</View>;
  return (
    <View style={[styles.bar, { backgroundColor: colors.bodyFrontBg, borderColor: colors.borderColor }]}>
      {drawnOrOwn(
        transformCourseActionButtons,
        transformCourseActionButtons(
          bar,
          courseVM,
          t,
          colors,
          global,
          props.products,
          navigation,
          startCourse,
          continueCourse,
          props.priceComponentRender,
        ),
        bar,
      )}
    </View>
  );
}

/**
 * The bar's ground spans the window while its row stops at `widest`: in a window of 1000 points
 * the row takes 720 and leaves 140 on either side.
 */
const styles = StyleSheet.create({
  bar: { borderTopWidth: StyleSheet.hairlineWidth, boxShadow: '0 -2px 8px rgba(0, 0, 0, 0.06)' },
  row: {
    width: '100%',
    maxWidth: widest,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
    paddingVertical: 16,
  },
});
