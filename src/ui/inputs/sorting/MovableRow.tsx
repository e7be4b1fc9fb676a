import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';

const steps = { moveUp: -1, moveDown: 1 } as const;
const stepNames = Object.keys(steps) as (keyof typeof steps)[];

interface Props {
  index: number;
  name?: string; // none: what stands in the row
  moveRow?(from: number, to: number): void; // without it the row stays where it is
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A row of a sortable list as one stop for screen readers, which can move it too. */
export const MovableRow = ({ index, name, moveRow, style, children }: Props) => (
  <View
    accessible
    accessibilityLabel={name === undefined ? undefined : `${index + 1}. ${name}`}
    accessibilityActions={moveRow && stepNames.map(step => ({ name: step, label: t(`common:${step}`) }))}
    onAccessibilityAction={({ nativeEvent }) =>
      moveRow?.(index, index + steps[nativeEvent.actionName as keyof typeof steps])
    }
    style={style}
  >
    {children}
  </View>
);
