/** Runs before the app's own script: whatever loads later brings what several later parts share, once. */
const loadSharedFirst = shared => `(function () {
  var load, loaded;
  Object.defineProperty(globalThis, '__loadBundleAsync', {
    configurable: true,
    get: function () {
      return load && function (path) {
        loaded = loaded || load(${JSON.stringify(shared)}).catch(function (error) { loaded = undefined; throw error; });
        return path === ${JSON.stringify(shared)} ? loaded : Promise.all([loaded, load(path)]).then(function () {});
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

const partCount = 4;

/** Takes the modules out of a script, in parts of equal size: a browser reads and compiles several scripts at once. */
function takeParts(script) {
  const begin = script.source.indexOf('\n__d(') + 1;
  const end = script.source.indexOf('\n__r(', begin) + 1;
  const modules = script.source.slice(begin, end);
  const cuts = Array.from({ length: partCount }, (_, part) =>
    part ? modules.indexOf('\n__d(', (part * modules.length) / partCount) + 1 : 0,
  );
  script.source = script.source.slice(0, begin) + script.source.slice(end);
  return cuts.map((cut, part) => ({
    ...script,
    filename: script.filename.replace(/(-\w+\.js)$/, `-${part + 1}$1`),
    source: modules.slice(cut, cuts[part + 1]),
  }));
}

const modulesOf = source => source.split(/\n(?=__d\()/);
/** How the text of a module ends: its number and what it uses, the latter with the scripts of what it loads later. */
const ending = /,(\d+),(\[[^\]]*\]|\{"0":.*\})\);\s*$/;

/**
 * The bundler names no script for a shared module that is loaded later, as if the page had brought it. Without a name
 * the first screen that asks for it would find nothing.
 */
function nameShared(script, shared) {
  const sharedIds = new Set(modulesOf(shared.source).map(module => Number(ending.exec(module)?.[1])));
  const complete = module => {
    const uses = ending.exec(module)?.[2];
    if (!uses?.includes('"paths":')) return module;
    const record = JSON.parse(uses);
    for (const [, , at] of module.matchAll(/(\w+)\[(\d+)\],\s*\1\.paths/g))
      if (sharedIds.has(record[at])) record.paths[record[at]] = `/${shared.filename}`;
    return module.replace(uses, () => JSON.stringify(record));
  };
  script.source = modulesOf(script.source).map(complete).join('\n');
}

/** Makes the app's start in a browser lighter; phones have one bundle, compiled beforehand. */
function lightenStart(artifacts = []) {
  const scripts = artifacts.filter(({ type }) => type === 'js');
  const shared = scripts.find(({ filename }) => /__common-\w+\.js$/.test(filename));
  const start = scripts.find(
    script => script !== shared && !script.metadata.isAsync && script.metadata.requires?.length > 0,
  );
  if (start) {
    const parts = takeParts(start);
    const requires = [...start.metadata.requires, ...parts.map(({ filename }) => filename)];
    start.metadata = { ...start.metadata, requires };
    if (shared) start.source = loadSharedFirst(`/${shared.filename}`) + start.source;
    artifacts.push(...parts);
    scripts.push(...parts);
  }
  if (shared) for (const script of scripts) nameShared(script, shared);
  for (const script of scripts) script.source = compileEarly + script.source;
  if (shared) shared.metadata.isAsync = true; // it isn't named in the page
}

module.exports = { lightenStart };
