/*
 * Reads the interfaces that installed packages declare for their native modules, and checks a
 * script's calls against them. A search through `node_modules` finds the folders with
 * specifications, React Native's codegen turns a file into a schema, and the schema becomes a
 * `Specification` that is kept for the life of the process. A caller hands one of its methods,
 * with the module's `named` types, to `refusedCall`, which goes through the arguments and descends
 * into them with `refusal`. Both answer with a reason in words, or with undefined when they find
 * none.
 */
import fs from 'node:fs';
import { createRequire } from 'node:module';
import path from 'node:path';

/** A type as the kits' own specifications write it down. */
export interface Type {
  type: string;
  name?: string;
  value?: unknown;
  typeAnnotation?: Type;
  elementType?: Type;
  types?: Type[];
  properties?: Field[];
}
export interface Field {
  name: string;
  optional: boolean;
  typeAnnotation: Type;
}
export interface Method {
  parameters: Field[];
  answer: Type;
}
/** What a native module offers. */
export interface Specification {
  module: string;
  kit: string; // the package that brings it
  without: string[]; // systems that lack it: "ios", "android"
  methods: Record<string, Method>;
  events: string[];
  named: Record<string, Type>;
}

interface Schema {
  type: string;
  moduleName: string;
  excludedPlatforms?: string[];
  aliasMap: Record<string, Type>;
  spec: {
    methods: { name: string; typeAnnotation: Type & { params?: Field[]; returnTypeAnnotation?: Type } }[];
    eventEmitters: { name: string }[];
  };
}

const modules = path.join(__dirname, '..', 'node_modules');

/** Packages that say where their specifications lie. */
function findKits(): { kit: string; folder: string }[] {
  const names = fs
    .readdirSync(modules)
    .flatMap(name =>
      name.startsWith('@')
        ? fs.readdirSync(path.join(modules, name)).map(inner => `${name}/${inner}`)
        : [name],
    );
  return names.flatMap(kit => {
    const file = path.join(modules, kit, 'package.json');
    // Entries without a `package.json`, such as `.bin`, are no packages, and reading the file
    // would throw.
    if (!fs.existsSync(file)) return [];
    const { codegenConfig = [] } = JSON.parse(fs.readFileSync(file, 'utf8')) as {
      codegenConfig?: { jsSrcsDir?: string } | { jsSrcsDir?: string }[];
    };
    // The setting may be one record or a list; wrapping and flattening makes a list of both. `{
    // jsSrcsDir: 'src' }` gives one folder, two records give two, and a package without the
    // setting gives none. A record without `jsSrcsDir` means the package's own folder.
    return [codegenConfig]
      .flat()
      .map(({ jsSrcsDir = '.' }) => ({ kit, folder: path.resolve(path.dirname(file), jsSrcsDir) }));
  });
}

/**
 * Sees paths relative to a kit's folder, so the outer `node_modules` doesn't count. Whole folder
 * names must match: `src/lib/NativeA.ts` is left out, `library/NativeA.ts` stays.
 */
const isLeftOut = (name: string) => /(^|\/)(node_modules|lib|__tests__)(\/|$)|\.d\.ts$/.test(name);

function readKits(): Specification[] {
  // Resolves as if from a file inside `node_modules`, so that the codegen installed there is
  // found; `x.js` need not exist for this.
  const { combineSchemas } = createRequire(path.join(modules, 'x.js'))(
    '@react-native/codegen/lib/cli/combine/combine-js-to-schema.js',
  ) as { combineSchemas(files: string[], kit: string): { modules: Record<string, Schema> } };
  return findKits().flatMap(({ kit, folder }) =>
    fs
      .readdirSync(folder, { recursive: true, encoding: 'utf8' })
      .filter(name => /^Native\w+\.(js|tsx?)$/.test(path.basename(name)) && !isLeftOut(name))
      .flatMap(name => {
        const file = path.join(folder, name);
        if (!/TurboModuleRegistry/.test(fs.readFileSync(file, 'utf8'))) return [];
        const found = Object.values(combineSchemas([file], kit).modules);
        return found
          .filter(({ type }) => type === 'NativeModule')
          .map(schema => toSpecification(kit, schema));
      }),
  );
}

function toSpecification(kit: string, schema: Schema): Specification {
  const methods = schema.spec.methods.map(({ name, typeAnnotation }) => {
    // A method that may be absent has its function type wrapped in a nullable one, which must come
    // off before the parameters can be read. Without a return type the answer counts as void.
    const { params = [], returnTypeAnnotation = { type: 'VoidTypeAnnotation' } } = (
      typeAnnotation.type === 'NullableTypeAnnotation' ? typeAnnotation.typeAnnotation : typeAnnotation
    ) as typeof typeAnnotation;
    return [name, { parameters: params, answer: returnTypeAnnotation }];
  });
  return {
    module: schema.moduleName,
    kit,
    without: (schema.excludedPlatforms ?? []).map(name => name.toLowerCase()),
    methods: Object.fromEntries(methods) as Record<string, Method>,
    events: schema.spec.eventEmitters.map(({ name }) => name),
    named: schema.aliasMap,
  };
}

