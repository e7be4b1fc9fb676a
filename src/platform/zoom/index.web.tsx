/*
 * Zooms in the browser by listening on the DOM element itself. Touch moves, mouse drags and wheel
 * pinches all end in `draw`, which keeps the current zoom in the effect's closure and writes it
 * straight to the style, without a React render. Each touch move is measured from the one before,
 * not from the start of the gesture. `hasMoved` lets a click count as a tap only if nothing was
 * dragged or pinched since the pointer came down.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Point } from '../types';
import { useEffectEvent } from '../useEffectEvent';
import { moveTo, whole, type Zoom, zoomAt } from './geometry';
import type { ZoomViewProps } from './types';

const middleOf = (touches: TouchList): Point => {
  const all = [...touches];
  const mean = (pick: (touch: Touch) => number) =>
    all.reduce((sum, touch) => sum + pick(touch), 0) / all.length;
  return { x: mean(touch => touch.clientX), y: mean(touch => touch.clientY) };
};

const spread = ([first, second]: TouchList) =>
  first && second ? Math.hypot(first.clientX - second.clientX, first.clientY - second.clientY) : 0;

/**
 * A deltaY of -100 gives exp(1), about 2.7 times the size; +100 undoes it.
 */
const wheelStep = 100; // of a touchpad's pinch, for e times the size

/** Enlarges what it holds with two fingers, or a touchpad's pinch; one finger or the mouse then moves it. */
export function ZoomView({ maximum, onZoom, onTap, style, children }: ZoomViewProps) {
  const box = useRef<View>(null);
  const held = useRef<View>(null);
  // These read the newest props, so the effect can run once and keep its zoom; running it again
  // would start from `whole`.
  const tell = useEffectEvent((isZoomed: boolean) => onZoom?.(isZoomed));
  const tap = useEffectEvent(() => onTap?.());
  const most = useEffectEvent(() => maximum);

  useEffect(() => {
    const frame = box.current as unknown as HTMLElement;
    const picture = held.current as unknown as HTMLElement;
    let zoom = whole;
    let last: { place: Point; distance: number } | undefined;
    let hasMoved = false;

    const draw = (next: Zoom) => {
      const wasZoomed = zoom.scale > 1;
      zoom = next;
      picture.style.transform = `translate(${zoom.x}px, ${zoom.y}px) scale(${zoom.scale})`;
      const isZoomed = zoom.scale > 1;
      if (isZoomed !== wasZoomed) tell(isZoomed);
    };
    const zoomTo = (factor: number, { x, y }: Point) => {
      const { left, top, width, height } = frame.getBoundingClientRect();
      const focus = { x: x - left - width / 2, y: y - top - height / 2 };
      draw(zoomAt(zoom, factor, focus, { width, height }, most()));
    };
    const moveBy = (from: Point, to: Point) => {
      const size = { width: frame.clientWidth, height: frame.clientHeight };
      draw(moveTo(zoom.x + to.x - from.x, zoom.y + to.y - from.y, zoom.scale, size));
    };

    const begin = ({ touches }: TouchEvent) => {
      // Also runs when a finger lifts: `touches` then holds those that remain, and measuring anew
      // keeps the picture from jumping to their middle.
      last = touches.length > 0 ? { place: middleOf(touches), distance: spread(touches) } : undefined;
      hasMoved ||= touches.length > 1;
    };
    const follow = (event: TouchEvent) => {
      const { touches } = event;
      // One finger on a whole picture is left to the browser, for scrolling.
      if (!last || (touches.length < 2 && zoom.scale === 1)) return;
      if (event.cancelable) event.preventDefault(); // neither the pages nor the page move
      hasMoved = true;
      const now = { place: middleOf(touches), distance: spread(touches) };
      // Fingers going from 100 to 150 pixels apart give a factor of 1.5. With one finger the
      // distance is 0, and only the move is left.
      if (last.distance > 0 && now.distance > 0) zoomTo(now.distance / last.distance, now.place);
      moveBy(last.place, now.place);
      last = now;
    };
    const drag = (event: PointerEvent) => {
      if (event.pointerType !== 'mouse' || event.buttons !== 1 || zoom.scale === 1) return;
      hasMoved = true;
      moveBy({ x: 0, y: 0 }, { x: event.movementX, y: event.movementY });
    };
    const turn = (event: WheelEvent) => {
      // Browsers report a touchpad's pinch as a wheel turn with ctrlKey set.
      if (!event.ctrlKey) return; // plain scrolling
      event.preventDefault();
      zoomTo(Math.exp(-event.deltaY / wheelStep), { x: event.clientX, y: event.clientY });
    };
    const press = () => {
      if (!hasMoved) tap();
    };
    const comeDown = () => {
      // A second finger's pointerdown clears this too, but its touchstart follows and sets it
      // again in `begin`.
      hasMoved = false;
    };

    const listening = new AbortController();
    const { signal } = listening;
    frame.addEventListener('pointerdown', comeDown, { signal });
    frame.addEventListener('touchstart', begin, { signal, passive: true });
    // In a passive listener preventDefault would do nothing.
    frame.addEventListener('touchmove', follow, { signal, passive: false });
    frame.addEventListener('touchend', begin, { signal });
    frame.addEventListener('pointermove', drag, { signal });
    frame.addEventListener('wheel', turn, { signal, passive: false });
    frame.addEventListener('click', press, { signal });
    return () => listening.abort();
  }, []);

  return (
    <View ref={box} style={[styles.box, style]}>
      <View ref={held} style={StyleSheet.absoluteFill}>
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ box: { overflow: 'hidden' } });
