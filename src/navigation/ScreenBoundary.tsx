import { Component, type ReactNode, useLayoutEffect } from 'react';

import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { dropDamagedRecords } from '@/store/damagedRecords';
import { useAppStore } from '@/store/hooks';
import { dropKeptContent } from '@/store/keptContent';

import { FailedScreen } from './FailedScreen';

let report: (error: unknown) => void = () => undefined;

/** Hears of the screens' faults; meant for the crash reporter. */
export const setScreenFaultListener = (listener: typeof report) => {
  report = listener;
};

interface FaultProps {
  isFirst: boolean;
  onRetry(): void;
}

function ScreenFault({ isFirst, onRetry }: FaultProps) {
  const store = useAppStore();
  const { getState, dispatch } = store;
  // One damaged record costs itself, and nobody sees it.
  const mend = useEffectEvent(() => {
    if (isFirst && dropDamagedRecords(store)) onRetry();
  });
  useLayoutEffect(() => mend(), []);
  const retry = () => {
    // What was kept of the site may be what the screen fails from. Without a connection there is nothing else.
    if (getState().network.online) dropKeptContent(dispatch);
    onRetry();
  };
  return <FailedScreen onRetry={retry} />;
}

/** A screen that fails while it draws takes no other with it. */
export class ScreenBoundary extends Component<
  { children: ReactNode },
  { hasFailed: boolean; isRetried: boolean }
> {
  static getDerivedStateFromError = () => ({ hasFailed: true });
  override state = { hasFailed: false, isRetried: false };
  override componentDidCatch(error: unknown) {
    report(error);
  }
  override render() {
    const { hasFailed, isRetried } = this.state;
    return hasFailed ? (
      <ScreenFault
        isFirst={!isRetried}
        onRetry={() => this.setState({ hasFailed: false, isRetried: true })}
      />
    ) : (
      this.props.children
    );
  }
}

interface LayerProps {
  children: ReactNode;
  onFault?(error: unknown): void; // in place of the notice; who hears of it also says when to try anew, by the key
}

/**
 * Around what lies above the screens: it goes when it fails, and the screens stay. Whatever is to be drawn there next
 * is tried anew.
 */
export class LayerBoundary extends Component<LayerProps, { hasFailed: boolean }> {
  static getDerivedStateFromError = () => ({ hasFailed: true });
  override state = { hasFailed: false };
  private isTold = false;
  override componentDidCatch(error: unknown) {
    if (this.isTold) return;
    this.isTold = true; // once, however often the same is drawn again
    report(error);
    if (this.props.onFault) this.props.onFault(error);
    else dialogs.toast(t('common:failDefaultMessage'));
  }
  override componentDidUpdate({ children }: LayerProps) {
    const isNew = children !== this.props.children && !this.props.onFault;
    if (!this.state.hasFailed) this.isTold = false;
    // oxlint-disable-next-line react/no-did-update-set-state -- what comes next is drawn in a try of its own
    else if (isNew) this.setState({ hasFailed: false });
  }
  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
