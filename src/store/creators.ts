/** A creator's record: the type is set last, whatever the payload holds. */
export const make = <T extends string, P extends object>(type: T, payload: P) => ({ ...payload, type });

type Made<C> = {
  [N in keyof C]: C[N] extends (...args: never[]) => infer A ? A : never;
}[keyof C];

/** Declares what actions carry through what their creators, all those of a file, return. */
export type PayloadsOf<C> = { [A in Extract<Made<C>, { type: string }> as A['type']]: Omit<A, 'type'> };
