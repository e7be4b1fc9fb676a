/*
 * Draws a bar filled to a percentage of its width, unless the hooks registry offers a component of
 * its own, which then gets the same props.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';

interface Props {
  progress: number; // per cent
  width: number | `${number}%`;
  height: number;
  color: string;
  unfilledColor: string;
  style?: StyleProp<ViewStyle>;
}

/**
 * The fill is a percentage of the outer view: a `progress` of 40 in a bar 200 wide covers 80
 * points.
 */
const Bar = ({ progress, width, height, color, unfilledColor, style }: Props) => (
  <View
    role="progressbar"
    aria-valuenow={progress}
    style={[{ width, height, backgroundColor: unfilledColor }, style]}
  >
    <View style={{ width: `${progress}%`, height, backgroundColor: color }} />
  </View>
);

export const Progress = (props: Props) => (
  <HookComponent Custom={getHookApiByName('screenHooksApi')?.ProgressBarComponent} Default={Bar} {...props} />
);
