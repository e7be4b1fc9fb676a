/*
 * Draws a previous and a next button and sends a press to the handler for the kind of step behind
 * it. Each button is built from its step object: a real step goes through onObjectClick,
 * 'disabled' goes to the locked alert if there is one, and an empty value leaves the button dead.
 * Busy news from the motion module greys both buttons and makes them ignore presses until it is
 * over.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import type { Translate } from '@/common/text';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { motion } from '@/platform/motion';
import { AppPressable } from '@/ui/buttons/AppPressable';
import { BarText } from '@/ui/header/BarText';

/** A step beside the open one, as the member may reach it: locked, or none. */
export type StepObject = NavigationObject | 'disabled' | null | undefined;

export interface NavigationObject {
  id: number;
  type: string; // "lesson", "topic", "quiz", "tutor_quiz" or "tutor_assignments"
  parent?: number;
  parentType?: string;
}

/** Each opens the screen of its kind of step. */
export interface StepHandlers<T extends NavigationObject = NavigationObject> {
  /**
   * Called in two stages: first with the parent's type and id, then the function it returns gets
   * the quiz itself.
   */
  onQuizClick?(parentType: string | undefined, parent: number | undefined): (quiz: T) => void;
  onTopicClick?(topic: T, lessonId: number | undefined): void;
  onLessonClick?(lesson: T): void;
  onAssignmentClick?(assignment: T): void;
}

/**
 * Sorts by type alone. An empty object, an unknown type or a handler that wasn't given ends in
 * nothing happening.
 */
export function onObjectClick<T extends NavigationObject>(
  object: T | null | undefined,
  { onQuizClick, onTopicClick, onLessonClick, onAssignmentClick }: StepHandlers<T>,
): void {
  switch (object?.type) {
    case 'quiz':
    case 'tutor_quiz':
      // Without onQuizClick the optional call skips the second call as well, so nothing is called
      // on undefined.
      onQuizClick?.(object.parentType, object.parent)(object);
      break;
    case 'topic':
      onTopicClick?.(object, object.parent);
      break;
    case 'lesson':
      onLessonClick?.(object);
      break;
    case 'tutor_assignments':
      onAssignmentClick?.(object);
      break;
    default:
  }
}

interface Props extends StepHandlers {
  prevObject?: StepObject;
  nextObject?: StepObject;
  nextLockedAlert?(): void;
  showPrev?: boolean;
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
}

/** Leads to the neighbours of a lesson, topic or quiz. While a screen moves in or out it rests. */
export function PrevNext(props: Props) {
  const { prevObject, nextObject, nextLockedAlert, showPrev = true, global, colors, t } = props;
  const [isIdle, setIdle] = useState(true);
  // What onBusy returns is handed to React as the cleanup of this effect, and the empty list
  // subscribes once per mount.
  useEffect(() => motion.onBusy(isBusy => setIdle(!isBusy)), []);

  const button = (label: string, object: StepObject, onLocked?: () => void) => {
    // Decides the colour alone. A locked step looks faded here, yet may still take a press.
    const isOpen = Boolean(object) && object !== 'disabled' && isIdle;
    const color = isOpen ? colors.secondaryButtonColor : shadeColor(colors.secondaryButtonColor, 0.4);
    const press = () => {
      // The button isn't disabled during a movement, so the press has to be dropped here, or a
      // second screen could open on top of the first.
      if (!isIdle) return;
      if (object === 'disabled') onLocked?.();
      else onObjectClick(object, props);
    };
    // A locked step stays pressable only with an onLocked handler. The next button passes
    // nextLockedAlert and the previous one passes none, so a locked previous step is disabled.
    return (
      <AppPressable
        onPress={press}
        disabled={!object || (object === 'disabled' && !onLocked)}
        accessibilityLabel={label}
        style={styles.target}
      >
        <View style={[global.wrappedButton, global.wrappedTextButton]}>
          <BarText style={[global.wrappedTextButtonLabel, { color }]}>{label}</BarText>
        </View>
      </AppPressable>
    );
  };
  return (
    <View style={[global.linkWithArrow, styles.row]}>
      {showPrev ? button(t('lesson:prevButtonText'), prevObject) : null}
      {button(t('lesson:nextButtonText'), nextObject, nextLockedAlert)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { gap: 4 },
  target: { minHeight: 44, justifyContent: 'center' },
});
