/*
 * Draws the button that completes a lesson or topic, or a customer's Action slot in its place. It
 * decides nothing itself: the video rules come from the item, neighbours and the right to undo
 * from the place, progress and press handler from the caller.
 */
import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { useTheme } from '@/store/useTheme';

import { CompleteButton } from './CompleteButton';
import { slotsOf } from './slots';
import type { StudyItem } from './StudyPage';
import type { StudyPlace } from './useStudyPlace';

interface Props {
  item: StudyItem;
  place: StudyPlace;
  completing: boolean;
  label: string;
  onPress(): void;
  hooks: object; // what customers' buttons are given beside the rest
}

/** The button that marks a lesson or topic as done. */
export function StudyAction({ item, place, completing, label, onPress, hooks }: Props) {
  const { global, colors } = useTheme();
  const { kind, vm, rules } = item;
  // Later props win: a key in hooks can replace label or onPress, but not the six props written
  // after it.
  return (
    <HookComponent
      Custom={slotsOf(kind).Action}
      Default={CompleteButton}
      {...{ global, colors, t, completing, label, onPress }}
      {...place.clicks}
      {...hooks}
      prevObject={place.prevObject}
      nextObject={place.nextObject}
      showComplete={rules.showComplete}
      completeDisabled={rules.completeDisabled}
      isCompleted={vm.completed === true}
      markIncomplete={place.mayUndo}
    />
  );
}
