import { decodeHtmlEntities, withoutPiles } from '@/common/entities';
import { withoutMarks } from '@/common/marks';
import { isObject } from '@/common/records';
import { tellDeveloper } from '@/platform/console';

import * as first from './shapes';

/** The letters that scripts/recordShapes.cjs writes for what may stand in a field beside records, lists and maps. */
const scalars = {
  t: 'text',
  p: 'isPlain', // a text without HTML
  h: 'isTitle', // a text
  u: 'isUtc', // a text: a moment
  n: 'number',
  s: 'textOrNumber',
  f: 'flag', // whatever is tested for truth
  z: 'nothing',
  e: 'emptyList',
} as const;
type Letter = keyof typeof scalars;

/** What may stand in a field. */
interface Kind extends Partial<Record<(typeof scalars)[Letter], boolean>> {
  isAny: boolean;
  record?: string; // by the name of its shape
  list?: Kind;
  map?: Kind;
}

interface Field {
  name: string;
  kind: Kind;
  isSure: boolean; // always there
}

const kinds = new Map<string, Kind>();
const isScalars = (form: string) => form.split('').every(letter => letter in scalars);

function kindOf(text: string): Kind {
  const known = kinds.get(text);
  if (known) return known;
  const kind: Kind = { isAny: text === '*' };
  kinds.set(text, kind);
  // Forms stand between slashes; those of a list's or a map's entries in brackets.
  for (const form of text.match(/(?:\([^)]*\)|[^/(])+/g) ?? []) {
    const entries = form.slice(0, -2).replace(/^\((.*)\)$/, '$1');
    if (form.endsWith('[]')) kind.list = kindOf(entries);
    else if (form.endsWith('{}')) kind.map = kindOf(entries);
    else if (isScalars(form)) for (const letter of form) kind[scalars[letter as Letter]] = true;
    else kind.record = form;
  }
  return kind;
}

const entriesOf = (table: string) =>
  new Map(
    table
      .trim()
      .split('\n')
      .map(line => {
        const end = line.indexOf(':');
        return [line.slice(0, end), line.slice(end + 2)] as const;
      }),
  );

let tables: { shapes: Map<string, string>; answers: Map<string, string> } | undefined;
const tablesOf = () => (tables ??= { shapes: entriesOf(first.shapes), answers: entriesOf(first.answers) });

let loading: Promise<void> | undefined;
let isComplete = false;

async function addLaterTypes() {
  const later = await import('./shapesLater');
  const { shapes, answers } = tablesOf();
  for (const [name, shape] of entriesOf(later.shapes)) shapes.set(name, shape);
  for (const [endpoint, type] of entriesOf(later.answers)) answers.set(endpoint, type);
  isComplete = true;
}

/** What answers are made of that the start doesn't ask for. */
export const loadLaterTypes = () => {
  loading ??= addLaterTypes().catch((error: unknown) => {
    loading = undefined; // offline at that moment: who asks next tries again
    throw error;
  });
  return loading;
};

/** Whether an answer of the endpoint could be read now. */
export const isReadable = (endpoint: string) => isComplete || tablesOf().answers.has(endpoint);

const fields = new Map<string, readonly Field[]>();

function readShape(shape: string): readonly Field[] {
  const groups = (tablesOf().shapes.get(shape) ?? '').split('; ').filter(Boolean);
  return groups.flatMap(group => {
    const [text = '', ...names] = group.split(' ');
    const kind = kindOf(text.replace('!', ''));
    return names.map(name => ({ name, kind, isSure: text.endsWith('!') }));
  });
}

/** Of a record that may have one of several shapes, what none of them contradicts. */
function readShapes(names: readonly string[]): readonly Field[] {
  const all = names.map(fieldsOf);
  const isShared = ({ name, kind }: Field) =>
    all.every(shape => shape.every(other => other.name !== name || other.kind === kind));
  return all.flat().flatMap(field => (isShared(field) ? [{ ...field, isSure: false }] : []));
}

function fieldsOf(shape: string): readonly Field[] {
  let known = fields.get(shape);
  if (!known) {
    known = shape.includes('&') ? readShapes(shape.split('&')) : readShape(shape);
    fields.set(shape, known);
  }
  return known;
}

const surrogate = /[\ud800-\udfff]/;
const surrogates = /[\ud800-\udbff][\udc00-\udfff]|[\ud800-\udfff]/g;
/** Half an emoji, as a site leaves it at the end of a cut text, makes every address that it gets into fail. */
const wellFormed = (text: string) =>
  withoutPiles(
    surrogate.test(text) ? text.replace(surrogates, found => (found.length === 2 ? found : '\ufffd')) : text,
  );

