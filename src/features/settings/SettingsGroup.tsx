/*
 * Wraps its children in a `SettingsList` that is drawn as a plain `View` and takes its colours and
 * title style from the theme, so that screens using it share one look.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { SettingsList } from '@/ui/settingsList/SettingsList';

/** A card of rows, each a `SettingsList.Item`. */
export function SettingsGroup({ children }: { children: ReactNode }) {
  const { global, colors } = useTheme();
  return (
    <SettingsList
      ListComponent={View}
      borderColor={colors.borderColor}
      backgroundColor={colors.bodyFrontBg}
      listStyle={global.tabLinksContainer}
      defaultTitleStyle={global.settingsItemTitle}
      colors={colors}
    >
      {children}
    </SettingsList>
  );
}
