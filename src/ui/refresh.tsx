import { type ReactElement, useContext, useEffect, useState } from 'react';
import type { ScrollViewProps, StyleProp, ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { PullToRefresh } from '@/platform/refresh';
import { useTheme } from '@/store/useTheme';
import { RenewTimes } from '@/ui/renewTimes';

import { InsetScrollView } from './lists/InsetScrollView';

export interface RefreshProps {
  refreshing?: boolean;
  onRefresh?: (() => void) | null;
  tintColor?: string;
  refreshColor?: string;
  progressViewOffset?: number; // points below the top
}

interface ControlProps extends RefreshProps {
  enabled?: boolean;
  hideRefreshControlOnLiveEvents?: boolean; // shows the spinner for the member's own pulls only
  forceHideRefreshControlLoaderAfterMillis?: number;
  style?: StyleProp<ViewStyle>; // given by the scroll view, as is the child
  children?: ReactElement;
}

/** Whether the spinner shows: not for ever, and on a live list not for what nobody asked for. */
function useSpinner(props: ControlProps) {
  const { refreshing = false, forceHideRefreshControlLoaderAfterMillis: longest } = props;
  const [run, setRun] = useState({ refreshing, isPulled: false, isOver: false });
  if (run.refreshing !== refreshing)
    setRun({ refreshing, isPulled: refreshing && run.isPulled, isOver: false });
  useEffect(() => {
    if (!refreshing || !longest) return undefined;
    const timer = setTimeout(() => setRun(before => ({ ...before, isOver: true })), longest);
    return () => clearTimeout(timer);
  }, [refreshing, longest]);
  return {
    isSpinning: refreshing && !run.isOver && (run.isPulled || !props.hideRefreshControlOnLiveEvents),
    pull: () => setRun(before => ({ ...before, isPulled: true })),
  };
}

/** Pull-to-refresh for the `refreshControl` of a scroll view. */
export function RefreshControlRefreshFromProps(props: ControlProps) {
  const { colors } = useTheme();
  const { isSpinning, pull } = useSpinner(props);
  const renewTimes = useContext(RenewTimes);
  const { onRefresh, enabled, progressViewOffset, style, children } = props;
  return (
    <PullToRefresh
      label={t('common:refresh')}
      refreshing={isSpinning}
      onRefresh={() => {
        pull();
        renewTimes();
        onRefresh?.();
      }}
      enabled={enabled}
      tintColor={props.refreshColor ?? props.tintColor ?? colors.textIconColor}
      progressViewOffset={progressViewOffset}
      style={style}
    >
      {children}
    </PullToRefresh>
  );
}

type ScrollProps = ScrollViewProps & Omit<ControlProps, 'style' | 'children' | 'enabled'>;

/** A scroll view with pull-to-refresh, as lists draw their content in. */
export function makeScrollViewRefreshFromProps(props: ScrollProps): ReactElement<ScrollViewProps> {
  const {
    refreshing,
    onRefresh,
    tintColor,
    refreshColor,
    progressViewOffset,
    hideRefreshControlOnLiveEvents,
    forceHideRefreshControlLoaderAfterMillis,
    ...rest
  } = props;
  const control = onRefresh ? (
    <RefreshControlRefreshFromProps
      {...{
        refreshing,
        onRefresh,
        tintColor,
        refreshColor,
        progressViewOffset,
        hideRefreshControlOnLiveEvents,
        forceHideRefreshControlLoaderAfterMillis,
      }}
    />
  ) : undefined;
  return <InsetScrollView {...rest} refreshControl={control} />;
}
