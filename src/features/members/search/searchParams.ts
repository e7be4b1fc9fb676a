/*
 * Translates between the values of the search form and the name and value pairs of a request.
 * Going out, buildSearchParams flattens lists, ranges and days into bracketed names and leaves out
 * what isn't given; coming back, restoreValues splits the kept values into the names under which
 * the host form holds them. The same test of what is given also serves isSearch, which looks into
 * nested values.
 */
import type { Id } from '@/common/records';
import type { FormField } from '@/kits/forms/fields/formField';
import type { HostForm } from '@/kits/forms/fields/hostForm';
import { wordsOfDay } from '@/kits/forms/fields/writtenDays';
import type { SearchParams } from '@/kits/people/memberActions';

export type SearchValues = Readonly<Record<string, unknown>>;
type Pair = readonly [name: string, value: string];

/** An unticked box of its own counts as nothing asked; a typed "0" doesn't. */
const isGiven = (value: unknown) => value !== undefined && value !== null && value !== '' && value !== 0;

/** Whether anything is asked at all. */
export const isSearch = (value: unknown): boolean =>
  typeof value === 'object' && value !== null ? Object.values(value).some(isSearch) : isGiven(value);

const textOf = (value: unknown) => String(value);

/**
 * Under the name born[min], the day '17 April 1989' becomes three pairs, for day, month and year.
 * Where wordsOfDay gives null or undefined, no pair comes out.
 */
const dateParts = (name: string, value: unknown): Pair[] =>
  Object.entries(wordsOfDay(value) ?? {}).map(([part, text]) => [`${name}[${part}]`, text]);

/** What the site's search reads of the form, in the form's order. */
export function buildSearchParams(
  values: SearchValues,
  fields: readonly FormField[],
  formId: Id | undefined,
): SearchParams {
  const dateId = fields.find(({ type }) => type === 'datebox')?.id;
  const pairsOf = ([id, value]: [string, unknown]): Pair[] => {
    const name = `bp_ps_search[${id}]`;
    // Lists go first, as typeof calls them objects too. All choices share one name: ['a',
    // undefined, 'c'] gives two pairs ending in [], for 'a' and for 'c'.
    if (Array.isArray(value)) return value.filter(isGiven).map(each => [`${name}[]`, textOf(each)]);
    if (value === null || typeof value !== 'object')
      return isGiven(value) && id !== dateId ? [[name, textOf(value)]] : [];
    return Object.entries(value as SearchValues)
      .filter(([, part]) => isGiven(part))
      .flatMap(([key, part]) =>
        id === dateId ? dateParts(`${name}[${key}]`, part) : [[`${name}[${key}]`, textOf(part)]],
      );
  };
  return [
    ...Object.entries(values).flatMap(pairsOf),
    ...(formId === undefined ? [] : [['bp_ps_search[bp_profile_search]', String(formId)] as const]),
  ];
}

/** Gives the form back what was asked last. */
export function restoreValues(form: HostForm, values: SearchValues, fields: readonly FormField[]): void {
  const names = Object.entries(values).flatMap(([id, value]): [string, unknown][] => {
    // A multiselectbox keeps its array as one value. Others are split, so { min: '3' } under years
    // becomes years[min], and an array under likes becomes likes[0], likes[1] and so on.
    const isWhole = fields.find(field => field.id === id)?.type === 'multiselectbox';
    if (isWhole || value === null || typeof value !== 'object') return [[id, value]];
    return Object.entries(value).map(([key, part]) => [`${id}[${key}]`, part]);
  });
  form.setInitial(names);
}
