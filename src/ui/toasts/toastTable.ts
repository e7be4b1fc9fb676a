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
const rows = new Map<SliceKey, { row: Row; input?: unknown; entries: readonly ToastEntry[] }>();
let last: { isOnline: boolean; entries: readonly ToastEntry[] } | undefined;

/**
 * How members learn what became of a request, wherever they are by then: its slice keeps the refusal, and the
 * feature that owns the slice names it here, in its `toasts.ts`. Lists don't: they show what they couldn't load.
 */
export function registerToasts(bySlice: ToastRows) {
  for (const [slice, row] of Object.entries(bySlice))
    rows.set(slice as SliceKey, { row: row as Row, entries: [] });
  last = undefined;
}

/** The very same list while none of its slices has changed. It is asked for after each action. */
export function toastsStateSelector(state: RootState): readonly ToastEntry[] {
  const isOnline = state.network.online;
  let isSame = last?.isOnline === isOnline;
  for (const [slice, told] of rows) {
    const input = state[slice];
    if (last?.isOnline === isOnline && input === told.input) continue;
    isSame = false;
    told.input = input;
    // A customer's code may have left out the slice, or changed its form.
    told.entries = runOrDefault(() => input && told.row(input, isOnline), []).map((entry, at) => ({
      ...entry,
      place: `${slice}.${at}`,
    }));
  }
  if (!last || !isSame) last = { isOnline, entries: [...rows.values()].flatMap(({ entries }) => entries) };
  return last.entries;
}
