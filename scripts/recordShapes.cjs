/**
 * Writes src/records/shapes.ts and shapesLater.ts: the types of the site's records, and of what each endpoint answers,
 * in the form in which the app checks them. Run it when either changes: node scripts/recordShapes.cjs
 */
const { readdirSync, readFileSync, writeFileSync } = require('node:fs');
const { join } = require('node:path');

const { parse } = require('@babel/parser');

const src = join(__dirname, '../src');

const read = file =>
  parse(readFileSync(file, 'utf8'), { sourceType: 'module', plugins: ['typescript'] }).program;
/**
 * Names with a second dot, such as a.test.ts, fail the first pattern. The second keeps the
 * generated files from being read as their own source.
 */
const sources = folder =>
  readdirSync(join(src, folder))
    .filter(name => /^[a-zA-Z]+\.ts$/.test(name) && !/^(shapes|readRecord)/.test(name))
    .map(name => read(join(src, folder, name)));

/**
 * Declarations by name, filled by learn before any kind is worked out.
 */
const types = new Map();
const twice = new Set();
const learn = program => {
  for (const { declaration, ...statement } of program.body) {
    // An exported type sits in the declaration of its statement; one that isn't exported is the
    // statement itself.
    const node = declaration ?? statement;
    if (!/^TS(Interface|TypeAlias)Declaration$/.test(node.type)) continue;
    if (types.has(node.id.name)) twice.add(node.id.name);
    types.set(node.id.name, node);
  }
};

/** The files share one table: of two types with one name, either could decide what is kept of an answer. */
function declarationOf(name) {
  // Thrown when the name is looked up, so two types of one name do no harm while no answer leads
  // to them.
  if (twice.has(name))
    throw new Error(`Two types of the site are called ${name}, and answers are checked by it. Rename one.`);
  return types.get(name);
}

// A kind: which scalars may stand there, by the letters that readRecord.ts explains, or anything (*), and beside them a
// record by the name of its shape, a list, a map. "A&B" is a record of one of two shapes.
const scalars = {
  TSStringKeyword: 't',
  TSNumberKeyword: 'n',
  TSBooleanKeyword: 'f',
  TSNullKeyword: 'z',
  TSUndefinedKeyword: '',
};
/**
 * kindOf looks here before it follows a declaration, and drops type arguments: OneOf with whatever
 * arguments is plain text, "t".
 */
const known = {
  PlainText: 'tp',
  Title: 'th',
  UtcTime: 'tu',
  NumberText: 's',
  Flag: 'f',
  TextFlag: 'f',
  OneOf: 't',
  Audience: 't',
};

/**
 * Fields by the name of their record. The order of entry is the order in the written files.
 */
const shapes = new Map();
/** What the start asks for, and all that may come in a batch. */
const inBatches = [...readFileSync(join(src, 'api/batch.ts'), 'utf8').matchAll(/'(\w+)',?\s*\]/g)];
/**
 * From batch.ts comes the quoted word that stands last before a closing bracket: ['a', 'b'] gives
 * b.
 */
const first = new Set([
  'login',
  'resetToken',
  'batchRequest',
  'fetchActivitiesFull',
  ...inBatches.map(([, endpoint]) => endpoint),
]);
/**
 * No row of the endpoint tables has to name these, so makeShapes asks for their shapes itself.
 */
const heardLive = ['AfterAjaxRecord', 'LiveMessageRecord'];
const any = { scalars: '*' };
const ofLiteral = ({ value }) => ({
  scalars: { string: 't', number: 'n', boolean: 'f' }[typeof value] ?? '*',
});
const argumentsOf = node => node.typeParameters?.params ?? node.typeArguments?.params ?? [];

const inScope = (node, scope) =>
  node.type === 'TSTypeReference' && scope.has(node.typeName.name)
    ? scope.get(node.typeName.name)
    : undefined;

/**
 * Pairs type parameters with arguments by position, else with their defaults. An argument keeps
 * the scope it was written in, since a T there may mean something else than the T declared here.
 */
