import { StyleSheet } from 'react-native';

/**
 * The toolkit writes the rules of a style sheet when the module that holds it is first run, a tenth of the start. Here
 * each style is made when it is first drawn.
 */
const make = StyleSheet.create;

StyleSheet.create = function create<T extends object>(styles: T): T {
  const made = {} as T;
  for (const name of Object.keys(styles) as (keyof T & string)[])
    Object.defineProperty(made, name, {
      configurable: true,
      enumerable: true,
      get() {
        const value = make({ [name]: styles[name] } as never)[name as never];
        Object.defineProperty(made, name, { value, enumerable: true });
        return value;
      },
    });
  return made;
} as typeof StyleSheet.create;
