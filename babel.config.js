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

module.exports = api => {
  const isTest = api.env('test');
  return {
    presets: ['babel-preset-expo'],
    plugins: [plainError, ...(isTest ? [requireLater] : [])],
  };
};
