/*
 * Reads Kotlin or Swift sources as plain text and gathers by regular expressions what each Expo
 * module defines: functions, classes, view functions, events and props. findSources picks the
 * files with a definition, readDefinition makes a named specification of each, and
 * readExpoSpecifications keeps the result per system in `known`, so later changes on disk go
 * unnoticed while the process runs. The parameter lists found this way are what refusedExpoCall
 * holds a call's arguments against.
 */
import fs from 'node:fs';
import path from 'node:path';

/** What Expo's kits offer, read from the definitions in their native sources. */
export interface Parameter {
  /**
   * As written in the source, without the question mark; empty for a parameter that names no type,
   * which is then checked only for being there.
   */
  type: string;
  isOptional: boolean;
}
export type Functions = Record<string, Parameter[] | undefined>; // without parameters: taken as they come
export interface ExpoSpecification {
  functions: Functions;
  classes: Record<string, Functions>;
  viewFunctions: Functions;
  events: string[]; // of its views too
  props: string[];
}

const root = path.join(__dirname, '..');
/**
 * The patterns carry no `g` flag: with it, `test` would remember its place from one source to the
 * next and miss definitions.
 */
const languages = {
  android: { folder: 'android/src', ending: '.kt', isDefinition: /\bModuleDefinition\b/ },
  ios: { folder: 'ios', ending: '.swift', isDefinition: /func definition\(\)/ },
};
export type System = keyof typeof languages;

function findSources(system: System): string[] {
  const { folder, ending, isDefinition } = languages[system];
  const packages = path.join(root, 'node_modules');
  const kits = [
    ...fs.readdirSync(packages).filter(name => name.startsWith('expo')),
    ...fs.readdirSync(path.join(packages, '@expo')).map(name => `@expo/${name}`),
  ].map(name => path.join(packages, name));
  return [...kits, path.join(root, 'modules/phone')].flatMap(kit => {
    const sources = path.join(kit, folder);
    if (!fs.existsSync(sources)) return [];
    // Names are paths below `sources`, so a folder such as `androidTest` drops all that lies in
    // it.
    return fs
      .readdirSync(sources, { recursive: true, encoding: 'utf8' })
      .filter(name => name.endsWith(ending) && !/[tT]est/.test(name))
      .map(name => fs.readFileSync(path.join(sources, name), 'utf8'))
      .filter(text => isDefinition.test(text));
  });
}

/** Where the block ends that the first brace after `start` opens. */
function endOfBlock(text: string, start: number): number {
  let depth = 0;
  for (let at = text.indexOf('{', start); at < text.length; at++) {
    if (text[at] === '{') depth += 1;
    // The place of the closing brace itself: a slice up to it leaves the brace out.
    if (text[at] === '}' && --depth === 0) return at;
  }
  return text.length;
}

/**
 * Splits at commas outside brackets only: `a: Map<String, Int>, b: Int?` gives two entries, not
 * three. Line breaks split as well, and the empty pieces that trailing commas leave fall away.
 */
const splitList = (list: string) => {
  let depth = 0;
  return Array.from(list)
    .map(sign => {
      if ('<[('.includes(sign)) depth += 1;
      if ('>])'.includes(sign)) depth -= 1;
      return sign === ',' && depth === 0 ? '\n' : sign;
    })
    .join('')
    .split('\n')
    .map(each => each.trim())
    .filter(Boolean);
};

