import type { Call, Engine } from './engine';

interface Module {
  exports: Record<string, unknown>;
}
type Factory = (
  global: unknown,
  require: unknown,
  importDefault: unknown,
  importAll: unknown,
  module: Module,
  ...rest: unknown[]
) => void;

/** Watches the script's own modules: how many have run, and what those of a given name offer. */
export function watchModules({ scope }: Engine) {
  const loaded: Module[] = [];
  let define: Call = () => {};
  const defineWatched = (factory: Factory, ...rest: unknown[]) =>
    define(
      function run(this: unknown, ...args: Parameters<Factory>) {
        loaded.push(args[4]);
        factory.apply(this, args);
      },
      ...rest,
    );
  Object.defineProperty(scope, '__d', {
    configurable: true,
    get: () => defineWatched,
    set: (given: Call) => {
      define = given;
    },
  });
  return {
    get count() {
      return loaded.length;
    },
    find: (name: string): unknown =>
      loaded.find(({ exports }) => exports && name in Object(exports))?.exports[name],
  };
}
