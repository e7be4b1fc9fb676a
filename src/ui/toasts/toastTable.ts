import { runOrDefault } from '@/common/records';
import type { toasts } from '@/config/languages/translations/en/toasts';
import type { RootState, SliceKey } from '@/store/state';

/** What became of one kind of request: keys of the toasts' texts, or the site's own words. */
export interface ToastEntry {
  errorMessage?: unknown;
  successMessage?: unknown;
  warningMessage?: unknown;
  args?: Record<string, string>;
  showDefaultMessage?: boolean; // false: shown as it stands
  isQuietOffline?: boolean; // of a screen that shows by itself that it couldn't load
  place?: string; // the same entry has the same place in every list
}

/** What each slice tells. A slice has as many entries at all times, so that each keeps its place. */
export type ToastRows = {
  readonly [K in SliceKey]?: (slice: NonNullable<RootState[K]>, isOnline: boolean) => readonly ToastEntry[];
};

/** The key of a text that the app has for it: members would read a missing one. */
export type ToastKey = keyof typeof toasts extends `toasts.${infer Key}` ? Key : never;

export const when = (condition: unknown, key: ToastKey) => (condition ? key : undefined);

/** A refusal in the site's words; the success, if members hear of one, by the key of its text. */
export const outcome = (errorMessage: unknown, successMessage?: unknown): ToastEntry => ({
  errorMessage,
  successMessage,
  showDefaultMessage: false,
});

/** For what a screen loads by itself. */
export const notLoaded = (errorMessage: unknown): ToastEntry => ({
  ...outcome(errorMessage),
  isQuietOffline: true,
});

type Row = (slice: unknown, isOnline: boolean) => readonly ToastEntry[];
const rows = new Map<SliceKey, Row>();
let last: { inputs: readonly unknown[]; entries: readonly ToastEntry[] } | undefined;

/**
 * How members learn what became of a request, wherever they are by then: its slice keeps the refusal, and the
 * feature that owns the slice names it here, in its `toasts.ts`. Lists don't: they show what they couldn't load.
 */
export function registerToasts(bySlice: ToastRows) {
  for (const [slice, row] of Object.entries(bySlice)) rows.set(slice as SliceKey, row as Row);
  last = undefined;
}

/** The very same list while none of its slices has changed. */
export function toastsStateSelector(state: RootState): readonly ToastEntry[] {
  const { online } = state.network;
  const inputs = [state.network, ...[...rows.keys()].map(slice => state[slice])];
  if (last?.inputs.every((input, index) => input === inputs[index])) return last.entries;
  const entries = [...rows].flatMap(([slice, row]) =>
    // A customer's code may have left out the slice, or changed its form.
    runOrDefault(() => state[slice] && row(state[slice], online), []).map((entry, at) => ({
      ...entry,
      place: `${slice}.${at}`,
    })),
  );
  last = { inputs, entries };
  return entries;
}