/**
 * Filled by the first reading that succeeds. Later calls get the same array, so a change made to
 * it by one caller reaches the others. If reading throws, it stays undefined and the next call
 * tries again.
 */
let known: Specification[] | undefined;

/** All specifications of the installed packages. */
export const readSpecifications = (): Specification[] => (known ??= readKits());

const basic: Record<string, string> = {
  StringTypeAnnotation: 'string',
  StringLiteralTypeAnnotation: 'string',
  NumberTypeAnnotation: 'number',
  NumberLiteralTypeAnnotation: 'number',
  DoubleTypeAnnotation: 'number',
  FloatTypeAnnotation: 'number',
  Int32TypeAnnotation: 'number',
  ReservedTypeAnnotation: 'number', // a view's tag
  BooleanTypeAnnotation: 'boolean',
  FunctionTypeAnnotation: 'function',
};

const shown = (value: unknown) =>
  typeof value === 'function' ? 'a function' : (JSON.stringify(value)?.slice(0, 80) ?? 'undefined');

/** Why native code refuses a value; nothing when it takes it. */
export function refusal(
  type: Type,
  value: unknown,
  named: Record<string, Type>,
  where: string,
): string | undefined {
  // Only the kind is compared: a type that names one literal string takes every string. Null and
  // undefined fail here, so whatever permits them has to do so before this point.
  const wanted = basic[type.type];
  if (wanted) return typeof value === wanted ? undefined : `${where} is ${shown(value)}, not a ${wanted}`;
  switch (type.type) {
    case 'NullableTypeAnnotation':
      return value === null || value === undefined
        ? undefined
        : refusal(type.typeAnnotation ?? { type: '' }, value, named, where);
    case 'TypeAliasTypeAnnotation':
      // An alias that `named` doesn't have ends in the default case below and takes any value.
      return refusal(named[type.name ?? ''] ?? { type: '' }, value, named, where);
    case 'ArrayTypeAnnotation': {
      if (!Array.isArray(value)) return `${where} is ${shown(value)}, not a list`;
      const { elementType } = type;
      // The place grows on the way down, so that a reason reads `"rows"[2].id is "a", not a
      // number`.
      return elementType && first(value, (each, at) => refusal(elementType, each, named, `${where}[${at}]`));
    }
    case 'ObjectTypeAnnotation': {
      if (typeof value !== 'object' || value === null) return `${where} is ${shown(value)}, not a record`;
      const record = value as Record<string, unknown>;
      // A kit writes "string: string" where it means any name.
      const isMap = type.properties?.length === 1 && type.properties[0]?.name === 'string';
      return first(isMap ? [] : (type.properties ?? []), field => {
        const given = record[field.name];
        // Unlike parameters, a field must be marked optional, or have a nullable type, to be left
        // empty.
        if (field.optional && (given === undefined || given === null)) return undefined;
        return refusal(field.typeAnnotation, given, named, `${where}.${field.name}`);
      });
    }
    case 'GenericObjectTypeAnnotation':
      return typeof value === 'object' && value !== null
        ? undefined
        : `${where} is ${shown(value)}, not a record`;
    default:
      return undefined;
  }
}

function first<T>(
  list: readonly T[],
  ask: (each: T, index: number) => string | undefined,
): string | undefined {
  for (const [index, each] of list.entries()) {
    const found = ask(each, index);
    if (found) return found;
  }
  return undefined;
}

/** Why native code refuses a call. Android counts arguments, also those that may be left out. */
export function refusedCall(
  { parameters }: Method,
  args: readonly unknown[],
  named: Record<string, Type>,
  system: string,
): string | undefined {
  // On other systems a missing argument counts as undefined below, and surplus ones are not looked
  // at.
  if (system === 'android' && args.length !== parameters.length)
    return `it takes ${parameters.length} arguments, not ${args.length}`;
  return first(parameters, ({ name, optional, typeAnnotation }, index) => {
    const given = args[index];
    // Null for a required string passes, while null for a required number is refused as `"count"
    // is null, not a number`. Aliases and nullable types have no entry in `basic` and so count as
    // not primitive.
    const isPrimitive = ['number', 'boolean'].includes(basic[typeAnnotation.type] ?? '');
    // Everything else may be null where native code gets it.
    if ((optional || !isPrimitive) && (given === undefined || given === null)) return undefined;
    return refusal(typeAnnotation, given, named, `"${name}"`);
  });
}
