/*
 * Runs a second script engine for animations and carries values and functions between it and the
 * script's engine. The kits' native functions wrap a value in a `Copied`, which `open` turns into
 * something usable on the side that needs it; `origins` leads from such a result back to its
 * wrapper. Work for the second engine mostly goes through `run`, which reports errors and then
 * drains its microtasks. Animated properties and commands go straight to `Views`, whose events
 * return through `tell` to the registered listeners.
 */
import { type Call, Engine, Held, type Scope } from './engine';
import type { Inside } from './inside';
import type { View } from './view';
import type { Views } from './views';

type Side = 'script' | 'motion';

/** A value on its way from one engine to the other. */
class Copied extends Held {
  /**
   * Marks the object as already wrapped; the value inside is only made when a side opens it.
   */
  readonly __serializableRef = true;
  private readonly made: Partial<Record<Side, unknown>> = {};

  /**
   * `make` builds the value for one side. `extra` keeps what both sides must reach: the script's
   * own function, or the cell of a synchronizable.
   */
  constructor(
    private readonly make: (side: Side, self: Copied) => unknown,
    private readonly isMadeOnce = false,
    readonly extra: { original?: Call; cell?: { value: unknown } } = {},
  ) {
    super();
  }
  on(side: Side): unknown {
    // Unless it is made once, each opening yields a fresh value, so changes to an earlier one are
    // not seen. Values whose identity matters, like worklets and shareables, are kept per side.
    if (!this.isMadeOnce) return this.make(side, this);
    // Asks for the key instead of the value, so that a result of undefined is kept too.
    if (!(side in this.made)) this.made[side] = this.make(side, this);
    return this.made[side];
  }
}

/** What the kits listen to on the second engine. */
interface Listener {
  run: unknown;
  event: string;
  /**
   * -1 stands for every view.
   */
  tag: number;
}

/**
 * The phone's second script engine, which draws what moves. It shares nothing with the first: values are copied,
 * functions come as text, and one that is no worklet can't be called there.
 */
export class Worklets {
  private readonly engine = new Engine();
  private readonly scope = this.engine.scope;
  /**
   * Lets a value that travels back be recognized instead of copied again. Being weak, it doesn't
   * keep values alive that neither engine uses any more.
   */
  private readonly origins = new WeakMap<object, Copied>(); // of values that were made from a copy
  private readonly listeners = new Map<number, Listener>();
  private lastId = 0;

  constructor(
    private readonly inside: Inside,
    private readonly views: Views,
  ) {
    // The fields below, `kit` among them, are initialized before this body runs, so they can be
    // used here although they are declared further down.
    const { scope: script } = inside.engine;
    const kit = this.unanswered(this.kit, 'Worklets');
    // The script gets the worklets' proxy only when it calls this; the animation kit's is there
    // from the start.
    script.__installWorklets = () => {
      script.__workletsModuleProxy = kit;
    };
    script.__reanimatedModuleProxy = this.unanswered(this.motionKit, 'Reanimated');
    this.prepareScope(kit);
    views.onEvent = (tag, event, payload) => this.tell(tag, event, payload);
  }

  /** Says which function of a kit's native half the phone lacks. */
  private unanswered(kit: Scope, name: string) {
    return new Proxy(kit, {
      get: (own, key) => {
        // Known names, and symbols, are passed through. Another name yields a function that
        // reports a fault when called, so merely reading it raises nothing.
        if (typeof key !== 'string' || key in own) return own[key as string];
        return (...args: unknown[]) =>
          this.inside.fault(
            new Error(`The phone has no answer for ${name}.${key} (${args.length} arguments)`),
          );
      },
    });
  }

