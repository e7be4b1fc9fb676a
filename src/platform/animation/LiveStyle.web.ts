/*
 * Turns a function that computes a style into plain values that listeners can put on screen.
 * Reader reports that shared values changed, changeSoon gathers such reports, change computes the
 * style anew and publish tells the listeners. Animations found in the style are played place by
 * place, and their frames publish too. Calling end stops them and the reader.
 */
import { type Animation, isAnimation, play } from './animations.web';
import { atRest, Reader } from './values.web';

type Values = Record<string, unknown>;
type Listener = (values: Values, hasSameNames: boolean) => void;

/**
 * Each value has a place: its name, or index and key within a transform, so [{ translateY: -60 }]
 * has the place '0 translateY'.
 */
const mapStyle = (style: Values, change: (value: unknown, place: string) => unknown): Values =>
  Object.fromEntries(
    Object.entries(style).map(([name, value]) => [
      name,
      name === 'transform' && Array.isArray(value)
        ? value.map((step: Values, index) =>
            Object.fromEntries(
              Object.entries(step).map(([key, each]) => [key, change(each, `${index} ${key}`)]),
            ),
          )
        : change(value, name),
    ]),
  );

/** As on phones, neither keys nor screen readers reach what has faded away and takes no touches. */
const hideFaded = (style: Values): Values =>
  style.opacity === undefined || style.pointerEvents === undefined
    ? style
    : {
        ...style,
        visibility: style.opacity === 0 && style.pointerEvents === 'none' ? 'hidden' : 'inherit',
      };

/** A style that follows shared values: what shows it changes without being drawn again. */
export class LiveStyle {
  values: Values;
  private readonly listeners = new Set<Listener>();
  private readonly shown = new Map<string, unknown>(); // by place in the style
  private readonly moving = new Map<string, { animation: Animation; stop(): void }>();
  private readonly reader = new Reader(() => this.changeSoon());
  /**
   * The style as computed, animations included; shown holds the values that stand for them at the
   * moment.
   */
  private wanted: Values = {};
  private isWaiting = false;

  constructor(private compute: () => Values) {
    const values = mapStyle(compute(), atRest);
    this.values = hideFaded(values);
    mapStyle(values, (value, place) => this.shown.set(place, value));
  }

  follow(compute: () => Values): void {
    this.compute = compute;
    this.change();
  }

  end(): void {
    this.reader.end();
    for (const { stop } of this.moving.values()) stop();
    this.moving.clear();
  }

  onChange(listener: Listener): () => void {
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
    };
  }

  /** Values that change together make one change. */
  private changeSoon(): void {
    if (this.isWaiting) return;
    this.isWaiting = true;
    void Promise.resolve().then(() => {
      // Reset first, so that a value set during the change asks for another one.
      this.isWaiting = false;
      this.change();
    });
  }

  private change(): void {
    this.wanted = this.reader.read(this.compute);
    const places = new Set<string>();
    mapStyle(this.wanted, (value, place) => {
      places.add(place);
      this.bring(place, value);
    });
    // A forgotten place that returns later has no start and takes its target at once.
    for (const place of this.shown.keys()) if (!places.has(place)) this.shown.delete(place);
    this.publish();
  }

  private bring(place: string, value: unknown): void {
    const before = this.moving.get(place);
    if (isAnimation(value)) {
      // A redraw builds a new animation with an equal target. The running one goes on, so a fade
      // halfway to 0 does not start again.
      if (before?.animation.target === value.target) return;
      const start = this.shown.get(place);
      before?.stop();
      // With nothing to move from, or already there, the target is set without playing.
      if (start === undefined || start === value.target) {
        this.moving.delete(place);
        this.shown.set(place, value.target);
        return;
      }
      const stop = play(value, Number(start), now => {
        this.shown.set(place, now);
        this.publish();
      });
      this.moving.set(place, { animation: value, stop });
    } else {
      before?.stop();
      this.moving.delete(place);
      this.shown.set(place, value);
    }
  }

  private publish(): void {
    const next = hideFaded(mapStyle(this.wanted, (_value, place) => this.shown.get(place)));
    // Equal results end here, so listeners are not called for nothing.
    if (JSON.stringify(next) === JSON.stringify(this.values)) return;
    const hasSameNames = Object.keys(next).join() === Object.keys(this.values).join();
    this.values = next;
    for (const listener of this.listeners) listener(next, hasSameNames);
  }
}
