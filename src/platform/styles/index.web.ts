import { StyleSheet } from 'react-native';

import { playTextSize } from '../fonts/textSize';
import { layoutSide } from '../texts';
import './measure';

/**
 * The toolkit writes the rules of a style sheet when the module that holds it is first run, a tenth of the start. Here
 * each style is made when it is first drawn.
 */
const make = StyleSheet.create;

/** The toolkit's own style of all texts lets each begin at the side of its language; on phones the layout decides. */
const ofAllTexts = 'text$raw';

StyleSheet.create = function create<T extends object>(styles: T): T {
  const made = {} as T;
  for (const name of Object.keys(styles) as (keyof T & string)[])
    Object.defineProperty(made, name, {
      configurable: true,
      enumerable: true,
      get() {
        const style = name === ofAllTexts ? { ...styles[name], ...layoutSide } : styles[name];
        const value = make({ [name]: style } as never)[name as never];
        Object.defineProperty(made, name, { value, enumerable: true });
        return value;
      },
    });
  return made;
} as typeof StyleSheet.create;

playTextSize();
