import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/state';

const areActionsDisabled = ({ settings }: RootState) => {
  const rule = settings.settings.access_controls?.app;
  return rule?.can_access === false && rule.restrict_action === 'app_page';
};

/** Who may see nothing but one page finds no screen of the app behind its lists. Links lead to pages of the site. */
export function AccessActionsWrapper({ children }: { children: ReactNode }) {
  return useAppSelector(areActionsDisabled) ? <View style={styles.untouchable}>{children}</View> : children;
}

const styles = StyleSheet.create({ untouchable: { pointerEvents: 'none' } });
