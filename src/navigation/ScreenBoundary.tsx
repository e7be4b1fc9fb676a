import { Component, type ReactNode } from 'react';

import { FailedScreen } from './FailedScreen';

let report: (error: unknown) => void = () => undefined;

/** Hears of the screens' faults; meant for the crash reporter. */
export const setScreenFaultListener = (listener: typeof report) => {
  report = listener;
};

/** A screen that fails while it draws takes no other with it. */
export class ScreenBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  static getDerivedStateFromError = () => ({ hasFailed: true });
  override state = { hasFailed: false };
  override componentDidCatch(error: unknown) {
    report(error);
  }
  override render() {
    return this.state.hasFailed ? (
      <FailedScreen onRetry={() => this.setState({ hasFailed: false })} />
    ) : (
      this.props.children
    );
  }
}