function scopeOf(declaration, given, scope) {
  const names = declaration.typeParameters?.params ?? [];
  return new Map(
    names.map(({ name, default: usual }, at) => [
      name.name ?? name,
      given[at] ? { node: given[at], scope } : { node: usual, scope },
    ]),
  );
}

/**
 * The literal values of a type as texts, through unions and aliases: 'a' | 'b' gives a and b,
 * while string gives an empty list. Callers tell a record with fixed keys from a map by that.
 */
const literals = node =>
  (node.type === 'TSUnionType' ? node.types : [node]).flatMap(each => {
    if (each.type === 'TSLiteralType' && each.literal.value !== undefined)
      return [String(each.literal.value)];
    const alias = each.type === 'TSTypeReference' && declarationOf(each.typeName.name);
    return alias ? literals(alias.typeAnnotation) : [];
  });

/** Fields by name; nothing for what is no record with fields of its own. */
function fieldsOf(node, scope) {
  const bound = inScope(node, scope);
  if (bound) return fieldsOf(bound.node, bound.scope);
  if (node.type === 'TSParenthesizedType') return fieldsOf(node.typeAnnotation, scope);
  if (node.type === 'TSTypeLiteral' || node.type === 'TSInterfaceBody') {
    // Methods and index signatures are dropped here.
    const members = (node.members ?? node.body).filter(({ type }) => type === 'TSPropertySignature');
    return new Map(
      members.map(({ key, optional, typeAnnotation }) => {
        const name = String(key.name ?? key.value);
        return [name, { kind: kindOf(typeAnnotation.typeAnnotation, scope), isSure: !optional }];
      }),
    );
  }
  // Where two parts name the same field, the later part decides.
  if (node.type === 'TSIntersectionType')
    return new Map(node.types.flatMap(each => [...(fieldsOf(each, scope) ?? [])]));
  if (
    node.type !== 'TSTypeReference' &&
    node.type !== 'TSInterfaceHeritage' &&
    node.type !== 'TSExpressionWithTypeArguments'
  )
    return undefined;
  const name = (node.typeName ?? node.expression).name;
  const given = argumentsOf(node);
  if (name === 'Partial' || name === 'Readonly' || name === 'PhpObject') {
    const fields = fieldsOf(given[0], scope);
    return (
      fields &&
      new Map(
        [...fields].map(([key, field]) => [key, { ...field, isSure: name !== 'Partial' && field.isSure }]),
      )
    );
  }
  // Pick keeps a field when its name is among the literals, Omit when it is not; the comparison
  // covers both.
  if (name === 'Pick' || name === 'Omit') {
    const fields = fieldsOf(given[0], scope);
    const names = new Set(literals(given[1]));
    return fields && new Map([...fields].filter(([key]) => names.has(key) === (name === 'Pick')));
  }
  // Record<'a' | 'b', X> has two sure fields. Record<string, X> has no literal keys and becomes a
  // map in kindOf.
  if (name === 'Record') {
    const names = literals(given[0]);
    return names.length === 0
      ? undefined
      : new Map(names.map(key => [key, { kind: kindOf(given[1], scope), isSure: true }]));
  }
  const declaration = declarationOf(name);
  if (!declaration) return undefined;
  const inner = scopeOf(declaration, given, scope);
  if (declaration.type === 'TSTypeAliasDeclaration') return fieldsOf(declaration.typeAnnotation, inner);
  // Inherited fields come first, so that a field declared again in the body replaces them.
  return new Map([
    ...(declaration.extends ?? []).flatMap(each => [...(fieldsOf(each, inner) ?? [])]),
    ...fieldsOf(declaration.body, inner),
  ]);
}

const isPlainName = (node, scope) =>
  node.type === 'TSTypeReference' &&
  argumentsOf(node).length === 0 &&
  types.has(node.typeName.name) &&
  !scope.has(node.typeName.name);

