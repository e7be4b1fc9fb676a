import { type ReactNode, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';

interface Props {
  label: string; // spoken behind the row's number
  index: number;
  moveRow(from: number, to: number): void;
  isFixed?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

interface KeyPress {
  nativeEvent: { key: string };
  preventDefault(): void;
}

const steps = { moveUp: -1, moveDown: 1 } as const;
const stepNames = Object.keys(steps) as (keyof typeof steps)[];
const keys: Readonly<Record<string, number>> = { ArrowUp: -1, ArrowDown: 1 };

/** A row of a sortable list for members who can't drag: it moves by the up and down keys and by a reader's actions. */
export function MovableRow({ label, index, moveRow, isFixed = false, style, children }: Props) {
  const row = useRef<View>(null);
  const pressKey = (event: KeyPress) => {
    const step = keys[event.nativeEvent.key];
    if (step === undefined) return;
    event.preventDefault(); // the page would scroll
    moveRow(index, index + step);
    // Browsers take the focus from what changes its place.
    requestAnimationFrame(() => row.current?.focus());
  };
  return (
    <View
      ref={row}
      accessible
      role="group"
      accessibilityLabel={`${index + 1}. ${label}`}
      {...(!isFixed && {
        tabIndex: 0,
        accessibilityActions: stepNames.map(name => ({ name, label: t(`common:${name}`) })),
        onAccessibilityAction: ({ nativeEvent }) =>
          moveRow(index, index + steps[nativeEvent.actionName as keyof typeof steps]),
        onKeyDown: pressKey,
      })}
      style={style}
    >
      {children}
    </View>
  );
}
