import { Easing } from 'react-native';

/** A way from one number to another, as a function of the time since it began. */
interface Way {
  duration: number; // ms
  at(time: number): number; // before its end
  end: number;
}

type OnEnd = (isDone: boolean) => void; // false: something else took its place

export class Animation {
  constructor(
    readonly target: number,
    readonly leaveFrom: (start: number) => Way,
    readonly onEnd?: OnEnd,
  ) {}
}

export const isAnimation = (value: unknown): value is Animation => value instanceof Animation;

/** Whoever sets a value may set an animation in its place. */
const asNumber = (animation: Animation) => animation as unknown as number;
const asAnimation = (value: number) => value as unknown as Animation;

const mayMove = () => !matchMedia('(prefers-reduced-motion: reduce)').matches;

interface Timing {
  duration?: number; // ms
  easing?(share: number): number;
}

export function withTiming(target: number, timing: Timing = {}, onEnd?: OnEnd): number {
  const { duration = 300, easing = Easing.inOut(Easing.quad) } = timing;
  const leaveFrom = (start: number): Way => ({
    duration: mayMove() ? duration : 0,
    at: time => start + (target - start) * easing(time / duration),
    end: target,
  });
  return asNumber(new Animation(target, leaveFrom, onEnd));
}

const springPull = 0.015; // a ms
const springTime = 600; // ms after which nobody sees it move

/** Comes to rest without swinging over. */
export function withSpring(target: number): number {
  const leaveFrom = (start: number): Way => ({
    duration: mayMove() ? springTime : 0,
    at: time => target + (start - target) * (1 + springPull * time) * Math.exp(-springPull * time),
    end: target,
  });
  return asNumber(new Animation(target, leaveFrom));
}

export function withDelay(delay: number, next: number): number {
  const { target, leaveFrom, onEnd } = asAnimation(next);
  const late = (start: number): Way => {
    const way = leaveFrom(start);
    return {
      ...way,
      duration: delay + way.duration,
      at: time => (time < delay ? start : way.at(time - delay)),
    };
  };
  return asNumber(new Animation(target, late, onEnd));
}

export function withSequence(...steps: number[]): number {
  const animations = steps.map(asAnimation);
  const target = animations.at(-1)?.target ?? 0;
  const oneByOne = (start: number): Way => {
    const ways = animations.map(({ leaveFrom }, index) => leaveFrom(animations[index - 1]?.target ?? start));
    return {
      duration: ways.reduce((sum, way) => sum + way.duration, 0),
      at(time) {
        let left = time;
        const way = ways.find(({ duration }) => {
          if (left < duration) return true;
          left -= duration;
          return false;
        });
        return way ? way.at(left) : target;
      },
      end: target,
    };
  };
  return asNumber(new Animation(target, oneByOne));
}

/** `times` below 1: for ever. */
export function withRepeat(next: number, times = 2, isReversed = false): number {
  const { target, leaveFrom } = asAnimation(next);
  const again = (start: number): Way => {
    const way = leaveFrom(start);
    if (way.duration === 0) return way;
    const at = (time: number) => {
      const turn = Math.floor(time / way.duration);
      const rest = time - turn * way.duration;
      return way.at(isReversed && turn % 2 ? way.duration - rest : rest);
    };
    return {
      duration: times < 1 ? Infinity : times * way.duration,
      at,
      end: isReversed && times % 2 === 0 ? start : way.end,
    };
  };
  return asNumber(new Animation(target, again));
}

const frames = new Set<(now: number) => void>();
let isAwaited = false;

function awaitFrame() {
  if (isAwaited) return;
  isAwaited = true;
  requestAnimationFrame(now => {
    isAwaited = false;
    for (const frame of frames) frame(now);
    if (frames.size > 0) awaitFrame();
  });
}

/** Runs before each frame, until the returned function is called. */
export function onFrame(frame: (now: number) => void): () => void {
  frames.add(frame);
  awaitFrame();
  return () => {
    frames.delete(frame);
  };
}

/** Moves a number until it has arrived or the returned function is called. */
export function play(animation: Animation, start: number, show: (value: number) => void): () => void {
  const way = animation.leaveFrom(start);
  const began = performance.now();
  let isOver = false;
  const end = (isDone: boolean) => {
    if (isOver) return;
    isOver = true;
    leave();
    animation.onEnd?.(isDone);
  };
  const leave = onFrame(now => {
    const time = Math.max(0, now - began); // a frame's time may lie before the call
    show(time < way.duration ? way.at(time) : way.end);
    if (time >= way.duration) end(true);
  });
  return () => end(false);
}