  private prepareScope(kit: Scope) {
    const { scope, engine, views } = this;
    const now = () => performance.now();
    const frame = (draw: Call) => {
      // The timestamp exists only while `draw` runs. Since errors are caught, it is cleared after
      // a failed frame as well.
      this.inside.later(() => {
        scope.__frameTimestamp = now();
        try {
          draw(scope.__frameTimestamp);
        } catch (error) {
          this.inside.fault(error);
        }
        scope.__frameTimestamp = undefined;
      }, 16);
      return 1;
    };
    Object.assign(scope, {
      global: scope,
      _WORKLET: true,
      __RUNTIME_KIND: 2,
      __RUNTIME_NAME: 'UI',
      _WORKLETS_BUNDLE_MODE_ENABLED: false,
      _toString: String,
      _log: () => {},
      console: engine.copy({ log() {}, info() {}, debug() {}, assert() {}, warn() {}, error() {} }),
      performance: engine.copy({ now }),
      requestAnimationFrame: frame,
      _requestAnimationFrame: frame,
      __nativeRequestAnimationFrame: frame,
      _getAnimationTimestamp: now,
      __workletsModuleProxy: kit,
      // Gives the wrapper back if the value came from one, so it is passed on as the same thing
      // and not as a copy.
      _createSerializableSynchronizable: (value: object) => this.origins.get(value) ?? value,
      _updateProps: (changes: { shadowNodeWrapper: View; updates: Scope }[]) => {
        // Skips the renderer: the values land in `life.moved` and take effect with the next
        // layout.
        for (const { shadowNodeWrapper: view, updates } of Array.from(changes)) views.move(view, updates);
      },
      // Reports the last layout without bringing it up to date first, unlike the measuring
      // functions that `Views` gives to the script.
      _measure: (view: View) => {
        const { box, at } = view.life;
        return engine.copy({ ...box, pageX: at.x, pageY: at.y });
      },
      _dispatchCommand: (view: View, command: string, args: unknown[]) =>
        views.command(view, command, Array.from(args)),
      _maybeFlushUIUpdatesQueue() {},
      _scrollTo() {},
      _setGestureState() {},
      _notifyAboutProgress() {},
      _notifyAboutEnd() {},
      _obtainProp() {},
    });
    for (const kind of ['String', 'Number', 'Boolean', 'BigInt', 'Undefined', 'Null', 'Array', 'HostObject'])
      scope[`_createSerializable${kind}`] = this.kit[`createSerializable${kind}`];
    // Functions that were made in the first engine come without their text.
    this.inside.engine.scope._getAnimationTimestamp = now;
  }

  private readonly scopeOf = (side: Side): Scope =>
    side === 'motion' ? this.scope : this.inside.engine.scope;
  private readonly engineOf = (side: Side): Engine => (side === 'motion' ? this.engine : this.inside.engine);

  private remember(value: unknown, origin: Copied) {
    // A `WeakMap` takes no primitives as keys, so those are returned without being noted.
    if ((typeof value === 'object' && value !== null) || typeof value === 'function')
      this.origins.set(value, origin);
    return value;
  }

  /** The value as one side knows it. */
  private open(value: unknown, side: Side): unknown {
    if (value instanceof Copied) return value.on(side);
    if (typeof value === 'function') {
      // A function without an origin goes through unchanged. On the script's side no origin is
      // looked up for functions, so callers that need the original ask `extra.original`
      // themselves.
      const origin = side === 'motion' ? this.origins.get(value) : undefined;
      return origin ? origin.on(side) : value;
    }
    if (typeof value !== 'object' || value === null) return value;
    // A plain object must come from a wrapper. One that doesn't would leak from one engine into
    // the other, so it is an error, whose text lists the object's keys.
    const origin = this.origins.get(value);
    if (origin) return origin.on(side);
    throw new Error(`A value was not copied for the second engine: ${Object.keys(value).join(', ')}`);
  }

  private record(values: object, side: Side) {
    // The record is created by the engine that will use it, and its values are opened for the same
    // side, which handles nested wrappers.
    const made = this.engineOf(side).copy({}) as Scope;
    for (const [name, value] of Object.entries(values)) made[name] = this.open(value, side);
    return made;
  }

  /** Runs something on the second engine; what it throws is a fault. */
  private run(work: () => unknown): unknown {
    try {
      return work();
    } catch (error) {
      this.inside.fault(error);
      // Reported and thrown again, so that a synchronous caller learns of it too. Callers that
      // have nobody to tell catch it with an empty block.
      throw error;
    } finally {
      // Runs after failures as well. The function is absent until something has installed it on
      // the second engine, hence the optional call.
      (this.scope.__callMicrotasks as Call | undefined)?.();
    }
  }

  private runLater(work: () => unknown) {
    this.inside.later(() => {
      try {
        this.run(work);
      } catch {
        // told already
      }
    });
  }

  /**
   * Has to stand above `kit`, which reads it while the object is being built. Both sides get the
   * very same value, so it suits primitives and values that may be shared.
   */
  private readonly same = (value?: unknown) => new Copied(() => value);
  /**
   * The unpacker is looked up by name at each call, because it may be installed only after this
   * object is made.
   */
  private unpack(side: Side, name: string, ...args: unknown[]) {
    return (this.scopeOf(side)[name] as Call)(...args);
  }
  private cellOf(value: object) {
    const origin = value instanceof Copied ? value : this.origins.get(value);
    // Anything without a cell gets a temporary one: reading gives undefined and writing has no
    // effect.
    return origin?.extra.cell ?? { value: undefined };
  }

