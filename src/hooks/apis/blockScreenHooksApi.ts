import type { ReactNode } from 'react';
import type { Animated, StyleProp, ViewStyle } from 'react-native';

import { field, hookApi, type Render, step } from '../define';

/** Pages made of blocks, and their header. */
export const createBlockScreenHooksApi = () =>
  hookApi(
    {
      /** Of the logo that stands for the header's title. */
      iconStyle: field<StyleProp<ViewStyle>>({}),
      beforeBlockList: step<() => ReactNode>(),
      /** In place of the menu's actions. */
      renderHeaderRight: field<ReactNode>(null),
      renderHeaderLeft: step<Render<{ textMaxWidth: Animated.AnimatedInterpolation<number> }>>(),
      // The app doesn't read the others.
      headerRightRenderer: field<unknown>(null),
      headerStyle: field<StyleProp<ViewStyle>>({}),
      renderHeaderTitle: field<unknown>(null),
    },
    // Else they fade and move with the header.
    { alwaysShowHeaderRight: false, alwaysShowHeaderLeft: false },
    api => ({
      enableAlwaysShowHeaderRight() {
        api.alwaysShowHeaderRight = true;
      },
      enableAlwaysShowHeaderLeft() {
        api.alwaysShowHeaderLeft = true;
      },
    }),
  );
