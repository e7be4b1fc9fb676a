/**
 * What phones and browsers both offer as haptics: a single soft tap.
 */
export interface Haptics {
  tap(kind: 'soft'): void;
}