  /** The native half of the worklets' kit. */
  private readonly kit: Scope = {
    loadUnpackers: (...codes: string[]) => {
      for (const [index, code] of codes.entries())
        if (index % 3 === 0) (this.engine.run(`(${code})`) as Call).call({ __closure: {} });
    },
    createSerializableString: this.same,
    createSerializableNumber: this.same,
    createSerializableBoolean: this.same,
    createSerializableBigInt: this.same,
    createSerializableUndefined: () => this.same(),
    createSerializableNull: () => this.same(null),
    createSerializableHostObject: this.same,
    createSerializableArrayBuffer: this.same,
    createSerializableArrayBufferView: (_kind: unknown, bytes: unknown) => this.same(bytes),
    // A kept record is made once for each side, so its identity and later changes to it last
    // there.
    createSerializableObject: (values: object, isKept: boolean) =>
      new Copied(side => this.record(values, side), isKept),
    createSerializableTurboModuleLike: (values: object) => new Copied(side => this.record(values, side)),
    createSerializableArray: (values: unknown[]) =>
      new Copied(side => this.engineOf(side).copy(Array.from(values, each => this.open(each, side)))),
    createSerializableMap: (keys: unknown[], values: unknown[]) =>
      new Copied(side => {
        // Created inside the engine, so that the map belongs to that engine's own `Map` and
        // `instanceof` holds there.
        const map = this.engineOf(side).run('new Map()') as Map<unknown, unknown>;
        for (const [index, key] of Array.from(keys).entries())
          map.set(this.open(key, side), this.open(values[index], side));
        return map;
      }),
    createSerializableSet: (keys: unknown[]) =>
      new Copied(side => {
        const set = this.engineOf(side).run('new Set()') as Set<unknown>;
        for (const key of Array.from(keys)) set.add(this.open(key, side));
        return set;
      }),
    createSerializableError: (name: string, message: string, stack: string) =>
      new Copied(side =>
        Object.assign(this.engineOf(side).copy(new Error(message)) as Error, { name, stack }),
      ),
    createSerializableRegExp: (pattern: string, flags: string) =>
      new Copied(side =>
        this.engineOf(side).run(`new RegExp(${JSON.stringify(pattern)}, ${JSON.stringify(flags)})`),
      ),
    // Remembered on both sides, so the object leads back to this wrapper wherever it is handed
    // over.
    createSerializableInitializer: (values: object) =>
      new Copied(
        (side, self) => this.remember(this.unpack(side, '__valueUnpacker', this.record(values, side)), self),
        true,
      ),
    createSerializableWorklet: (values: object) =>
      new Copied((side, self) => {
        const worklet = this.unpack(side, '__valueUnpacker', this.record(values, side));
        // Only the second engine's worklet is noted; when it is passed along, it is recognized as
        // this one.
        return side === 'motion' ? this.remember(worklet, self) : worklet;
      }, true),
    createSerializableNonWorkletFunction: (original: Call, name?: string) =>
      new Copied(
        (side, self) =>
          side === 'script'
            ? original
            : this.remember(this.unpack(side, '__remoteFunctionUnpacker', name || original.name), self),
        true,
        { original },
      ),
    createSerializableLEGACY: (first: unknown, second: unknown) => {
      // Looks for the function in either place, the second first. With none, the first argument is
      // copied as a record.
      const made = [second, first].find(each => typeof each === 'function') as Call | undefined;
      if (!made) return new Copied(side => this.record(first as object, side));
      const refuse = () => {
        throw new Error('A function of the second engine was called from the first');
      };
      // The second engine gets its function itself. The script may hold and pass on `refuse`, but
      // calling it throws.
      return this.origins.get(made) ?? new Copied(side => (side === 'motion' ? made : refuse));
    },
    createCustomSerializable: (data: unknown, id: number) =>
      new Copied(side => this.unpack(side, '__customSerializableUnpacker', this.open(data, side), id)),
    registerCustomSerializable: (determine: unknown, pack: unknown, unpack: unknown, id: number) => {
      // The registry belongs to the second engine, so the three functions are opened for it and
      // stored under the id that values of this kind carry.
      (this.scope.__customSerializationRegistry as Scope)[id] = {
        determine: this.open(determine, 'motion'),
        pack: this.open(pack, 'motion'),
        unpack: this.open(unpack, 'motion'),
      };
    },
    createShareable: (_host: unknown, initial: unknown, _isSync: unknown, decorate: unknown) =>
      new Copied((side, self) => {
        // The script keeps the wrapper as its reference, while the second engine builds one host
        // value and keeps it. Passing that host back leads to the same wrapper.
        if (side === 'script') return self;
        const args = [this.open(initial, side), this.open(decorate, side)];
        return this.remember(this.unpack(side, '__shareableHostUnpacker', ...args), self);
      }, true),
    createSynchronizable: (value: unknown) =>
      new Copied(
        (side, self) =>
          this.unpack(side, '__synchronizableUnpacker', this.remember(this.engineOf(side).copy({}), self)),
        true,
        { cell: { value } },
      ),
    synchronizableGetDirty: (ref: object) => this.open(this.cellOf(ref).value, 'script'),
    synchronizableGetBlocking: (ref: object) => this.open(this.cellOf(ref).value, 'script'),
    synchronizableSetBlocking: (ref: object, value: unknown) => {
      this.cellOf(ref).value = value;
    },
    synchronizableLock() {},
    synchronizableUnlock() {},
    scheduleOnUI: (worklets: unknown) =>
      this.inside.later(() => {
        // Opened when the delayed step runs, in the order given. Each worklet has its own `try`,
        // so one that fails doesn't stop the next.
        for (const worklet of Array.from(this.open(worklets, 'motion') as Call[]))
          try {
            this.run(worklet);
          } catch {
            // told already
          }
      }),
    // The result is opened for the script before it is returned; an error in the worklet reaches
    // the caller after it has been reported.
    runOnUISync: (worklet: unknown) => this.open(this.run(this.open(worklet, 'motion') as Call), 'script'),
    runOnRuntimeSyncWithId: (_id: number, worklet: unknown) =>
      this.open(this.run(this.open(worklet, 'motion') as Call), 'script'),
    // The worklet is opened now and only its run is delayed. The id is ignored, as there is one
    // second engine.
    scheduleOnRuntimeWithId: (_id: number, worklet: unknown) =>
      this.runLater(this.open(worklet, 'motion') as Call),
    scheduleOnRN: (called: Call | Copied, args: unknown) => {
      const origin = called instanceof Copied ? called : this.origins.get(called);
      // `called` may be a wrapper, a function that the second engine got from one, or a plain
      // function. The original is preferred, so the call runs in the script's engine. Arguments
      // are opened before the delay and no arguments count as an empty list.
      const run = origin?.extra.original ?? (this.open(called, 'script') as Call);
      const values = args ? Array.from(this.open(args, 'script') as unknown[]) : [];
      this.inside.later(() => run(...values));
    },
    handlePromise: (called: Call, value: unknown) => {
      const run = this.origins.get(called)?.extra.original ?? called;
      this.inside.later(() => run(this.open(value, 'script')));
    },
    getStaticFeatureFlag: () => false,
    setDynamicFeatureFlag() {},
    getUIRuntimeHolder: () => this.inside.engine.copy({}),
    getUISchedulerHolder: () => this.inside.engine.copy({}),
    createWorkletRuntime: () => this.inside.engine.copy({}),
    reportFatalErrorOnJS: (message: string, _stack: string, name: string) =>
      this.inside.fault(new Error(`${name}: ${message}`)),
  };

