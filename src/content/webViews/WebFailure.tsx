import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { FailureNotice } from '@/ui/lists/ListFailure';
import { EmptyList } from '@/ui/loaders/EmptyList';
import { useReconnected } from '@/ui/sharedHooks/useReconnected';

const stillTrying = new Set<number | string>([-10, -1002, 0]); // the web view tries again by itself

interface Props {
  code: number | string;
  isSmall: boolean; // among other things on its screen
  reload(): void;
}

/** In place of a page that didn't come. With the connection it comes back by itself. */
export function WebFailure({ code, isSmall, reload }: Props) {
  const { global, colors } = useTheme();
  const online = useAppSelector(state => state.network.online);
  useReconnected(reload);
  const notice = () => {
    if (stillTrying.has(code)) return <ActivityIndicator color={colors.textIconColor} />;
    if (online || isSmall) return <FailureNotice isRow={isSmall} t={t} onRetry={reload} />;
    return <EmptyList global={global} online={false} emptyText={{}} />;
  };
  return (
    <View style={[StyleSheet.absoluteFill, styles.cover, { backgroundColor: colors.bodyFrontBg }]}>
      {notice()}
    </View>
  );
}

const styles = StyleSheet.create({ cover: { justifyContent: 'center' } });
