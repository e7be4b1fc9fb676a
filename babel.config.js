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

module.exports = api => {
  const isTest = api.env('test');
  return { presets: ['babel-preset-expo'], plugins: isTest ? [requireLater] : [] };
};
