/*
 * Plays the native side of gesture recognition: the script registers handlers through
 * RNGestureHandlerModule, and a simulated finger then leads them through their states. A handler
 * can be met only once it is attached to a view, since `under` looks for handlers on the touched
 * view and its parents. Drags let several handlers compete until one wins, whereas pinches and
 * taps run through at once. All of them report through `enter`, which changes the state, and
 * `update`, which doesn't; both share the handlers in `all`.
 */
import { type Scope, taken } from './engine';
import type { Inside, Native } from './inside';
import type { View } from './view';
import type { Views } from './views';

interface Config {
  enabled?: boolean;
  activateAfterLongPress?: number; // ms
  numberOfTaps?: number;
  minDist?: number; // points
  /**
   * Start is the lower limit and End the upper one: crossing either begins the drag, or rules it
   * out for the fail offsets below.
   */
  activeOffsetXStart?: number;
  activeOffsetXEnd?: number;
  activeOffsetYStart?: number;
  activeOffsetYEnd?: number;
  failOffsetXStart?: number;
  failOffsetXEnd?: number;
  failOffsetYStart?: number;
  failOffsetYEnd?: number;
}
interface Handler {
  name: string;
  tag: number;
  config: Config;
  /**
   * The view's tag, unset until the gesture is attached.
   */
  view?: number;
  isScripted: boolean; // its events go to the script, not to what runs beside it
  state: number;
}
export interface Point {
  x: number;
  y: number;
}

/**
 * The numbers are those of react-native-gesture-handler, whose script compares them; they can't be
 * renumbered here.
 */
const state = { undetermined: 0, failed: 1, began: 2, cancelled: 3, active: 4, end: 5 };
const slop = 10; // points that a finger moves without meaning it
const stepTime = 16; // ms

/**
 * A limit left out is never crossed, but 0 is a real one. Standing exactly on a limit isn't beyond
 * it.
 */
const isBeyond = (way: number, start?: number, end?: number) =>
  (start !== undefined && way < start) || (end !== undefined && way > end);

/** What a finger's way so far makes of a drag, by the rules that the gesture was given. */
function judge({ config }: Handler, { x, y }: Point): 'drag' | 'other' | 'unclear' {
  const way = Math.hypot(x, y);
  // Never a drag by movement: only a finger that was held long enough starts it, before the first
  // step in `drag`. Moving more than 10 points first rules it out.
  if (config.activateAfterLongPress) return way > slop ? 'other' : 'unclear';
  const { activeOffsetXStart, activeOffsetXEnd, activeOffsetYStart, activeOffsetYEnd } = config;
  // Failing goes before starting: with failOffsetYEnd 5 and activeOffsetXEnd 10, a finger at (12,
  // 8) is no drag.
  if (isBeyond(x, config.failOffsetXStart, config.failOffsetXEnd)) return 'other';
  if (isBeyond(y, config.failOffsetYStart, config.failOffsetYEnd)) return 'other';
  // Any active offset switches the distance rule off. Without one, 10 points in any direction are
  // enough, unless minDist says otherwise.
  const hasOwnRule = [activeOffsetXStart, activeOffsetXEnd, activeOffsetYStart, activeOffsetYEnd].some(
    each => each !== undefined,
  );
  const isDrag =
    isBeyond(x, activeOffsetXStart, activeOffsetXEnd) ||
    isBeyond(y, activeOffsetYStart, activeOffsetYEnd) ||
    (!hasOwnRule && way >= (config.minDist ?? slop));
  return isDrag ? 'drag' : 'unclear';
}

const pause = () =>
  new Promise<void>(resolve => {
    setTimeout(resolve, stepTime);
  });

