import fs from 'node:fs';
import path from 'node:path';
import { isNativeError } from 'node:util/types';

import { leftOutKits } from '../config/kits.cjs';
import { animated } from './animated';
import { Disk } from './disk';
import { type Call, Engine, Held, type Scope } from './engine';
import { installExpo } from './expo';
import type { System } from './expoSpecs';
import { gestures } from './gestures';
import type { BuildFacts, Inside, Native, Note } from './inside';
import { prepareLayout } from './layout';
import { makeNativeModules } from './native';
import { watchModules } from './script';
import { accounts } from './services/accounts';
import { dates } from './services/dates';
import { commonScreen, device, findDirection, insets } from './services/device';
import { dialogs } from './services/dialogs';
import { drawnPictures } from './services/drawnPictures';
import { files } from './services/files';
import { kept, prepareDatabases } from './services/kept';
import { keyboard } from './services/keyboard';
import { links } from './services/links';
import { network } from './services/network';
import { pickers } from './services/pickers';
import { pictures } from './services/pictures';
import { players } from './services/players';
import { type Posted, type Push, pushes } from './services/pushes';
import { store } from './services/store';
import { systemViews } from './services/systemViews';
import { webPages } from './services/webPages';
import { makeScheduler, makeTimers } from './timers';
import { Views } from './views';
import { Worklets } from './worklets';

export interface PhoneOptions {
  system: System;
  systemVersion?: number; // Android's API level, or iOS' version
  build: string; // folder of the built script
  siteUrl: string;
  courses?: 'learndash' | 'tutor' | 'memberpress'; // the customer's course system
  disk?: Disk; // of an earlier start
  isOnline?: boolean;
  language?: string; // of the phone, as in "ar"
  screen?: { width: number; height: number }; // points
  textScale?: number; // 2 for members who read at 200 %
  url?: string; // the link, push message or notification that starts the app
  push?: Push;
  posted?: Posted;
}

/** Stands in the script for the address of the site, which is known when a phone starts. */
const siteAddress = 'http://site.of-the-phone.test';

/** The tested script holds every course system, a customer's build that of its site, by facts that stand in the script. */
const withCourses = (script: string, courses: PhoneOptions['courses'] = 'learndash'): string =>
  script.replace(/\bis_(learndash|tutor|memberpress)_app:!0/g, (fact, system) =>
    system === courses ? fact : fact.replace('!0', '!1'),
  );

/** A native object on its way to the second engine. */
class Boxed extends Held {
  constructor(private readonly object: unknown) {
    super();
  }
  unbox() {
    return this.object;
  }
}

