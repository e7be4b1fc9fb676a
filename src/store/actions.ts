/**
 * What each action carries beside its type. Features add theirs:
 *
 *     declare module '@/store/actions' {
 *       interface ActionPayloads { ACTIVITY_PIN_SUCCESS: { activityId: number; pinned: boolean } }
 *     }
 */
// oxlint-disable-next-line typescript/no-empty-interface -- filled by declaration merging
export interface ActionPayloads {}

export type ActionOf<T extends keyof ActionPayloads> = { readonly type: T } & Readonly<ActionPayloads[T]>;

/** An action seen by code that serves all features: any field may be there, none is certain. */
export type AnyAction = { readonly type: string; readonly [field: string]: unknown };

type Made<T extends string, P extends object> = { type: T } & Omit<P, 'type'>;

export function makeAction<T extends keyof ActionPayloads>(
  type: T,
  ...payload: Record<never, never> extends ActionPayloads[T] ? [ActionPayloads[T]?] : [ActionPayloads[T]]
): ActionOf<T>;
export function makeAction<T extends string, P extends object = Record<never, never>>(
  type: T extends keyof ActionPayloads ? never : T,
  payload?: P,
): Made<T, P>;
export function makeAction(type: string, payload?: object): AnyAction {
  return { ...payload, type };
}

/** True for an action of one of the types; the compiler then knows its fields. */
export function isAction<T extends keyof ActionPayloads>(
  action: unknown,
  ...types: readonly T[]
): action is ActionOf<T> {
  return types.includes((action as { type?: T } | null)?.type as T);
}
