import type { StackNavigationOptions } from '@react-navigation/stack';

import type { ScreenProps } from '@/navigation/screenProps';

/**
 * For every stack. In a browser the kit lets a screen that fills the page grow with its content; lists then draw
 * all their rows, and nothing scrolls that floats above the tab bar.
 */
export const stackOptions = { headerShown: false, cardStyle: { flex: 1 } } satisfies StackNavigationOptions;

type OptionsOf = (props: object) => StackNavigationOptions;

/** A screen's own options: a record, or a function of its navigation and the screen props. */
export const optionsOf = (own: unknown, screenProps: ScreenProps): StackNavigationOptions | OptionsOf =>
  typeof own === 'function' ? props => (own as OptionsOf)({ ...props, screenProps }) : (own ?? {});