/** Starts the app on a phone of its own, with the very script that members get. */
export async function startPhone(options: PhoneOptions) {
  await Promise.all([prepareLayout(), prepareDatabases()]);
  const { system, build, siteUrl, disk = new Disk() } = options;
  const { systemVersion = system === 'ios' ? 17.5 : 34, language = 'en', textScale = 1 } = options;
  const read = (file: string) =>
    fs.readFileSync(path.join(build, file), 'utf8').replaceAll(siteAddress, siteUrl);
  const record = JSON.parse(read('record.json')) as Parameters<typeof leftOutKits>[0];
  const leftOut = leftOutKits(record, system);
  const facts = JSON.parse(read('app.json')) as BuildFacts;
  const screen = { ...commonScreen, ...options.screen };
  const owner = { screen, language, textScale, isRtl: findDirection(disk, facts, system, language) };

  const engine = new Engine();
  const { scope } = engine;
  const faults: Error[] = [];
  const notes: Note[] = [];
  const log: string[] = [];
  const callable: Record<string, () => Record<string, Call>> = {};
  const fault = (what: unknown) => {
    faults.push(isNativeError(what) ? what : new Error(String(what)));
  };
  /** What the script throws goes to its own handler, as on a phone. */
  const report = (error: unknown) => {
    const { reportFatalError } = (scope.ErrorUtils ?? {}) as { reportFatalError?: Call };
    if (reportFatalError) reportFatalError(error);
    else fault(error);
  };
  const timers = makeTimers(report);

  const inside: Inside = {
    system,
    systemVersion,
    engine,
    disk,
    facts,
    notes,
    note: (call, ...details) => void notes.push({ call, details }),
    later: timers.later,
    call: (module, method, ...values) =>
      timers.later(() => callable[module]?.()[method]?.(...values.map(engine.copy))),
    emit: (event, ...values) => inside.call('RCTDeviceEventEmitter', 'emit', event, ...values),
    fault,
  };

  const motion = animated(inside, () => views);
  const connection = network(inside, options);
  const questions = dialogs(inside);
  const parts = {
    device: device(inside, owner),
    network: connection,
    files: files(inside),
    kept: kept(inside),
    pickers: pickers(inside, questions.askPermission),
    players: players(inside, (tag, event) => {
      const view = views.find(tag);
      if (view) views.tell(view, event);
    }),
    pictures: pictures(inside, connection.download),
    pushes: pushes(inside, options),
    store: store(inside),
    links: links(inside, options),
    dialogs: questions,
    dates: dates(inside, () => views, questions.ask),
    gestures: gestures(inside, () => views),
    accounts: accounts(inside),
    motion,
  };
  const all = Object.values(parts);
  const merged = (name: 'modules' | 'expo') =>
    Object.assign({}, ...all.map(part => part[name])) as Record<string, Native>;
  const objects: Record<string, () => Native> = { ...parts.kept.objects, ...parts.store.objects };

  // The engine's own part, before any script runs.
  Object.assign(scope, timers.forScript, {
    global: scope,
    RN$Bridgeless: true,
    __RUNTIME_KIND: 1,
    process: engine.copy({ env: { NODE_ENV: 'production' } }),
    performance: {
      now: () => performance.now(),
      mark() {},
      measure() {},
      timeOrigin: performance.timeOrigin,
    },
    nativePerformanceNow: () => performance.now(),
    nativeLoggingHook: (message: string) => void log.push(message),
    queueMicrotask: (work: Call) =>
      queueMicrotask(() => {
        try {
          work();
        } catch (error) {
          report(error);
        }
      }),
    HermesInternal: {
      getRuntimeProperties: () => ({}),
      hasPromise: () => true,
      enablePromiseRejectionTracker() {},
      useEngineQueue: () => true,
      hasToStringTag: () => true,
    },
    TextEncoder,
    btoa,
    atob,
    nativeRuntimeScheduler: makeScheduler(timers.later),
    RN$registerCallableModule: (name: string, make: () => Record<string, Call>) => {
      callable[name] = make;
    },
  });

  const views = new Views(inside, { ...screen, insets: insets[system], ...owner });
  const worklets = new Worklets(inside, views);
  const tellWorklets = views.onEvent;
  views.onEvent = (tag, event, payload) => {
    tellWorklets(tag, event, payload);
    motion.tell(tag, event, payload);
  };

  const keys = keyboard(inside, views);
  const pages = webPages(inside, views, keys);
  const ownViews = systemViews(inside, views);
  views.onAppear = view => {
    pages.appear(view);
    ownViews.appear(view);
    keys.appear(view);
  };
  const drawn = drawnPictures(inside, views, parts.pictures.measure, screen.scale);
  views.onShow = () => {
    keys.check();
    drawn.check();
  };
  views.onCommand = (view, command, args) => {
    pages.command(view, command, args);
    ownViews.command(view, command, args);
    keys.command(view, command);
  };

  installExpo(inside, merged('expo'));
  const findModule = makeNativeModules(
    inside,
    {
      ...merged('modules'),
      // Every flag has its usual value.
      NativeReactNativeFeatureFlagsCxx: new Proxy({}, { get: () => () => null }),
      NativeDOMCxx: views.document,
      NativeMicrotasksCxx: { queueMicrotask: scope.queueMicrotask },
      WorkletsModule: {
        installTurboModule: () => {
          (scope.__installWorklets as Call)();
          return true;
        },
        start: () => true,
      },
      ReanimatedModule: { installTurboModule: () => true },
      NitroModules: {
        install: () => {
          scope.NitroModulesProxy = {
            version: '0.37.2',
            buildType: 'release',
            createHybridObject: (name: string) => {
              const make = objects[name];
              if (make) return engine.copy(make());
              throw engine.copy(new Error(`There is no native object ${name}`)) as Error;
            },
            hasHybridObject: (name: string) => name in objects,
            isHybridObject: () => false,
            hasNativeState: () => true,
            updateMemorySize() {},
            box: (object: unknown) => new Boxed(object),
          };
        },
      },
    },
    leftOut,
  );
  scope.__turboModuleProxy = findModule;
  scope.nativeModuleProxy = new Proxy(
    {},
    { get: (_, name) => (typeof name === 'string' ? findModule(name) : undefined) },
  );

  const modules = watchModules(engine);
  watchErrors(scope, fault);
  try {
    engine.run(withCourses(read('app.js'), options.courses), path.join(build, 'app.js'));
    callable.AppRegistry?.().runApplication?.('main', engine.copy({ rootTag: 1, initialProps: {} }));
  } catch (error) {
    report(error);
  }

  /** The system ends the app, at once. What it has kept stays on the disk. */
  const end = () => {
    timers.end();
    parts.network.end();
    parts.files.end();
  };
  return {
    ...parts,
    webPages: pages,
    keyboard: keys,
    turnPage: ownViews.turnPage,
    system,
    disk,
    views,
    worklets,
    modules,
    faults,
    notes,
    log,
    engine,
    end,
    /** The member unfolds the phone, or folds it. */
    fold(size: { width: number; height: number }) {
      views.resize(size);
      parts.device.tellSize(size);
    },
    /** The member leaves the app, and some time later the system ends it. */
    async close() {
      parts.device.go('back');
      await new Promise(resolve => {
        setTimeout(resolve, 300);
      });
      end();
    },
  };
}

export type Phone = Awaited<ReturnType<typeof startPhone>>;

/** The script's own handler of errors gets what nobody has caught: so do we. */
function watchErrors(scope: Scope, fault: (error: unknown) => void) {
  let utils: Scope | undefined;
  Object.defineProperty(scope, 'ErrorUtils', {
    configurable: true,
    get: () => utils,
    set: (given: Scope) => {
      utils = given;
      const setHandler = given.setGlobalHandler as Call;
      given.setGlobalHandler = (handler: Call) =>
        setHandler((error: unknown, isFatal: unknown) => {
          fault(error);
          handler(error, isFatal);
        });
    },
  });
}
