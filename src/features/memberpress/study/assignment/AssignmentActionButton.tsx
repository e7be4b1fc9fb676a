/*
 * Draws the bottom bar of an assignment and slides it down while the keyboard is shown.
 * assignmentBar names the step for each side, and the onward table here turns that name into a
 * button. Presses go to the work object for starting and handing in, or to the place for moving
 * through the course.
 */
import { useEffect } from 'react';

import { t } from '@/config/languages/i18n';
import { windowSize } from '@/config/theme/windowSize';
import { Animated, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';

import type { MpAssignmentViewModel } from '../../data/viewModels';
import { PreviousButton, StepButton, StudyBar } from '../StudyBar';
import type { StudyPlace } from '../useStudyPlace';
import { assignmentBar } from './assignmentBar';
import type { useWork } from './useWork';

interface Props {
  place: StudyPlace;
  assignment: MpAssignmentViewModel;
  mayResubmit: boolean;
  work: ReturnType<typeof useWork>;
}

const sinking = { duration: 250 };

/** Out of the way while the member writes. */
export function AssignmentActionButton({ place, assignment, mayResubmit, work }: Props) {
  const { completed: isCompleted } = assignment;
  const { isReading, isOpening, isSending, start, handleCompleteAssigmnet } = work;
  const { keyboardShown } = useKeyboard();
  const offset = useSharedValue(0);
  // Moves by a third of the window's height, measured when the keyboard changes: 300 points in a
  // window of 900. Hiding the keyboard animates back to 0.
  useEffect(() => {
    offset.set(withTiming(keyboardShown ? windowSize().height / 3 : 0, sinking));
  }, [offset, keyboardShown]);
  // A transform doesn't touch the layout, so the content above isn't measured again during the
  // movement.
  const moving = useAnimatedStyle(() => ({ transform: [{ translateY: offset.value }] }));

  // For example, completed work that may be handed in again, with the form open and no next step,
  // gives "overview" on the left and "resubmit" on the right.
  const steps = assignmentBar({ isReading, isCompleted, mayResubmit, hasNext: place.nextAvailable });
  const overview = <StepButton label={t('course:overview')} onPress={place.toCourse} />;
  const send = (label: string) => (
    <StepButton label={label} isOnward loading={isSending} onPress={handleCompleteAssigmnet} />
  );
  // Functions, so that just the chosen button is created. The keys have to cover the onward values
  // of assignmentBar, as the lookup below calls its result without a check.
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