const numbers = new Map();
/** Records within records have a number for a name. */
function nameOf(node, scope) {
  if (isPlainName(node, scope)) return node.typeName.name;
  // A type that is filled in gives another record each time.
  const key = scope.size > 0 ? {} : node;
  // Nodes are compared by identity: the same node met again keeps its number, while the fresh
  // object made for a filled-in type is never found and gets a new one.
  if (!numbers.has(key)) numbers.set(key, String(numbers.size + 1));
  return numbers.get(key);
}

function shapeOf(node, scope) {
  const name = nameOf(node, scope);
  // A record that contains itself finds its name here, entered before its fields are read, and the
  // recursion ends.
  if (shapes.has(name)) return name;
  shapes.set(name, new Map()); // records hold each other
  const fields = fieldsOf(node, scope);
  if (fields) shapes.set(name, fields);
  else shapes.delete(name);
  return fields && name;
}

/**
 * Merges the members of a union into one kind: string | null becomes "tz", and A[] | B[] a list of
 * "A&B". One member that may be anything makes the whole anything.
 */
function union(kinds) {
  if (kinds.some(kind => kind.scalars === '*')) return any;
  const of = form => kinds.flatMap(kind => kind[form] ?? []);
  const [lists, maps, records] = [of('list'), of('map'), of('record')];
  // Two maps, or a map beside a record, are not told apart, so the value goes unchecked.
  if (maps.length > 1 || (maps.length > 0 && records.length > 0)) return any;
  return {
    scalars: [...new Set(kinds.flatMap(kind => [...(kind.scalars ?? '')]))].join(''),
    ...(lists.length > 0 && { list: union(lists) }),
    ...(maps.length > 0 && { map: maps[0] }),
    ...(records.length > 0 && { record: [...new Set(records)].join('&') }),
  };
}

function kindOf(node, scope) {
  const bound = inScope(node, scope);
  // A type parameter with neither argument nor default may be anything.
  if (bound) return bound.node ? kindOf(bound.node, bound.scope) : any;
  if (node.type in scalars) return { scalars: scalars[node.type] };
  switch (node.type) {
    case 'TSParenthesizedType':
      return kindOf(node.typeAnnotation, scope);
    case 'TSLiteralType':
      return ofLiteral(node.literal);
    case 'TSArrayType':
      return { list: kindOf(node.elementType, scope) };
    // The operator is ignored: readonly string[] is read as string[].
    case 'TSTypeOperator':
      return kindOf(node.typeAnnotation, scope);
    case 'TSUnionType':
      return union(node.types.map(each => kindOf(each, scope)));
    case 'TSTypeLiteral':
    case 'TSIntersectionType': {
      const record = shapeOf(node, scope);
      return record ? { record } : any;
    }
    case 'TSTypeReference':
      break;
    default:
      return any;
  }
  const name = node.typeName.name;
  const given = argumentsOf(node);
  if (name in known) return { scalars: known[name] };
  // The type of the values is the last argument, both in PhpMap and in Record.
  if (name === 'PhpMap' || (name === 'Record' && literals(given[0]).length === 0))
    return { map: kindOf(given.at(-1), scope) };
  if (name === 'Readonly') return kindOf(given[0], scope);
  if (name === 'PhpObject') return union([kindOf(given[0], scope), { scalars: 'e' }]);
  const declaration = declarationOf(name);
  // An alias for something other than a record is followed and gets no shape: type Ids = number[]
  // is a list of "n".
  if (
    declaration?.type === 'TSTypeAliasDeclaration' &&
    !/^TS(TypeLiteral|IntersectionType)$/.test(declaration.typeAnnotation.type)
  )
    return kindOf(declaration.typeAnnotation, scopeOf(declaration, given, scope));
  const record = shapeOf(node, scope);
  return record ? { record } : any;
}

/**
 * Fields whose scalars include "f" are left out of the shapes unless a list, map or record may
 * stand there too. So boolean | null is not written, string | null is.
 */
const isChecked = ({ scalars: letters = '', list, map, record }) =>
  letters !== '*' && Boolean(list || map || record || !letters.includes('f'));

