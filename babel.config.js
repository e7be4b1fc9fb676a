const fs = require('node:fs');
const path = require('node:path');

/** Unit tests run as plain scripts, which can't load a module later by `import()`. */
const requireLater = ({ template }) => ({
  visitor: {
    Import({ parentPath }) {
      const load = template.expression(
        'Promise.resolve().then(() => require(%%name%%)).then(found => found.__esModule ? found : { ...found, default: found })',
      );
      parentPath.replaceWith(load({ name: parentPath.node.arguments[0] }));
    },
  },
});

/**
 * Development builds note beside each worklet where it was made, with `new global.Error()`. Many components have a
 * `global` of their own, the theme's styles, and would crash there.
 */
const plainError = ({ types }) => ({
  visitor: {
    NewExpression({ node }) {
      if (types.matchesPattern(node.callee, 'global.Error')) node.callee = types.identifier('Error');
    },
  },
});

/** By name: the file of the streams kit that holds it. Imported whole, the kit brings 50 KB that nobody runs. */
const streamFiles = new Map(
  [
    ...fs
      .readFileSync(path.join(__dirname, 'node_modules/rxjs/dist/esm/index.js'), 'utf8')
      .matchAll(/^export \{ (.+) \} from '\.\/(.+)';$/gm),
  ].flatMap(([, names, file]) => names.split(', ').map(name => [name, `rxjs/${file}`])),
);

const streamsByFile = ({ types }) => ({
  visitor: {
    ImportDeclaration(declaration) {
      const { source, specifiers, importKind } = declaration.node;
      if (source.value !== 'rxjs' || importKind === 'type') return;
      declaration.replaceWithMultiple(
        specifiers
          .filter(({ imported, importKind: kind }) => kind !== 'type' && streamFiles.has(imported.name))
          .map(specifier =>
            types.importDeclaration(
              [specifier],
              types.stringLiteral(streamFiles.get(specifier.imported.name)),
            ),
          ),
      );
    },
  },
});

/** In a browser the toolkit comes by its parts; a kit that imports it as a whole would bring all of them. */
const toolkitByPart = ({ types }) => ({
  visitor: {
    ImportDeclaration(declaration) {
      const [whole] = declaration.node.specifiers;
      if (declaration.node.source.value !== 'react-native' || !types.isImportNamespaceSpecifier(whole))
        return;
      const places = declaration.scope
        .getBinding(whole.local.name)
        .referencePaths.map(path => path.parentPath);
      if (!places.every(({ node }) => types.isMemberExpression(node) && !node.computed)) return;
      const parts = new Map(
        places.map(({ node }) => [
          node.property.name,
          declaration.scope.generateUidIdentifier(node.property.name),
        ]),
      );
      for (const place of places) place.replaceWith(types.cloneNode(parts.get(place.node.property.name)));
      const specifiers = [...parts].map(([name, local]) =>
        types.importSpecifier(local, types.identifier(name)),
      );
      declaration.replaceWith(types.importDeclaration(specifiers, declaration.node.source));
    },
  },
});

const wholeModules = new Set(['_interopRequireDefault', '_interopRequireWildcard']);

/**
 * The bundler runs a module when something of it is first used. Only modules imported as a whole, or for their default
 * export, would run at once; so they wait as well. In a browser that gains no time, and costs some bytes.
 */
const wholeWhenUsed = ({ types }) => ({
  visitor: {
    Program: {
      exit(program) {
        program.scope.crawl();
        for (const statement of program.get('body')) {
          const [declaration] = statement.isVariableDeclaration() ? statement.node.declarations : [];
          if (!wholeModules.has(declaration?.init?.callee?.name)) continue;
          const { id, init } = declaration;
          const binding = program.scope.getBinding(id.name);
          if (!binding?.constant || !binding.referenced) continue; // else it may be wanted for what it does
          const found = types.logicalExpression('||', id, types.assignmentExpression('=', id, init));
          for (const place of binding.referencePaths) place.replaceWith(types.cloneNode(found));
          declaration.init = null;
        }
      },
    },
  },
});

module.exports = api => {
  const isTest = api.env('test');
  const isBrowser = api.caller(caller => caller?.platform === 'web');
  return {
    // The last one runs first: it writes the imports out.
    presets: [
      ...(isTest || isBrowser ? [] : [() => ({ plugins: [wholeWhenUsed] })]),
      ['babel-preset-expo', isBrowser ? { worklets: false, reanimated: false } : {}],
    ],
    plugins: [plainError, isTest ? requireLater : streamsByFile, ...(isBrowser ? [toolkitByPart] : [])],
  };
};
