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

module.exports = api => {
  const isTest = api.env('test');
  const isBrowser = api.caller(caller => caller?.platform === 'web');
  return {
    presets: [['babel-preset-expo', isBrowser ? { worklets: false, reanimated: false } : {}]],
    plugins: [plainError, isTest ? requireLater : streamsByFile],
  };
};
