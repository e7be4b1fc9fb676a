import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { Translate } from '@/common/text';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import type { AnyAction } from '@/store/actions';
import type { Thunk } from '@/store/epic';
import type { RootState } from '@/store/state';

import type { IconRecord } from '../icons/Icon';

/** One thing that a member can do with an item. */
export interface ActionButtonSpec<T = unknown> {
  label?: string; // translation key; a new label ends the row's spinner
  icon?: IconRecord;
  iconColor?: 'subscribedActive' | 'subscribedInactive'; // where a customer's code sets it
  sublabel?: string;
  secondaryLabel?(object: T, global: GlobalStyles, textColor: string | undefined, t: Translate): ReactNode; // until the first press
  highlight?: boolean;
  danger?: boolean;
  style?: StyleProp<ViewStyle>;
  isInactive?: boolean;
  onInactivePress?(): void;
  onPress?(): void; // in place of everything below
  doFunction?(object: T, text?: string): AnyAction | Thunk | void;
  useDispatch?: boolean; // false: the result is dropped
  isNavigation?: boolean;
  getError?(state: RootState): unknown;
  confirmMessage?: string;
  confirmationTitle?: string; // a question before a round button acts, for customers' code
  confirmationContent?: string;
  promptMessage?: string;
  promptDefaultValue?(object: T): string;
  onPressValidation?: { isValid?(object: T): boolean; errorTitle?: string; errorMessage?: string };
  hasSwitch?: boolean;
  switchState?: boolean;
  switchDisabled?: boolean;
  switchOnValueChange?(value: boolean): void;
  iconRight?: IconRecord;
  iconRightTintColor?: string;
  opensBottomSheet?: boolean;
  actionIcon?: IconRecord;
  actionLabel?: string;
}
