import type { Call, Scope } from './engine';
import type { Inside, Native } from './inside';
import { readSpecifications, refusedCall, type Specification, type Type } from './specs';

/** For developers only, or newer than the toolkit that we have: phones of members lack them. */
const absent = new Set([
  'DevLoadingView',
  'DevMenu',
  'DevSettings',
  'LogBox',
  'RedBox',
  'SampleTurboModule',
  'NativeIdleCallbacksCxx',
  'NativeIntersectionObserverCxx',
  'NativeMutationObserverCxx',
  'NativePerformanceCxx',
  'NativeViewTransitionCxx',
]);

const answersNothing = ({ type, elementType }: Type): boolean =>
  type === 'VoidTypeAnnotation' ||
  (type === 'PromiseTypeAnnotation' && answersNothing(elementType ?? { type }));

/**
 * The toolkit's native modules, made from the kits' own specifications. What a stand-in leaves out does nothing;
 * where an answer is expected, the call is a fault.
 */
export function makeNativeModules(
  inside: Inside,
  standIns: Record<string, Native>,
  leftOutKits: readonly string[],
): (name: string) => Scope | null {
  const { system, engine } = inside;
  const offered = new Map<string, Specification>();
  for (const each of readSpecifications()) {
    // Written in C++, a module is on both systems.
    const isHere = each.without.length === 2 || !each.without.includes(system);
    if (isHere && !absent.has(each.module) && !leftOutKits.includes(each.kit)) offered.set(each.module, each);
  }
  const made = new Map<string, Scope>();

  const make = (name: string, specification: Specification | undefined, native: Native): Scope => {
    const module = engine.copy({}) as Scope;
    const { methods = {}, events = [], named = {}, without = [] } = specification ?? {};
    for (const [method, shape] of Object.entries(methods)) {
      const standIn = native[method] as Call | undefined;
      module[method] = engine.copy((...args: unknown[]) => {
        const refused = without.length === 2 ? undefined : refusedCall(shape, args, named, system);
        if (refused) {
          const error = new Error(`Native module ${name} refuses ${method}: ${refused}`);
          inside.fault(error);
          throw error;
        }
        if (standIn) return standIn(...args);
        if (!answersNothing(shape.answer))
          inside.fault(new Error(`The phone has no answer for ${name}.${method} (${args.length} arguments)`));
        return shape.answer.type === 'PromiseTypeAnnotation' ? Promise.resolve() : undefined;
      });
    }
    for (const event of events) module[event] = engine.copy(() => ({ remove() {} }));
    for (const [key, value] of Object.entries(native)) if (!(key in module)) module[key] = engine.copy(value);
    return module;
  };

  return name => {
    const specification = offered.get(name);
    const native = standIns[name];
    if (!native && !specification) return null;
    const known = made.get(name) ?? make(name, specification, native ?? {});
    made.set(name, known);
    return known;
  };
}
