import { View, type ViewProps } from 'react-native';

import { Blur } from '@/platform/controls';
import { device } from '@/platform/device';

/** Only iOS blurs what lies behind. */
export const AppBlurView = (props: ViewProps) =>
  device.os === 'ios' ? (
    <Blur kind="light" amount={10} fallbackColor="#fcfcfc" style={props.style}>
      {props.children}
    </Blur>
  ) : (
    <View {...props} />
  );
