import { type Scope, taken } from '../engine';
import type { Inside, Native } from '../inside';
import { propsOf, type View } from '../view';
import type { Views } from '../views';
import type { Ask } from './dialogs';

interface Options {
  value: number;
  minimumDate?: number;
  maximumDate?: number;
  dialogButtons?: Record<'positive' | 'negative', { label?: string }>;
}
interface Answer {
  action: string;
  timestamp?: number;
  utcOffset?: number;
}

const sameMinute = (one: number, other: number) => Math.floor(one / 60_000) === Math.floor(other / 60_000);

const dayOf = (moment: number) => new Date(moment).setHours(0, 0, 0, 0);

/** A picker of days leaves the time of day as it was given. */
const onDay = (day: Date, given: number) =>
  new Date(given).setFullYear(day.getFullYear(), day.getMonth(), day.getDate());

/** Date and time pickers: Android's are dialogs, Apple's stand in the page. */
export function dates(inside: Inside, views: () => Views, ask: Ask) {
  let open: { options: Options; chosen: number; isOfDays: boolean; close(): void } | undefined;

  const makeModule = (kind: 'date' | 'time'): Native => ({
    open: (given: Scope) => {
      const options = taken<Options>(given);
      return new Promise<Answer>(resolve => {
        if (open) {
          open.chosen = options.value; // the dialog that is there takes it over, and nobody answers the second call
          return;
        }
        const { positive, negative } = options.dialogButtons ?? {};
        const answer = (found: Answer) => () => {
          open = undefined;
          resolve(found);
        };
        const close = ask('', '', [
          [negative?.label ?? 'Cancel', answer({ action: 'dismissedAction' })],
          [
            positive?.label ?? 'OK',
            () => answer({ action: `${kind}SetAction`, timestamp: open?.chosen, utcOffset: 0 })(),
          ],
        ]);
        open = { options, chosen: options.value, isOfDays: kind === 'date', close };
      });
    },
    dismiss: async () => {
      open?.close();
      open = undefined;
      return true;
    },
  });

  const isPicker = ({ name }: View) => name === 'RNDateTimePicker';

  /** Only what lies within the bounds can be chosen. */
  function check(moment: number, isOfDays: boolean, first = -Infinity, last = Infinity) {
    const isOutside = isOfDays
      ? dayOf(moment) < dayOf(first) || dayOf(moment) > dayOf(last)
      : moment < first - 60_000 || moment > last;
    if (isOutside) throw new Error(`${new Date(moment).toString()} can't be chosen`);
  }

  return {
    modules: { RNCDatePicker: makeModule('date'), RNCTimePicker: makeModule('time') },
    expo: {} as Record<string, Native>,
    /** Where the picker stands, by the system's knowledge of the zone. */
    shown(): Date | undefined {
      const view = views().all().findLast(isPicker);
      const moment = open?.chosen ?? (view && Number(propsOf(view).date));
      return moment === undefined ? undefined : new Date(moment);
    },
    /** The member turns the picker that is open; false when there is none. Android's waits for its button then. */
    turn(moment: Date): boolean {
      if (open) {
        const { isOfDays, options } = open;
        // Android's clock knows no earliest time.
        if (isOfDays) check(moment.getTime(), isOfDays, options.minimumDate, options.maximumDate);
        open.chosen = isOfDays ? onDay(moment, options.value) : moment.getTime();
        return true;
      }
      const view = views().all().findLast(isPicker);
      if (!view) return false;
      const props = propsOf(view) as Partial<Record<string, number>>;
      const { date = 0, minimumDate = -Infinity, maximumDate = Infinity, displayIOS, mode } = props;
      const isOfDays = String(mode) === 'date';
      check(moment.getTime(), isOfDays, minimumDate, maximumDate);
      const wanted = isOfDays
        ? Math.min(Math.max(onDay(moment, date), minimumDate), maximumDate)
        : moment.getTime();
      // It tells of changes only, and what opened over the page tells when it closes.
      if (!sameMinute(wanted, date)) views().tell(view, 'topChange', { timestamp: wanted });
      if (String(displayIOS) !== 'spinner')
        inside.later(() => {
          const left = views().find(view.tag);
          if (left) views().tell(left, 'topPickerDismiss', {});
        }, 30);
      return true;
    },
  };
}