/** Signs that would turn around the words after a name, too. */
const turns = /[\u202a-\u202e\u2066-\u2069]/g;
const unturned = (text: string) => wellFormed(text).replace(turns, '');

/** Names that every record has from the start, such as "constructor": under them nothing can be kept. */
const isTaken = (key: string) => key in Object.prototype;
const isId = (id: unknown) => (typeof id === 'string' ? id !== '' && !isTaken(id) : typeof id === 'number');

/** Some plugins send the text itself. */
const isRendered = (record: string | undefined): record is string =>
  record === 'RenderedText' || record === 'RenderedTitle';

function readScalar(value: string | number | boolean, kind: Kind): unknown {
  const { record } = kind;
  // Where a flag may give way to a record, a text is neither.
  if (kind.flag && !(record && typeof value === 'string')) return value;
  if (typeof value === 'string') {
    if (kind.isPlain) return unturned(value.includes('&') ? decodeHtmlEntities(value) : value);
    if (kind.isTitle) return unturned(withoutMarks(value));
    if (kind.text || kind.textOrNumber) return wellFormed(value);
    if (kind.number) return value.trim() === '' || Number.isNaN(Number(value)) ? undefined : Number(value);
    return isRendered(record) ? readFields({ rendered: value }, record) : undefined;
  }
  if (typeof value === 'boolean') return undefined;
  if (kind.number || kind.textOrNumber) return value;
  if (kind.text) return String(value);
  return isRendered(record) ? { rendered: String(value) } : undefined;
}

/** Without what can't be read; the same list when that is nothing. */
function readList(list: unknown[], kind: Kind): unknown[] {
  let isWhole = true;
  for (let at = 0; at < list.length; at += 1) {
    const value = readValue(list[at], kind);
    if (value === undefined) isWhole = false;
    if (value !== list[at]) list[at] = value;
  }
  return isWhole ? list : list.filter(value => value !== undefined);
}

function readMap(map: Record<string, unknown>, kind: Kind) {
  for (const key of Object.keys(map)) {
    const value = isTaken(key) ? undefined : readValue(map[key], kind);
    if (value === undefined) delete map[key];
    else if (value !== map[key]) map[key] = value;
  }
  return map;
}

/** What stands for a field that is always there, where it can't be read. */
function emptyOf({ text, nothing, list, map, record }: Kind): unknown {
  if (list) return [];
  if (record && !text) return readFields({}, record) ?? {};
  if (map && !text) return {};
  return text ? '' : nothing ? null : 0;
}

/** WordPress puts one in the place of what it can't embed. */
const isError = ({ code, message }: Record<string, unknown>) =>
  typeof code === 'string' && typeof message === 'string';

const told = new Set<string>();

/**
 * What a type doesn't foresee is seldom the site's fault: whoever develops hears of it, once for each field. What the
 * field holds may be secret.
 */
function tellLeftOut(shape: string, name: string, value: unknown) {
  const isNothing = !value || (typeof value === 'object' && Object.keys(value).length === 0); // as PHP writes it
  const place = `${shape}.${name}`;
  if (isNothing || told.has(place)) return;
  told.add(place);
  tellDeveloper(`${place} is left out: its type allows no ${Array.isArray(value) ? 'list' : typeof value}.`);
}

/**
 * Without `isWhole` the record is an answer by itself, which may tell only what has changed: what it leaves out stays
 * out. Its id it must name, though, and an error isn't one.
 */
function readFields(record: Record<string, unknown>, shape: string, isWhole = true) {
  for (const { name, kind, isSure } of fieldsOf(shape)) {
    const value = (kind.isUtc && record[`${name}_gmt`]) || record[name];
    const isKey = isSure && name === 'id';
    if (value === undefined && !isKey && !(isSure && isWhole)) continue;
    const read = value === undefined ? undefined : readValue(value, kind);
    if (isKey && !isId(read)) return isWhole && isError(record) ? record : undefined;
    if (read === undefined) {
      tellLeftOut(shape, name, value);
      if (isSure) record[name] = emptyOf(kind);
      else delete record[name];
    } else if (read !== record[name]) record[name] = read;
  }
  return record;
}