/** Kotlin: `{ a: String, b: Int? ->`; Swift: `{ (a: String, b: Int?) -> Bool in`. */
function readParameters(text: string, isOfObject: boolean): Parameter[] | undefined {
  // Tried in turn: Swift's list in parentheses, Kotlin's list before an arrow, Swift's single bare
  // name before `in`. Each must open its brace on the line of the function's name, or a later
  // function's block would be read instead. When none fits, the list is empty.
  const [, list = ''] =
    /^[^{\n]*\{\s*(?:\[[^\]]*\]\s*)?\(([^{}=]*?)\)\s*(?:async\s*)?(?:throws\s*)?(?:->[^{}=\n]*)?\s+in\b/.exec(
      text,
    ) ??
    /^[^{\n]*\{\s*([\w\s:<>,?.*]*?)\s*->/.exec(text) ??
    /^[^{\n]*\{\s*(\w+)(?:\s*->[^{}=\n]*)?\s+in\b/.exec(text) ??
    [];
  // Not the same as an empty list, which refuses every argument.
  if (!/^[^\n]*\{/.test(text)) return undefined; // a function from elsewhere
  const all = splitList(list.replace(/\/\*.*?\*\//g, '')).map(each => {
    // `b: Int?` becomes type `Int`, optional; what stands before the first colon is dropped.
    const type = each.split(':').slice(1).join(':').trim();
    return { type: type.replace('?', ''), isOptional: type.endsWith('?') };
  });
  // In classes and views the first parameter is the object itself, and Expo hands in the promise;
  // a caller passes neither, so counting them would refuse good calls.
  return (isOfObject ? all.slice(1) : all).filter(({ type }) => type !== 'Promise');
}

const functionsIn = (text: string, isOfObject: boolean): Functions =>
  Object.fromEntries(
    Array.from(
      text.matchAll(/\b(?:Async)?Function(?:<[^(]*>)?\(\s*"(\w+)"/g),
      ({ 0: whole, 1: name, index }) => [name, readParameters(text.slice(index + whole.length), isOfObject)],
    ),
  );

function readDefinition(source: string): [string, ExpoSpecification] | undefined {
  // The name stands in quotes or in a constant, whose value is then looked up in the same source.
  const [, inPlace, constant = ''] = /^\s*Name\((?:"(\w+)"|(\w+))\)/m.exec(source) ?? [];
  const name = inPlace ?? new RegExp(`\\b${constant} = "(\\w+)"`).exec(source)?.[1];
  if (!name) return undefined;
  // Blocks of classes and views are cut out of `rest` one by one, so that the functions left in it
  // at the end belong to the module itself.
  let rest = source;
  const classes: Record<string, Functions> = {};
  const viewFunctions: Functions = {};
  for (;;) {
    const found = /\b(Class|View)(?:<(\w+)>)?\((?:"(\w+)"|(\w+))?/.exec(rest);
    if (!found) break;
    const { 0: whole, 1: kind, 2: type, 3: given, 4: own, index } = found;
    const end = endOfBlock(rest, index);
    const block = rest.slice(index + whole.length, end);
    // Named by the quoted name if there is one, else by the word in the parentheses, else by the
    // type in angle brackets.
    if (kind === 'Class') classes[given ?? own ?? type ?? ''] = functionsIn(block, true);
    else Object.assign(viewFunctions, functionsIn(block, true));
    rest = rest.slice(0, index) + rest.slice(end);
  }
  // Searches the whole source, not `rest`, since the blocks of views are cut out there.
  const events = Array.from(source.matchAll(/\bEvents\(([^)]*)\)/g), ([, list = '']) =>
    Array.from(list.matchAll(/"(\w+)"/g), ([, event = '']) => event),
  ).flat();
  const handlers = Array.from(
    source.matchAll(/\bval (on\w+) by EventDispatcher|\blet (on\w+) = EventDispatcher/g),
    ([, kotlin, swift]) => kotlin ?? swift ?? '',
  );
  const props = Array.from(
    source.matchAll(/\bProp(?:Group)?(?:<[^(]*>)?\(\s*"(\w+)"/g),
    ([, prop = '']) => prop,
  );
  // Only after the loop: before it, `rest` would still hold the functions of classes and views.
  const functions = functionsIn(rest, false);
  // Views of several kinds share their functions, which are then written apart.
  for (const [each, parameters] of Object.entries(functions))
    if (parameters?.[0]?.type === 'T') {
      // These were read as the module's own, so the view is still their first parameter and has to
      // go here.
      viewFunctions[each] = parameters.slice(1);
      delete functions[each];
    }
  return [name, { functions, classes, viewFunctions, events: [...events, ...handlers], props }];
}

const known: Partial<Record<System, Record<string, ExpoSpecification>>> = {};

/**
 * A source without a name yields an empty array, which the filter drops. Of two sources with the
 * same name, the later one counts.
 */
export const readExpoSpecifications = (system: System): Record<string, ExpoSpecification> =>
  (known[system] ??= Object.fromEntries(
    findSources(system)
      .flatMap(source => [readDefinition(source) ?? []])
      .filter(each => each.length > 0),
  ));

/**
 * Types that `typeof` can check; a value of another type passes as long as it is there.
 */
const basic: Record<string, string> = {
  String: 'string',
  URL: 'string',
  Uri: 'string',
  Int: 'number',
  Long: 'number',
  Float: 'number',
  Double: 'number',
  Boolean: 'boolean',
  Bool: 'boolean',
};

/** Why the native side refuses a call; nothing when it takes it. */
export function refusedExpoCall(
  parameters: readonly Parameter[],
  args: readonly unknown[],
): string | undefined {
  // Counts up to the last required parameter: for `Int?, String` it is 2, so the optional one
  // before it must be passed as null. When all are optional, -1 + 1 gives 0.
  const needed = parameters.findLastIndex(({ isOptional }) => !isOptional) + 1;
  if (args.length > parameters.length) return `it takes ${parameters.length} arguments, not ${args.length}`;
  if (args.length < needed) return `it needs ${needed} arguments, not ${args.length}`;
  for (const [index, { type, isOptional }] of parameters.slice(0, args.length).entries()) {
    const given = args[index];
    if (given === null || given === undefined) {
      if (isOptional) continue;
      return `argument ${index + 1} is missing`;
    }
    const wanted = basic[type];
    if (wanted && typeof given !== wanted) return `argument ${index + 1} is ${typeof given}, not ${wanted}`;
  }
  return undefined;
}
