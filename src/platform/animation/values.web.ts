import { type Animation, isAnimation, play } from './animations.web';

/** A value that styles follow without a redraw of their components. */
export interface SharedValue<T> {
  value: T;
  get(): T;
  set(next: T | ((before: T) => T)): void;
}

let reading: Set<Cell<unknown>> | undefined;

export class Cell<T> implements SharedValue<T> {
  readonly followers = new Set<() => void>();
  private stop?: () => void;

  constructor(private current: T) {}

  get value(): T {
    return this.get();
  }

  set value(next: T) {
    this.set(next);
  }

  get(): T {
    reading?.add(this as Cell<unknown>);
    return this.current;
  }

  set(next: T | ((before: T) => T)): void {
    const wanted = typeof next === 'function' ? (next as (before: T) => T)(this.current) : next;
    this.cancel();
    if (isAnimation(wanted)) this.stop = play(wanted, Number(this.current), value => this.put(value as T));
    else this.put(wanted);
  }

  cancel(): void {
    this.stop?.();
    this.stop = undefined;
  }

  private put(next: T): void {
    if (Object.is(next, this.current)) return;
    this.current = next;
    for (const follow of this.followers) follow();
  }
}

/** Runs a function again and again, and tells when a value that it read has changed. */
export class Reader {
  private sources = new Set<Cell<unknown>>();

  constructor(private readonly changed: () => void) {}

  read<T>(compute: () => T): T {
    const outer = reading;
    const found = new Set<Cell<unknown>>();
    reading = found;
    try {
      return compute();
    } finally {
      reading = outer;
      for (const source of this.sources) if (!found.has(source)) source.followers.delete(this.changed);
      for (const source of found) source.followers.add(this.changed);
      this.sources = found;
    }
  }

  end(): void {
    for (const source of this.sources) source.followers.delete(this.changed);
    this.sources.clear();
  }
}

/** What an animation leads to, for a first drawing that shows it at rest. */
export const atRest = <T>(wanted: T): T =>
  isAnimation(wanted) ? ((wanted as Animation).target as T) : wanted;

/** A value worked out from others. */
export class DerivedCell<T> extends Cell<T> {
  private readonly reader = new Reader(() => this.refresh());
  private wanted: T;

  constructor(private compute: () => T) {
    const first = atRest(compute());
    super(first);
    this.wanted = first;
  }

  follow(compute: () => T): void {
    this.compute = compute;
    this.refresh();
  }

  end(): void {
    this.reader.end();
    this.cancel();
  }

  private refresh(): void {
    const next = this.reader.read(this.compute);
    const target = atRest(next);
    if (Object.is(target, this.wanted)) return; // there already, or on its way
    this.wanted = target;
    this.set(next);
  }
}