function readValue(value: unknown, kind: Kind): unknown {
  if (kind.isAny) return value;
  if (value === null || value === undefined) return value === null && kind.nothing ? null : undefined;
  if (typeof value !== 'object') return readScalar(value as string | number | boolean, kind);
  const { list, map, record } = kind;
  if (Array.isArray(value)) {
    if (list) return readList(value, list);
    if (map) return readList(value, map); // PHP's form of a map whose keys count up from 0
    return value.length === 0 && kind.emptyList ? value : undefined;
  }
  // PHP's form of a list from which something was taken out.
  const keys = list ? Object.keys(value) : [];
  if (list && keys.length > 0 && keys.every(key => /^\d+$/.test(key)))
    return readList(Object.values(value), list);
  if (record) return readFields(value as Record<string, unknown>, record);
  return map && readMap(value as Record<string, unknown>, map);
}

/**
 * Makes a record what its type says, in place: texts are texts, lists are lists. What can't be read is left out by
 * itself, so that one broken post never empties a list. Fields that no type knows stay: other code may read them.
 * Nothing for what isn't a record of the kind at all.
 */
function readAs<T>(type: string, value: unknown): T | undefined {
  const kind = kindOf(type);
  // PHP writes an empty record as a list, and many plugins wrap the one that they have made or changed in one.
  const isWrapped = kind.record && !kind.list && !kind.map && Array.isArray(value) && value.length < 2;
  const whole: unknown = isWrapped ? (value[0] ?? {}) : value;
  const isRecord = kind.record !== undefined && isObject(whole);
  return (isRecord ? readFields(whole, kind.record ?? '', false) : readValue(whole, kind)) as T | undefined;
}

const isScalarOfKind = (value: string | number | boolean, kind: Kind): boolean =>
  Boolean(
    kind.flag ||
    (typeof value === 'string' && (kind.text || kind.textOrNumber)) ||
    (typeof value === 'number' && (kind.number || kind.textOrNumber)),
  );

function isOfKind(value: unknown, kind: Kind): boolean {
  const { list, map, record } = kind;
  if (kind.isAny) return true;
  if (value === null) return kind.nothing === true;
  if (typeof value !== 'object') return isScalarOfKind(value as string | number | boolean, kind);
  if (Array.isArray(value)) {
    const entries = list ?? map;
    const isEntry = (entry: unknown) =>
      entries !== undefined && ((entries.record && isId(entry)) || isOfKind(entry, entries));
    return value.every(isEntry); // the app keeps the records of some lists apart, by their ids
  }
  if (record) return isOfShape(value as Record<string, unknown>, record);
  return map !== undefined && Object.values(value).every(entry => isOfKind(entry, map));
}

const isOfShape = (value: Record<string, unknown>, shape: string, isWhole = true): boolean =>
  (isWhole && isError(value)) ||
  fieldsOf(shape).every(({ name, kind, isSure }) =>
    value[name] === undefined ? !(isSure && isWhole) : isOfKind(value[name], kind),
  );

/**
 * Whether a record that the phone has kept is still what its type says: it may be damaged, or of an earlier version. To
 * read it once more would change texts that look like marks.
 */
export const isRecordOf = (shape: string, value: unknown): boolean =>
  isObject(value) && isOfShape(value, shape, false);

/** Of all that is always there nothing is: it's another record, or an empty one. */
function isStranger(record: unknown, { record: shape }: Kind) {
  if (!shape || !isObject(record)) return false;
  const sure = fieldsOf(shape).filter(({ isSure }) => isSure);
  return sure.length > 0 && sure.every(({ name }) => record[name] === undefined);
}

/**
 * The same for what an endpoint answers; an answer of no known type stays as it came. What was asked for to be read
 * (`isAskedFor`) must be recognisable.
 */
export function readAnswer(endpoint: string, value: unknown, isAskedFor = true): unknown {
  const type = tablesOf().answers.get(endpoint);
  if (type === undefined) return value;
  const record = readAs(type, value);
  return isAskedFor && isStranger(record, kindOf(type)) ? undefined : record;
}

function onlyKnown(value: unknown, { list, record }: Kind): unknown {
  if (Array.isArray(value)) return list ? value.map(each => onlyKnown(each, list)) : value;
  if (!record || !isObject(value)) return value;
  const known = fieldsOf(record).filter(({ name }) => value[name] !== undefined);
  return Object.fromEntries(known.map(({ name, kind }) => [name, onlyKnown(value[name], kind)]));
}

/** The same for what other members' phones say: fields that no type knows are left out. */
export const readExactly = <T>(type: string, value: unknown): T | undefined =>
  onlyKnown(readAs(type, value), kindOf(type)) as T | undefined;
