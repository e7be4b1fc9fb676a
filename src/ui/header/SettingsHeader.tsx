/*
 * Fills the plain Header for a settings screen, with a back button, a title and whatever the
 * caller wants at the end.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { device } from '@/platform/device';
import { useTheme } from '@/store/useTheme';

import { backButton, type BackButtonOptions } from '../buttons/backButton';
import { BarTitle } from './BarTitle';
import { Header } from './Header';

interface Props {
  title: string;
  navigation: BackButtonOptions['navigation'];
  isMainScreen?: boolean;
  right?: ReactNode;
}

/** The row at the top of the settings' screens. */
export function SettingsHeader({ title, navigation, isMainScreen = false, right }: Props) {
  const { global, colors } = useTheme();
  // A first screen has nothing to go back to, so its left end stays empty. On Android an empty
  // view fills in for a missing right part; null counts as missing there, just like undefined.
  return (
    <Header
      global={global}
      headerBgColor={colors.headerBg}
      headerLeft={
        isMainScreen
          ? null
          : backButton({ navigation, headerColor: colors.headerIconColor, text: t('common:back') })
      }
      headerTitle={<BarTitle style={global.headerTitle}>{title}</BarTitle>}
      headerRight={right ?? (device.os === 'android' ? <View style={global.headerFakeRight} /> : null)}
    />
  );
}
