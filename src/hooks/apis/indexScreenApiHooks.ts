import type { ReactNode } from 'react';

import { field, hookApi, type Render, slot } from '../define';

type HeaderRight = Render<{ headerRight: ReactNode; headerAction: unknown }>;
/** Called with the screen's own height and the kind of list; then again with more, for the height itself. */
type HeaderHeight = (
  height: number | undefined,
  filterType: string,
  navigation?: object,
  route?: object,
  computedHeight?: number,
) => number | undefined;

/** The app's main lists, with the header that shrinks as they scroll. */
export const createIndexScreenApiHooks = () =>
  hookApi(
    {
      ScrollHeaderTitleComponent: slot(),
      AnimatedListHeaderTitleComponent: slot<'title subtitle global titleStyle'>(),
      HeaderActionsContainer: slot<'styles actions'>(),
      AfterHeaderComponent: slot(),
      /** Once set, also to null, it replaces what the screen has there. */
      renderHeaderRight: field<HeaderRight | ReactNode>(undefined),
      headerHeight: field<HeaderHeight>(() => undefined),
      listSearchHeaderHeight: field<number | null>(null),
    },
    { alwaysShowHeaderRight: field<true | undefined>(undefined) },
    api => ({
      enableAlwaysShowHeaderRight() {
        api.alwaysShowHeaderRight = true;
      },
    }),
  );
