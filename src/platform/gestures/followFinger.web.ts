import type { Drag, PanGesture } from './PanGesture.web';

interface Finger {
  id: number;
  track: { x: number; y: number; time: number }[]; // where it came down, then its latest places
  isDragging: boolean;
  timer?: ReturnType<typeof setTimeout>;
}

const still = { translationX: 0, translationY: 0, velocityX: 0, velocityY: 0, absoluteX: 0, absoluteY: 0 };
const recent = 100; // ms that count for the speed

function dragOf({ track }: Finger): Drag {
  const [first, second] = track;
  const last = track.at(-1);
  if (!first || !second || !last) return still;
  const seconds = (last.time - second.time) / 1000;
  const speed = (way: number) => (seconds > 0 ? way / seconds : 0);
  return {
    translationX: last.x - first.x,
    translationY: last.y - first.y,
    velocityX: speed(last.x - second.x),
    velocityY: speed(last.y - second.y),
    absoluteX: last.x,
    absoluteY: last.y,
  };
}

/** Tells a gesture of the finger, or pressed mouse, that comes down in the box, until the returned function is called. */
export function followFinger(box: HTMLElement, latest: () => PanGesture): () => void {
  let finger: Finger | undefined;
  const listening = new AbortController();

  const take = () => {
    if (!finger) return;
    finger.isDragging = true;
    box.setPointerCapture(finger.id); // what lies below the finger takes it for no press
    const drag = dragOf(finger);
    const top = box.firstElementChild?.getBoundingClientRect().top ?? 0;
    latest().started?.({ ...drag, y: drag.absoluteY - top });
  };

  const leave = (isDone: boolean) => {
    const left = finger;
    finger = undefined;
    clearTimeout(left?.timer);
    if (!left?.isDragging) return;
    latest().ended?.(dragOf(left), isDone);
    latest().finalized?.();
  };

  const comeDown = ({ pointerId, button, clientX, clientY, timeStamp }: PointerEvent) => {
    const { isEnabled, holdingTime } = latest();
    if (finger || !isEnabled || button !== 0) return;
    const place = { x: clientX, y: clientY, time: timeStamp };
    finger = { id: pointerId, track: [place, place], isDragging: false };
    if (holdingTime) finger.timer = setTimeout(take, holdingTime);
  };

  const move = (event: PointerEvent) => {
    if (event.pointerId !== finger?.id) return;
    const { clientX: x, clientY: y, timeStamp: time } = event;
    const [first, ...rest] = finger.track;
    if (first) finger.track = [first, ...rest.filter(place => time - place.time < recent), { x, y, time }];
    if (!finger.isDragging) {
      const judged = latest().judge(dragOf(finger));
      if (judged === 'other') leave(false);
      if (judged === 'drag') take();
    }
    if (!finger?.isDragging) return;
    event.stopPropagation(); // a drag within another one goes before it
    latest().updated?.(dragOf(finger));
  };

  const { signal } = listening;
  box.addEventListener('pointerdown', comeDown, { signal });
  box.addEventListener('pointermove', move, { signal });
  box.addEventListener('pointerup', ({ pointerId }) => pointerId === finger?.id && leave(true), { signal });
  box.addEventListener('pointercancel', ({ pointerId }) => pointerId === finger?.id && leave(false), {
    signal,
  });
  // Else the browser would scroll with the finger that drags.
  const keep = (event: TouchEvent) => finger?.isDragging && event.preventDefault();
  box.addEventListener('touchmove', keep, { signal, passive: false });
  return () => {
    leave(false);
    listening.abort();
  };
}
