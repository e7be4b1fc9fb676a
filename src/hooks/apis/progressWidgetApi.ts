import type { ReactNode } from 'react';

import { hookApi } from '../define';

/** The app doesn't read it. */
export const createProgressWidgetApi = () =>
  hookApi({}, { afterListRenderer: (): ReactNode => undefined }, api => ({
    setAfterContentRenderer(render: () => ReactNode) {
      api.afterListRenderer = render;
    },
  }));
