/*
 * Lays a title, a back button and an optional control on the right into the shared header, with
 * colours and styles from the theme. It keeps no state, so each page decides through its props
 * what is shown.
 */
import type { ReactNode } from 'react';

import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';
import { backButton } from '@/ui/buttons/backButton';
import { BarTitle } from '@/ui/header/BarTitle';
import { Header } from '@/ui/header/Header';

interface Props {
  navigation: ScreenNavigation;
  title?: string;
  /**
   * Left out, it counts as false, so a page gets the back button unless it asks not to.
   */
  hideBackButton?: boolean;
  right?: ReactNode;
}

/** The top of the pages that lead to a group's message. */
export function GroupPageHeader({ navigation, title, hideBackButton, right }: Props) {
  const { global, colors } = useTheme();
  return (
    <Header
      global={global}
      style={[global.header, global.headerBorder]}
      headerLeft={hideBackButton ? null : backButton({ navigation, headerColor: colors.headerIconColor })}
      headerTitle={<BarTitle style={global.headerTitle}>{title}</BarTitle>}
      headerRight={right}
    />
  );
}
