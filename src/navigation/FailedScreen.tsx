import type { ComponentType } from 'react';

interface Props {
  onRetry(): void;
}

let Page: ComponentType<Props> | undefined;
export const setFailedScreen = (page: ComponentType<Props>) => {
  Page = page;
};

/** In place of a screen that can't be drawn: its code didn't come, or has a fault. */
export const FailedScreen = (props: Props) => (Page ? <Page {...props} /> : null);
