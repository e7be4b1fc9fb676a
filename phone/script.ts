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

/** Watches the script's modules: which have run, by their place in it, and what those of a given name offer. */
export function watchModules({ scope }: Engine) {
  const loaded: Module[] = [];
  const ran: number[] = [];
  let defined = 0;
  let define: Call = () => {};
  const defineWatched = (factory: Factory, ...rest: unknown[]) => {
    const place = defined++;
    return define(
      function run(this: unknown, ...args: Parameters<Factory>) {
        loaded.push(args[4]);
        ran.push(place);
        factory.apply(this, args);
      },
      ...rest,
    );
  };
  Object.defineProperty(scope, '__d', {
    configurable: true,
    get: () => defineWatched,
    set: (given: Call) => {
      define = given;
    },
  });
  return {
    ran,
    find: (name: string): unknown =>
      loaded.find(({ exports }) => exports && name in Object(exports))?.exports[name],
  };
}
