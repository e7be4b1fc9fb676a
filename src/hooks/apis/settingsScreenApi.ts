import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { SettingsProps } from '@/features/settings/list/SettingsScreen';
import type { IconRecord } from '@/ui/icons/Icon';

import { filter, hookApi, slot } from '../define';

export interface SettingsEntry {
  key: string;
  icon?: IconRecord;
  webIcon?: string;
  action?: () => void;
  title: string;
  shouldRender: boolean;
  iconStyle?: StyleProp<ViewStyle>;
  iconColor?: string;
  style?: StyleProp<ViewStyle>;
  size?: number;
  arrowIcon?: ReactNode;
  rightSideContent?: ReactNode;
  hasNavArrow?: boolean;
}

/** The settings screen. */
export const createSettingsScreenApi = () =>
  hookApi({
    settingsListFilter:
      filter<(entries: readonly SettingsEntry[], props: SettingsProps) => readonly SettingsEntry[]>(),
    BeforeListComponent: slot(),
    AfterListComponent: slot(),
    LogoutComponent: slot<'_globalStyles t isLoggingOut logout'>(),
    // In the sandbox only.
    SandBoxResetComponent: slot<'t global textColor iconColor arrowTint listProps'>(),
    SandBoxReportComponent: slot<'t global'>(),
    AfterAboutTabListComponent: slot<'t itemProps listProps global colors'>(),
    SettingsTopComponent: slot(), // the app doesn't draw it
  });
