/*
 * Chooses between the children, an offline view, a failure notice and a placeholder, in that
 * order, so content that is here wins over a failure or a lost connection. The caller owns the
 * flags; the one thing kept here is whether a load has ever begun, which tells a request not yet
 * sent from one that ended with nothing. Being offline hides the failure notice, and the same
 * missing state lets a regained connection retry by itself.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { FailureNotice } from '@/ui/lists/ListFailure';
import { ContentPlaceholder, longestWait } from '@/ui/loaders/ContentPlaceholder';
import { EmptyList } from '@/ui/loaders/EmptyList';
import { useReconnected } from '@/ui/sharedHooks/useReconnected';

interface Props {
  isHere: boolean;
  loading: boolean;
  hasFailed: boolean;
  onRetry(): void;
  children?: ReactNode;
}

/** What a screen shows until its content has come for the first time. */
export function FirstLoad({ isHere, loading, hasFailed, onRetry, children }: Props) {
  const { global, colors } = useTheme();
  const online = useAppSelector(state => state.network.online);
  const [hasBegun, setBegun] = useState(loading);
  // Set while rendering, so React renders again before drawing; the check on hasBegun keeps that
  // from looping. It never goes back to false.
  if (loading && !hasBegun) setBegun(true);
  // A request that is over and has brought nothing has failed too, whatever became of its error.
  const isMissing = !isHere && (hasFailed || hasBegun) && !loading;
  useReconnected(() => {
    if (isMissing) onRetry();
  });
  if (isHere) return children;
  if (!online) return <EmptyList global={global} emptyText={{}} online={false} />;
  if (isMissing) return <FailureNotice t={t} onRetry={onRetry} />;
  return (
    <View style={styles.waiting}>
      <ContentPlaceholder global={global} base={colors.headingsColor} resolveDelay={longestWait} />
    </View>
  );
}

const styles = StyleSheet.create({ waiting: { flex: 1, margin: GUTTER } });
