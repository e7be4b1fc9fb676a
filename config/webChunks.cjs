/** Runs before the app's own script: whatever loads later brings what several later parts share, once. */
const loadSharedFirst = shared => `(function () {
  var load, loaded;
  Object.defineProperty(globalThis, '__loadBundleAsync', {
    configurable: true,
    get: function () {
      return load && function (path) {
        loaded = loaded || load(${JSON.stringify(shared)}).catch(function (error) { loaded = undefined; throw error; });
        return Promise.all([loaded, load(path)]).then(function () {});
      };
    },
    set: function (given) { load = given; },
  });
})();
`;

/**
 * Browsers otherwise compile each function at its first call, which takes a third of the start; told beforehand, they
 * do it beside the app while the script still arrives.
 */
const compileEarly = '//# allFunctionsCalledOnLoad\n';

/** Makes the app's start in a browser lighter; phones have one bundle, compiled beforehand. */
function lightenStart(artifacts = []) {
  const scripts = artifacts.filter(({ type }) => type === 'js');
  const shared = scripts.find(({ filename }) => /__common-\w+\.js$/.test(filename));
  for (const script of scripts) {
    const isStart = script !== shared && !script.metadata.isAsync && script.metadata.requires?.length > 0;
    const prelude = shared && isStart ? loadSharedFirst(`/${shared.filename}`) : '';
    script.source = compileEarly + prelude + script.source;
  }
  if (shared) shared.metadata.isAsync = true; // it isn't named in the page
}

module.exports = { lightenStart };