/** Drags, pinches and taps that a kit recognises in native code, each with the number that the script gave it. */
export function gestures(inside: Inside, views: () => Views) {
  const all = new Map<number, Handler>();

  /** The finger's place in the view itself, as the kit tells it beside the one on the screen. */
  const within = (view: number | undefined, { absoluteX, absoluteY }: Scope) => {
    // Pinches tell no place on the screen; spreading undefined then adds nothing to their payload.
    if (typeof absoluteX !== 'number' || typeof absoluteY !== 'number') return undefined;
    const { x, y } = (view !== undefined && views().find(view)?.life.at) || { x: 0, y: 0 };
    return { x: absoluteX - x, y: absoluteY - y };
  };

  const tell = (handler: Handler, event: string, details: object) => {
    // Details come later and win over the defaults, as the two pointers of a pinch do.
    const payload = {
      handlerTag: handler.tag,
      state: handler.state,
      numberOfPointers: 1,
      pointerType: 0,
      ...details,
      ...within(handler.view, details as Scope),
    };
    if (handler.isScripted) inside.emit(event, payload);
    else if (handler.view !== undefined) views().onEvent(handler.view, event, payload);
  };
  // The state is set before telling, because the payload reads it from the handler. Ending an
  // active drag tells state 5 with oldState 4, and the handler then rests at 0, so that its next
  // beginning starts from undetermined.
  const enter = (handler: Handler, next: number, details: object) => {
    const oldState = handler.state;
    handler.state = next;
    tell(handler, 'onGestureHandlerStateChange', { ...details, oldState });
    if (next !== state.began && next !== state.active) handler.state = state.undetermined;
  };
  const update = (handler: Handler, details: object) => tell(handler, 'onGestureHandlerEvent', details);

  const ofView = (view: View, name: string) =>
    Array.from(all.values()).filter(
      each => each.name === name && each.view === view.tag && each.config.enabled !== false,
    );
  /** Those that a finger on this view may mean, the innermost first. */
  function under(view: View, name: string): Handler[] {
    const found: Handler[] = [];
    // Climbing from the view to its parents gives the order that lets inner gestures win over
    // outer ones.
    for (let each: View | undefined = view; each; each = each.parent) found.push(...ofView(each, name));
    return found;
  }

  const place = (at: Point, way: Point, speed: Point = { x: 0, y: 0 }) => ({
    absoluteX: at.x + way.x,
    absoluteY: at.y + way.y,
    translationX: way.x,
    translationY: way.y,
    velocityX: speed.x,
    velocityY: speed.y,
  });

  /** A finger comes down, moves and lifts; false when no gesture takes it. */
  async function drag(view: View, at: Point, by: Point, holding: number): Promise<boolean> {
    // At least 4 steps, of at most 15 points each: 100 points sideways make 7 steps of about 14.3,
    // at a speed of about 893 points a second.
    const steps = Math.max(4, Math.ceil(Math.hypot(by.x, by.y) / 15));
    const step = { x: by.x / steps, y: by.y / steps };
    const speed = { x: (step.x * 1000) / stepTime, y: (step.y * 1000) / stepTime };
    // Those still in the running; whoever fails leaves, and is neither judged nor told again in
    // this drag.
    let open = under(view, 'PanGestureHandler');
    let winner: Handler | undefined;
    let start: Point = { x: 0, y: 0 }; // ways count from where the drag was recognised
    const take = (handler: Handler, way: Point) => {
      // The rivals hear that they are cancelled before the winner becomes active, so no two drags
      // are active at once.
      for (const other of open) if (other !== handler) enter(other, state.cancelled, place(at, way));
      winner = handler;
      // From here on translations count anew: the winner begins at 0 instead of jumping by the way
      // that it took to recognise it.
      start = way;
      enter(handler, state.active, place(at, { x: 0, y: 0 }));
    };
    for (const handler of open) enter(handler, state.began, place(at, start));
    // The first whose time the finger was held for, the innermost before others; it wins before
    // the finger moves.
    const held = open.find(({ config: { activateAfterLongPress: time } }) => time && time <= holding);
    if (held) take(held, start);
    for (let done = 1; done <= steps; done++) {
      await pause();
      const way = { x: step.x * done, y: step.y * done };
      // A function, since `take` may change `start` within the same step.
      const moved = () => place(at, { x: way.x - start.x, y: way.y - start.y }, speed);
      for (const handler of winner ? [] : open) {
        const judged = judge(handler, way);
        if (judged === 'drag') {
          // The first to see a drag wins, and the rest aren't judged in this step or later.
          take(handler, way);
          break;
        }
        if (judged === 'other') {
          enter(handler, state.failed, moved());
          // Makes a new array, so the loop over the old one skips nobody.
          open = open.filter(each => each !== handler);
        }
      }
      // Runs in the step of the recognition, too, then with a translation of 0.
      if (winner) update(winner, moved());
      if (done < steps) continue;
      if (winner) enter(winner, state.end, moved());
      else for (const handler of open) enter(handler, state.failed, moved());
    }
    // On false the caller scrolls or turns the page instead.
    return winner !== undefined;
  }

  /** Two fingers; false when nobody waits for them. */
  function pinch(view: View, at: Point, scale: number): boolean {
    // Only the innermost gesture takes the pinch.
    const [handler] = under(view, 'PinchGestureHandler');
    if (!handler) return false;
    const details = (size: number) => ({
      scale: size,
      focalX: at.x,
      focalY: at.y,
      velocity: 1,
      numberOfPointers: 2,
    });
    enter(handler, state.began, details(1));
    enter(handler, state.active, details(1));
    // Halfway, then all the way: a scale of 3 tells 2 and then 3.
    for (const share of [0.5, 1]) update(handler, details(1 + (scale - 1) * share));
    enter(handler, state.end, details(scale));
    return true;
  }

  function tap(view: View, at: Point) {
    // Taps don't compete: each fitting gesture on the view and its parents gets the whole
    // sequence. Those that wait for several taps hear nothing.
    for (const handler of under(view, 'TapGestureHandler').filter(
      ({ config }) => (config.numberOfTaps ?? 1) === 1,
    ))
      for (const next of [state.began, state.active, state.end])
        enter(handler, next, place(at, { x: 0, y: 0 }));
  }

  /** Every gesture once, back to where it began. */
  function stir() {
    const at = { x: 50, y: 200 };
    // Goes through a copy, as listeners may create gestures while they are told; these aren't
    // stirred in the same round.
    for (const handler of Array.from(all.values())) {
      if (handler.view === undefined || handler.config.enabled === false || !views().find(handler.view))
        continue;
      // One set of details for every kind of gesture; the scale of 1 leaves pinched things as
      // large as they were.
      const details = (x: number, y: number) => ({
        ...place(at, { x, y }),
        scale: 1,
        focalX: 0,
        focalY: 0,
        duration: 100,
      });
      enter(handler, state.began, details(0, 0));
      enter(handler, state.active, details(0, 0));
      for (const [x, y] of [
        [10, 0],
        [80, 10],
        [-80, 60],
        [0, 0],
      ] as const)
        update(handler, details(x, y));
      enter(handler, state.end, details(0, 0));
    }
  }

  /** Lies in a row wider than the screen that a finger moves, as if it scrolled. */
  const isInWideRow = (view: View) =>
    under(view, 'PanGestureHandler').some(({ view: row }) => {
      const width = (row !== undefined && views().find(row)?.life.box.width) || 0;
      // A row exactly as wide as the screen doesn't count.
      return width > views().size.width;
    });

  const module: Native = {
    install: () => true,
    // Creating one under a tag already in use replaces the old one, and with it the view it was
    // attached to.
    createGestureHandler: (name: string, tag: number, config: Scope) =>
      void all.set(tag, { name, tag, config: taken(config), isScripted: true, state: state.undetermined }),
    attachGestureHandler: (tag: number, view: number, receiver: number) => {
      const handler = all.get(tag);
      // Changes the handler in place: a receiver above 2 sends its events to the script, others go
      // through the view.
      if (handler) Object.assign(handler, { view, isScripted: receiver > 2 });
      else inside.fault(new Error(`There is no gesture ${tag} to attach`));
    },
    updateGestureHandler: (tag: number, config: Scope) => {
      const handler = all.get(tag);
      // Replaces the settings as a whole instead of merging them. A drag under way judges by the
      // new ones from its next step on.
      if (handler) handler.config = taken(config);
    },
    // A drag under way still holds the handler and goes on telling it; only later fingers miss it.
    dropGestureHandler: (tag: number) => void all.delete(tag),
  };
  return {
    modules: { RNGestureHandlerModule: module },
    expo: {} as Record<string, Native>,
    drag,
    pinch,
    tap,
    stir,
    isInWideRow,
  };
}
