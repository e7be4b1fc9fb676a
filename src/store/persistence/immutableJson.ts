import { isList, isMap, isSet, List, Map, Set } from 'immutable';

interface Kind {
  is(value: unknown): boolean;
  from(entries: Iterable<unknown>): unknown;
}

/** JSON text that brings immutable maps, lists and sets back as what they were. */
const kinds: Readonly<Record<string, Kind>> = {
  '@@map': { is: isMap, from: entries => Map(entries as Iterable<[unknown, unknown]>) },
  '@@list': { is: isList, from: List },
  '@@set': { is: isSet, from: Set },
};
const marks = Object.keys(kinds);

export const stringify = (value: unknown): string =>
  JSON.stringify(value, function replace(this: Record<string, unknown>, key: string, plain: unknown) {
    // `plain` has been through toJSON already: the kind is known only of the original.
    const original = this[key];
    const mark = marks.find(each => kinds[each]?.is(original));
    return mark ? { [mark]: [...(original as Iterable<unknown>)] } : plain;
  });

export const parse = (text: string): unknown =>
  JSON.parse(text, (_key, value: unknown) => {
    if (value === null || typeof value !== 'object') return value;
    const [mark = '', ...others] = Object.keys(value);
    const kind = others.length === 0 ? kinds[mark] : undefined;
    return kind ? kind.from((value as Record<string, Iterable<unknown>>)[mark] ?? []) : value;
  });
