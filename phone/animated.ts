import type { Call, Scope } from './engine';
import type { Inside, Native } from './inside';
import type { Views } from './views';

interface Config {
  type: string;
  value?: number;
  offset?: number;
  input?: number[];
  inputRange?: number[];
  outputRange?: (number | string)[];
  extrapolateLeft?: string;
  extrapolateRight?: string;
  style?: Record<string, number>;
  props?: Record<string, number>;
  transforms?: { type: string; property: string; nodeTag?: number; value?: unknown }[];
}
interface Node {
  config: Config;
  value: number;
  offset: number;
  parents: number[];
  children: Set<number>;
  view?: number;
}
interface Animation {
  type: string;
  toValue?: number;
  iterations?: number;
}

const calculations: Record<string, (values: number[]) => number> = {
  addition: values => values.reduce((a, b) => a + b),
  subtraction: values => values.reduce((a, b) => a - b),
  multiplication: values => values.reduce((a, b) => a * b),
  division: values => values.reduce((a, b) => a / b),
};

function interpolate(
  { inputRange = [], outputRange = [], extrapolateLeft, extrapolateRight }: Config,
  value: number,
) {
  const last = inputRange.length - 1;
  const [first = 0, end = 0] = [inputRange[0], inputRange[last]];
  const isHeld =
    (value < first && extrapolateLeft === 'clamp') || (value > end && extrapolateRight === 'clamp');
  const input = isHeld ? Math.min(Math.max(value, first), end) : value;
  const index = Math.min(Math.max(inputRange.findIndex(each => input < each) - 1, 0), last - 1);
  const at = input >= end ? last - 1 : index;
  const [from = 0, to = 1] = [inputRange[at], inputRange[at + 1]];
  const part = to === from ? 0 : (input - from) / (to - from);
  const [start, stop] = [outputRange[at], outputRange[at + 1]];
  if (typeof start === 'number' && typeof stop === 'number') return start + (stop - start) * part;
  const [numbers, targets] = [start, stop].map(text => String(text).match(/-?[\d.]+/g) ?? []);
  let found = 0;
  return String(start).replace(/-?[\d.]+/g, number => {
    const target = Number(targets?.[found] ?? number);
    const begin = Number(numbers?.[found++] ?? number);
    return String(begin + (target - begin) * part);
  });
}