  /** The native half of the kit that animates. */
  private readonly motionKit: Scope = {
    registerEventHandler: (run: unknown, event: string, tag: number) => {
      // One counter serves event handlers, keyboard subscriptions and sensors, so an id is not
      // given twice among them.
      this.listeners.set(++this.lastId, { run, event, tag });
      return this.lastId;
    },
    unregisterEventHandler: (id: number) => void this.listeners.delete(id),
    getStaticFeatureFlag: () => false,
    setDynamicFeatureFlag() {},
    getSettledUpdates: () => this.inside.engine.copy([]),
    // Hands out an id and stores nothing, so no keyboard event comes from here.
    subscribeForKeyboardEvents: () => ++this.lastId,
    unsubscribeFromKeyboardEvents() {},
    registerSensor: () => ++this.lastId,
    unregisterSensor() {},
    configureLayoutAnimationBatch() {},
    setShouldAnimateExitingForTag() {},
    markNodeAsRemovable() {},
    unmarkNodeAsRemovable() {},
  };

  /** An event of a view, for those who listen beside the script. */
  tell(tag: number, event: string, payload: Scope) {
    const name = `${tag}${event}`;
    // A copy of the list, so handlers may register or unregister others while it is walked
    // through.
    for (const listener of Array.from(this.listeners.values())) {
      const isMeant =
        listener.event === name || (listener.event === event && [tag, -1].includes(listener.tag));
      if (!isMeant) continue;
      try {
        // Copied anew for each listener, so that changes by one are not seen by the next.
        // `eventName` carries the tag in front, as in `12onScroll`.
        const told = this.engine.copy({ ...payload, eventName: name });
        this.run(() => (this.open(listener.run, 'motion') as Call)(performance.now(), told));
      } catch {
        // told already
      }
    }
  }
}
