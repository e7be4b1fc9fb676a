import { isList, isMap, isSet, List, Map, Set } from 'immutable';

/** JSON text that brings immutable maps, lists and sets back as what they were. */
const kinds = {
  '@@map': { is: isMap, toEntries: (value: Map<unknown, unknown>) => [...value.entries()], from: Map },
  '@@list': { is: isList, toEntries: (value: List<unknown>) => [...value], from: List },
  '@@set': { is: isSet, toEntries: (value: Set<unknown>) => [...value], from: Set },
} as const;

type Mark = keyof typeof kinds;
const marks = Object.keys(kinds) as Mark[];

export const stringify = (value: unknown): string =>
  JSON.stringify(value, function replace(this: Record<string, unknown>, key: string, plain: unknown) {
    // `plain` has been through toJSON already: the kind is known only of the original.
    const original = this[key];
    const mark = marks.find(each => kinds[each].is(original));
    return mark ? { [mark]: kinds[mark].toEntries(original as never) } : plain;
  });

export const parse = (text: string): unknown =>
  JSON.parse(text, (_key, value: unknown) => {
    if (value === null || typeof value !== 'object') return value;
    const [mark, ...others] = Object.keys(value);
    if (others.length > 0 || !marks.includes(mark as Mark)) return value;
    const entries = (value as Record<string, never>)[mark as Mark];
    return (kinds[mark as Mark].from as (entries: never) => unknown)(entries);
  });
