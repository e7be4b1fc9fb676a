import { type Call, Held, type Scope } from './engine';
import { type Functions, readExpoSpecifications, refusedExpoCall } from './expoSpecs';
import type { Inside, Native } from './inside';

/** Native objects with events, which the script may extend. */
export class EventEmitter extends Held {
  private readonly listeners = new Map<string, Set<Call>>();

  addListener(event: string, listener: Call) {
    const all = this.listeners.get(event) ?? new Set();
    this.listeners.set(event, all.add(listener));
    return { remove: () => void all.delete(listener) };
  }
  removeListener(event: string, listener: Call) {
    this.listeners.get(event)?.delete(listener);
  }
  removeAllListeners(event: string) {
    this.listeners.delete(event);
  }
  listenerCount(event: string) {
    return this.listeners.get(event)?.size ?? 0;
  }
  emit(event: string, ...values: unknown[]) {
    for (const listener of Array.from(this.listeners.get(event) ?? [])) listener(...values);
  }
}

export class NativeModule extends EventEmitter {}

let lastId = 0;

/** A native object with a life of its own: it ends when the script lets go of it. */
export class SharedObject extends EventEmitter {
  readonly __expo_shared_object_id__ = ++lastId;
  release() {}
}
export class SharedRef extends SharedObject {}

type Class = abstract new (...args: never[]) => SharedObject;

export interface Expo {
  /** A module, as native code has it. */
  module(name: string): NativeModule | undefined;
  /** An event of a native module or object, with values that the script can read. */
  tell(emitter: EventEmitter, event: string, ...values: unknown[]): void;
}

/** Expo's own way to native code: the kits' modules, with the functions that their native sources define. */
export function installExpo(inside: Inside, standIns: Record<string, Native>): Expo {
  const { engine, system } = inside;
  const specifications = readExpoSpecifications(system);
  const made = new Map<string, NativeModule>();

  /** Native code that looks at what it is given, as the kits' own does. */
  const checked = (name: string, parameters: Functions[string], native: unknown) =>
    engine.copy(function call(this: unknown, ...args: unknown[]) {
      const refused = parameters && refusedExpoCall(parameters, args);
      const missing = native ? undefined : `The phone has no answer for ${name}(${JSON.stringify(args)})`;
      if (refused || missing) {
        const error = new Error(missing ?? `${name} refuses a call: ${refused}`);
        inside.fault(error);
        throw error;
      }
      return (native as Call).apply(this, args);
    });

  const addFunctions = (name: string, functions: Functions, native: Native, to: Scope) => {
    for (const [each, parameters] of Object.entries(functions))
      to[each] = checked(`${name}.${each}`, parameters, native[each]);
  };

  const addClass = (name: string, functions: Functions, native: Class) => {
    // Some are shared by all phones of a process, and would hold on to each.
    const Own = class extends (native as unknown as new () => SharedObject) {};
    addFunctions(name, functions, native.prototype, Own.prototype as unknown as Scope);
    return Own;
  };

  const make = (name: string): NativeModule | undefined => {
    const specification = specifications[name];
    if (!specification) return undefined;
    const module = new NativeModule();
    const own = module as unknown as Scope;
    own.__expo_module_name__ = name; // by it kits know that the module tells its events itself
    const native = standIns[name] ?? {};
    addFunctions(name, specification.functions, native, own);
    for (const [kind, functions] of Object.entries(specification.classes))
      own[kind] = addClass(
        `${name}.${kind}`,
        functions,
        (native[kind] as Class | undefined) ?? class extends SharedObject {},
      );
    const views: Scope = {};
    addFunctions(`${name}'s view`, specification.viewFunctions, (native.view ?? {}) as Native, views);
    own.ViewPrototypes = new Proxy({}, { get: () => views });
    for (const [key, value] of Object.entries(native)) if (!(key in own)) own[key] = engine.copy(value);
    return module;
  };

  const find = (name: string) => {
    const module = made.get(name) ?? make(name);
    if (module && !made.has(name)) {
      made.set(name, module);
      (standIns[name]?.onCreate as ((created: NativeModule) => void) | undefined)?.(module);
    }
    return module;
  };

  engine.scope.expo = Object.assign(engine.copy({}) as Scope, {
    EventEmitter,
    NativeModule,
    SharedObject,
    SharedRef,
    modules: new Proxy(engine.copy({}) as Scope, {
      get: (_, name) => (typeof name === 'string' ? find(name) : undefined),
      has: (_, name) => typeof name === 'string' && name in specifications,
    }),
    getViewConfig: engine.copy((name: string) => viewConfig(name)),
    uuidv4: () => crypto.randomUUID(),
    reloadAppAsync: engine.copy(async () => inside.note('restart')),
    expoModulesCoreVersion: engine.copy({ version: '57.0.0', major: 57, minor: 0, patch: 0 }),
    cacheDir: `file://${inside.disk.cache}/`,
    documentsDir: `file://${inside.disk.documents}/`,
  });

  function viewConfig(name: string) {
    const { props = [], events = [] } = specifications[name] ?? {};
    const handlers = events.filter(event => event.startsWith('on'));
    return {
      validAttributes: Object.fromEntries([...props, ...handlers].map(prop => [prop, true])),
      directEventTypes: Object.fromEntries(
        handlers.map(event => [`top${event.slice(2)}`, { registrationName: event }]),
      ),
    };
  }

  return {
    module: find,
    tell: (emitter, event, ...values) => emitter.emit(event, ...values.map(engine.copy)),
  };
}