function write({ scalars: letters = '', list, map, record }) {
  if (letters === '*') return '*';
  // A kind with a slash needs brackets before its suffix: a list of texts or User records is
  // "(t/User)[]", as "t/User[]" would mean a text or a list.
  const part = kind => write(kind).replace(/^.*\/.*$/, '($&)');
  const forms = [letters, record, list && `${part(list)}[]`, map && `${part(map)}{}`];
  return forms.filter(Boolean).join('/') || '*';
}

/** The names of the fields by kind, "!" behind those that are always there. */
function writeShape(fields) {
  // Sure numbers id and count with an optional text name become "n! id count; t name".
  const byKind = new Map();
  for (const [name, { kind, isSure }] of fields) {
    if (!isChecked(kind)) continue;
    const key = write(kind) + (isSure ? '!' : '');
    byKind.set(key, [...(byKind.get(key) ?? []), name]);
  }
  return [...byKind].map(([kind, names]) => `${kind} ${names.join(' ')}`).join('; ');
}

/** What the endpoints answer: the type that ends each row of the tables. */
function answersOf(program) {
  const found = [];
  const visit = ({ key, value }) => {
    const method = value?.callee?.property?.name;
    const [type] = value?.typeParameters?.params ?? value?.typeArguments?.params ?? [];
    // Rows without a type argument, or with another method, are passed over.
    if (!type || !/^(list|record|done|any|part)(Full)?$/.test(method)) return;
    const kind = kindOf(type, new Map());
    found.push([key.name, write(method.startsWith('list') ? { list: kind } : kind)]);
  };
  for (const { declaration } of program.body)
    for (const { init } of declaration?.declarations ?? [])
      if (init?.type === 'ObjectExpression') init.properties.forEach(visit);
  return found;
}

/**
 * Gives letters as well as names: "tz/User[]" yields tz and User. withInner drops words that are
 * no shape.
 */
const namesIn = kind => kind.match(/\w+/g) ?? [];

/** These shapes with all that stand in them. */
function withInner(names, known = new Set()) {
  for (const name of names) {
    // The set of known names is shared by the recursion, so records that hold each other end it.
    if (known.has(name) || !shapes.has(name)) continue;
    known.add(name);
    withInner(
      [...shapes.get(name).values()].flatMap(({ kind }) => namesIn(write(kind))),
      known,
    );
  }
  return known;
}

/** The texts of both files by their paths: most types are wanted only after the start. */
function makeShapes() {
  const endpoints = sources('api/endpoints');
  // Types have to be learned before answersOf resolves them. The tables outlast the call, so
  // makeShapes runs once per process; a second run would count the types as doubled.
  [...sources('records'), ...endpoints].forEach(learn);
  // Working out the answers also fills shapes, which is read further down.
  const answers = endpoints.flatMap(answersOf).filter(([, kind]) => kind !== '*');
  for (const name of heardLive) shapeOf({ type: 'TSTypeReference', typeName: { name } }, new Map());
  const isFirst = ([endpoint]) => first.has(endpoint);
  // Inner records come along, so an early answer finds its shapes in shapes.ts. A shape stands in
  // one file, and later ones may refer to the early ones.
  const early = withInner(answers.filter(isFirst).flatMap(([, kind]) => namesIn(kind)));
  const texts = [...shapes].map(([name, fields]) => [name, writeShape(fields)]);
  const table = entries => entries.map(([name, text]) => `${name}: ${text}`).join('\n');
  const file = (name, isHere) => [
    join(src, 'records', name),
    [
      '// Made by scripts/recordShapes.cjs from the types beside it.',
      `export const shapes = \`\n${table(texts.filter(([shape]) => early.has(shape) === isHere))}\n\`;`,
      '',
      '/** By the name of the endpoint. */',
      `export const answers = \`\n${table(answers.filter(answer => isFirst(answer) === isHere))}\n\`;`,
      '',
    ].join('\n'),
  ];
  return [file('shapes.ts', true), file('shapesLater.ts', false)];
}

module.exports = { makeShapes };
// Required as a module, it gives the texts and leaves the files alone.
if (require.main === module) for (const [file, text] of makeShapes()) writeFileSync(file, text);
