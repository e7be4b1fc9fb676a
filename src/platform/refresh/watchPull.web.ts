import type { Unsubscribe } from '../types';

const pullNeeded = 70; // px that a finger draws the list down
const resistance = 0.5;
const offeredFor = 3000; // ms

interface Pull {
  move(distance: number): void; // px that the spinner follows; 0 when let go
  done(): void;
  offer(isOffered: boolean): void; // a wheel turned up at the top: a mouse can't pull
}

/** Watches the list inside the frame for a pull. */
export function watchPull(frame: HTMLElement, pull: Pull): Unsubscribe {
  const list = frame.firstElementChild as HTMLElement;
  list.style.overscrollBehaviorY = 'contain'; // else the browser reloads the page
  const ends = new AbortController();
  const on = <E extends 'touchstart' | 'touchmove' | 'touchend' | 'touchcancel' | 'wheel'>(
    event: E,
    listener: (event: HTMLElementEventMap[E]) => void,
  ) => frame.addEventListener(event, listener, { passive: true, signal: ends.signal });

  let start: Touch | undefined;
  let distance = 0;
  const letGo = () => {
    start = undefined;
    distance = 0;
    pull.move(0);
  };
  on('touchstart', ({ touches }) => {
    start = list.scrollTop <= 0 ? touches[0] : undefined;
  });
  on('touchmove', ({ touches: [touch] }) => {
    if (!start || !touch) return;
    const down = touch.clientY - start.clientY;
    if (distance === 0 && Math.abs(touch.clientX - start.clientX) > down) return;
    distance = Math.max(0, down);
    pull.move(distance * resistance);
  });
  on('touchend', () => {
    if (distance >= pullNeeded) pull.done();
    letGo();
  });
  on('touchcancel', letGo);

  let timer: ReturnType<typeof setTimeout> | undefined;
  on('wheel', ({ deltaY }) => {
    clearTimeout(timer);
    pull.offer(deltaY < 0 && list.scrollTop <= 0);
    timer = setTimeout(() => pull.offer(false), offeredFor);
  });
  return () => {
    ends.abort();
    clearTimeout(timer);
  };
}
