/** All that the phones' engine reads as a date: ISO, also with a blank before the time, and what a weekday begins. */
const iso = /^(?:[+-]\d\d)?\d{4}(?:-\d\d){0,2}([T ]\d\d:\d\d(?::\d\d(?:\.\d+)?)?(Z|[+-]\d\d:?\d\d)?)?$/;
const weekday = /^(?:Mon|Tue|Wed|Thu|Fri|Sat|Sun)/;

const sameCalendar = 10_227 * 86_400_000; // ms; after 28 years the days have the same weekdays again
const thisYear = Date.UTC(new Date().getUTCFullYear(), 0);

/** In ms behind UTC. Past years go by today's rules of the zone, while the system knows those of the day. */
function offsetAt(time: number): number {
  const rounds = Math.max(0, Math.ceil((thisYear - time) / sameCalendar));
  return new Date(time + rounds * sameCalendar).getTimezoneOffset() * 60_000;
}
const clockOf = (time: number) => new Date(time - offsetAt(time)); // its UTC fields are the local ones
const timeOf = (clock: number) => clock + offsetAt(clock + offsetAt(clock));

function parse(text: string): number {
  const [whole, time, zone] = iso.exec(text) ?? [];
  if (time && !zone) return timeOf(Date.parse(`${text}Z`));
  return whole || weekday.test(text) ? Date.parse(text) : NaN;
}

/** Makes an engine's `Date` read texts and tell local time as that of phones does. */
export function asOnPhones(Own: DateConstructor): DateConstructor {
  const { prototype } = Own;
  for (const part of ['FullYear', 'Month', 'Date', 'Day', 'Hours', 'Minutes'] as const) {
    prototype[`get${part}`] = function get(this: Date) {
      return clockOf(this.getTime())[`getUTC${part}`]();
    };
    if (part !== 'Day')
      prototype[`set${part}`] = function set(this: Date, ...values: [number]) {
        return this.setTime(timeOf(clockOf(this.getTime())[`setUTC${part}`](...values)));
      };
  }
  prototype.getTimezoneOffset = function getTimezoneOffset(this: Date) {
    return offsetAt(this.getTime()) / 60_000;
  };
  Own.parse = text => parse(String(text));
  const read = (given: unknown[]) => {
    if (given.length > 1) return [timeOf(Date.UTC(...(given as [number, number])))];
    return typeof given[0] === 'string' ? [parse(given[0])] : given;
  };
  const strict = new Proxy(Own, { construct: (_, given, kind) => Reflect.construct(Own, read(given), kind) });
  prototype.constructor = strict;
  return strict;
}
