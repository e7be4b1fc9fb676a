/*
 * Draws progress as a ring or a check and hides it from screen readers. `Progress` hands its props
 * on to `HookComponent`, with `Mark` as the default and the component from the external code setup
 * as the custom one.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import type { ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { Icon } from '@/ui/icons/Icon';
import { ProgressRing } from '@/ui/ProgressRing';

interface Props {
  isCompleted?: boolean;
  progress?: number; // 0 to 100
  colors: Pick<ThemeColors, 'highlightColor' | 'bodyBg'>;
  size?: number;
  thickness?: number;
  unfilledColor?: string;
  progressColor?: string;
  checkIcon?: ReactNode;
}

function Mark(props: Props) {
  const { isCompleted, progress = 0, colors, size = 20, thickness = 1.5, checkIcon } = props;
  const color = props.progressColor ?? colors.highlightColor;
  // Completion goes before progress: a completed item at 40 shows the check, while 100 without
  // `isCompleted` stays a ring.
  if (isCompleted)
    return checkIcon ?? <Icon fontIconName="check" weight={200} size={size + 2} tintColor={color} />;
  // The ring takes a fraction, so 45 becomes 0.45.
  return (
    <ProgressRing
      size={size}
      thickness={thickness}
      progress={progress / 100}
      color={color}
      unfilledColor={props.unfilledColor ?? colors.bodyBg}
    />
  );
}

/** How much of a course or of one of its parts is done: a ring that fills, at the end a check. */
export const Progress = (props: Props) => (
  <View aria-hidden>
    <HookComponent
      Custom={getExternalCodeSetup().screenHooksApi.ProgressCircleComponent}
      Default={Mark}
      {...props}
    />
  </View>
);
