import type { Disk } from './disk';
import type { Engine, Scope } from './engine';
import type { System } from './expoSpecs';

/** What `expo config` says of a build: its native half is made from it. */
export interface BuildFacts extends Scope {
  name: string;
  version: string;
  ios?: { infoPlist?: { ExpoLocalization_supportsRTL?: boolean } };
}

/** A call that left the script, for tests to look at. */
export interface Note {
  call: string;
  details: unknown[];
}

/** What each part of the phone knows of it. */
export interface Inside {
  readonly system: System;
  readonly systemVersion: number; // Android's API level, or iOS' version
  readonly engine: Engine;
  readonly disk: Disk;
  readonly facts: BuildFacts;
  readonly notes: Note[];
  note(call: string, ...details: unknown[]): void;
  /** Like a process's own timers: they end with the app. */
  later(work: () => void, milliseconds?: number): void;
  /** Calls a module that the script has registered for native code. */
  call(module: string, method: string, ...values: unknown[]): void;
  /** An event for whoever listens in the script. */
  emit(event: string, ...values: unknown[]): void;
  /** What must not happen: a test that sees one fails. */
  fault(what: unknown): void;
}

/** Native code by the names that the script calls: functions, constants, and classes. */
export type Native = Record<string, unknown>;
