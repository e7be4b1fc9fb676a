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

/** Date and time pickers: Android's are dialogs, Apple's stand in the page. */
export function dates(inside: Inside, views: () => Views, ask: Ask) {
  let open: { options: Options; chosen: number; hasBounds: boolean; close(): void } | undefined;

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
        open = { options, chosen: options.value, hasBounds: kind === 'date', close };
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
  function check(moment: number, first?: number, last?: number) {
    if ((first !== undefined && moment < first - 60_000) || (last !== undefined && moment > last))
      throw new Error(`${new Date(moment).toString()} can't be chosen`);
  }

  return {
    modules: { RNCDatePicker: makeModule('date'), RNCTimePicker: makeModule('time') },
    expo: {} as Record<string, Native>,
    /** The member turns the picker that is open; false when there is none. Android's waits for its button then. */
    turn(moment: Date): boolean {
      const wanted = moment.getTime();
      if (open) {
        // Android's clock knows no earliest time.
        if (open.hasBounds) check(wanted, open.options.minimumDate, open.options.maximumDate);
        open.chosen = wanted;
        return true;
      }
      const view = views().all().findLast(isPicker);
      if (!view) return false;
      const { date, minimumDate, maximumDate, displayIOS } = propsOf(view) as Partial<Record<string, number>>;
      check(wanted, minimumDate, maximumDate);
      // It tells of changes only, and what opened over the page tells when it closes.
      if (!sameMinute(wanted, date ?? 0)) views().tell(view, 'topChange', { timestamp: wanted });
      if (String(displayIOS) !== 'spinner')
        inside.later(() => {
          const left = views().find(view.tag);
          if (left) views().tell(left, 'topPickerDismiss', {});
        }, 30);
      return true;
    },
  };
}
