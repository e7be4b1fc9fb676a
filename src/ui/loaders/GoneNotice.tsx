import { useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';

import { noteGoneShown } from '../toasts/tell';
import { EmptyList } from './EmptyList';

const icon = { fontIconName: 'eye-slash', weight: 400 };

/** In place of something that the site has no more, or not for this member. */
export function GoneNotice({ style }: { style?: StyleProp<ViewStyle> }) {
  const { global } = useTheme();
  useEffect(noteGoneShown, []);
  const title = t('empty:contentUnavailableTitle');
  const text = t('empty:contentUnavailableDesc');
  return <EmptyList global={global} emptyText={{ icon, title, text }} style={style} />;
}