/** The toolkit's own animations, which native code runs. Here they end at once, and an endless one stands still. */
export function animated(inside: Inside, views: () => Views) {
  const nodes = new Map<number, Node>();
  const listened = new Set<number>();
  const running = new Map<number, { node: number; done?: Call }>();
  const events: { view: number; event: string; path: string[]; node: number }[] = [];

  const read = (tag: number): unknown => {
    const node = nodes.get(tag);
    if (!node) return 0;
    const { config } = node;
    const record = (values: Record<string, number>) =>
      Object.fromEntries(Object.entries(values).map(([name, each]) => [name, read(each)]));
    if (config.type === 'interpolation') return interpolate(config, Number(read(node.parents[0] ?? 0)));
    if (config.type === 'style') return record(config.style ?? {});
    if (config.type === 'transform')
      return {
        transform: config.transforms?.map(({ property, nodeTag, value }) => ({
          [property]: nodeTag === undefined ? value : read(nodeTag),
        })),
      };
    const calculate = calculations[config.type];
    return calculate
      ? calculate((config.input ?? []).map(each => Number(read(each))))
      : node.value + node.offset;
  };

  /** What a view gets: the style's parts stand beside the other properties. */
  const propsFor = ({ config }: Node): Scope => {
    const all: Scope = {};
    for (const [name, tag] of Object.entries(config.props ?? {})) {
      const value = read(tag);
      if (name !== 'style') all[name] = value;
      else
        for (const [key, each] of Object.entries(value as Scope))
          Object.assign(all, key === 'transform' && !Array.isArray(each) ? each : { [key]: each });
    }
    return all;
  };

  const update = (tag: number) => {
    const node = nodes.get(tag);
    if (!node) return;
    if (listened.has(tag))
      inside.emit('onAnimatedValueUpdate', { tag, value: node.value, offset: node.offset });
    const view = node.view === undefined ? undefined : views().find(node.view);
    if (view) views().move(view, propsFor(node));
    for (const child of node.children) update(child);
  };

  const set = (tag: number, change: Partial<Node>) => {
    const node = nodes.get(tag);
    if (!node) return;
    Object.assign(node, change);
    update(tag);
  };

  const finish = (id: number, finished: boolean, value?: number) => {
    const animation = running.get(id);
    if (!running.delete(id) || !animation) return;
    if (value !== undefined) set(animation.node, { value });
    const { value: now = 0, offset = 0 } = nodes.get(animation.node) ?? {};
    animation.done?.(inside.engine.copy({ finished, value: now, offset }));
  };

  const module: Native = {
    createAnimatedNode: (tag: number, config: Config) =>
      void nodes.set(tag, {
        config,
        value: config.value ?? 0,
        offset: config.offset ?? 0,
        parents: [],
        children: new Set(),
      }),
    connectAnimatedNodes: (parent: number, child: number) => {
      nodes.get(parent)?.children.add(child);
      nodes.get(child)?.parents.push(parent);
    },
    disconnectAnimatedNodes: (parent: number, child: number) =>
      void nodes.get(parent)?.children.delete(child),
    connectAnimatedNodeToView: (tag: number, view: number) => {
      const node = nodes.get(tag);
      if (node) node.view = view;
      inside.later(() => update(tag));
    },
    disconnectAnimatedNodeFromView: (tag: number) => {
      const node = nodes.get(tag);
      if (node) node.view = undefined;
    },
    dropAnimatedNode: (tag: number) => void nodes.delete(tag),
    setAnimatedNodeValue: (tag: number, value: number) => set(tag, { value }),
    setAnimatedNodeOffset: (tag: number, offset: number) => set(tag, { offset }),
    flattenAnimatedNodeOffset: (tag: number) => {
      const { value = 0, offset = 0 } = nodes.get(tag) ?? {};
      set(tag, { value: value + offset, offset: 0 });
    },
    extractAnimatedNodeOffset: (tag: number) => {
      const { value = 0, offset = 0 } = nodes.get(tag) ?? {};
      set(tag, { value: 0, offset: value + offset });
    },
    startAnimatingNode: (id: number, node: number, { toValue, iterations = 1 }: Animation, done: Call) => {
      running.set(id, { node, done });
      if (iterations !== -1) inside.later(() => finish(id, true, toValue), 16);
    },
    stopAnimation: (id: number) => inside.later(() => finish(id, false)),
    getValue: (tag: number, tell: Call) => tell(nodes.get(tag)?.value ?? 0),
    startListeningToAnimatedNodeValue: (tag: number) => void listened.add(tag),
    stopListeningToAnimatedNodeValue: (tag: number) => void listened.delete(tag),
    addAnimatedEventToView: (
      view: number,
      event: string,
      { nativeEventPath, animatedValueTag }: { nativeEventPath: string[]; animatedValueTag?: number },
    ) => {
      if (animatedValueTag !== undefined)
        events.push({ view, event, path: Array.from(nativeEventPath), node: animatedValueTag });
    },
    removeAnimatedEventFromView: (view: number, event: string, node: number) => {
      const index = events.findIndex(
        each => each.view === view && each.event === event && each.node === node,
      );
      if (index !== -1) events.splice(index, 1);
    },
  };
  return {
    modules: { NativeAnimatedModule: module, NativeAnimatedTurboModule: module } as Record<string, Native>,
    expo: {} as Record<string, Native>,
    /** Some values follow the events of a view. */
    tell(view: number, event: string, payload: Scope) {
      for (const each of events) {
        if (each.view !== view || each.event !== event) continue;
        const value = each.path.reduce<unknown>(
          (inner, name) => (inner as Scope | undefined)?.[name],
          payload,
        );
        if (typeof value === 'number') set(each.node, { value });
      }
    },
  };
}
