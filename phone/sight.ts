import type { Scope } from './engine';
import type { System } from './expoSpecs';
import {
  type Box,
  isPager,
  isScrolling,
  isText,
  isTextInput,
  pageShift,
  propsOf,
  textOf,
  type View,
} from './view';
import type { Views } from './views';

/** A view as the member sees it: the part of the screen that it takes. */
export interface Seen {
  view: View;
  box: Box;
  canBePressed: boolean;
}

const cut = (box: Box, by: Box): Box => {
  const x = Math.max(box.x, by.x);
  const y = Math.max(box.y, by.y);
  return {
    x,
    y,
    width: Math.min(box.x + box.width, by.x + by.width) - x,
    height: Math.min(box.y + box.height, by.y + by.height) - y,
  };
};

export function shiftOf({ transform }: Scope): { x: number; y: number } {
  const shift = { x: 0, y: 0 };
  for (const step of Array.isArray(transform) ? (transform as Scope[]) : []) {
    if (typeof step.translateX === 'number') shift.x += step.translateX;
    if (typeof step.translateY === 'number') shift.y += step.translateY;
  }
  return shift;
}

const isHidden = (view: View, props: Scope) =>
  props.display === 'none' ||
  props.opacity === 0 ||
  (/^RNSScreen$/.test(view.name) && props.activityState === 0);

const endless: Box = { x: -1e6, y: -1e6, width: 2e6, height: 2e6 };

/** Where a view's content may stand without being cut off. In lists a member comes to the rest by scrolling. */
function frameOf(view: View, place: Box, outer: Box): Box {
  const props = propsOf(view);
  const { x: sideways, y: down } = shiftOf(props);
  if (sideways !== 0 || down !== 0) return endless; // on the move
  if (isScrolling(view)) {
    const { x, width } = cut(place, outer);
    const isWide = view.children.some(({ life }) => life.box.width > width + 1);
    return isWide ? endless : { ...endless, x, width };
  }
  return props.overflow === 'hidden' || isPager(view) ? cut(place, outer) : outer;
}

const isButton = (view: View) => Boolean(propsOf(view).onResponderRelease) && !isScrolling(view);
const showsSomething = (view: View): boolean =>
  /RawText|SVG|Image/.test(view.name) || view.children.some(showsSomething);

/** Whether more of a view is cut off than its own room around what it holds. */
function isCutOff(view: View, place: Box, frame: Box): boolean {
  const { padding, paddingHorizontal = padding, paddingStart = paddingHorizontal } = propsOf(view);
  const spare = Math.max(3, Number(paddingStart ?? 0)); // points
  const part = cut(place, frame);
  return place.width - part.width > spare || place.height - part.height > spare;
}

export const isTiny = ({ width, height }: Box) => width < 2 || height < 2;
/** Closed on purpose: what lies in it waits to be opened. */
const isClosed = ({ width, height, maxWidth, maxHeight }: Scope) =>
  [width, height, maxWidth, maxHeight].some(each => each !== undefined);

/** Texts that no one can read: a column narrower than a letter, or a card without any height. */
function hasNoRoom(view: View, isCramped: boolean): boolean {
  const text = isText(view) ? textOf(view).trim() : '';
  const { width, height } = view.life.box;
  const letter = Number(propsOf(view).fontSize ?? 14) / 2;
  return text.length > 1 && (width < letter || height < letter || isCramped);
}

/** What is wrong with the room that something has. */
export interface Cramped {
  view: View;
  how: 'No room for' | 'Cut off';
}

/** Everything that can be seen, in the order in which it is drawn; and what should be, but isn't, or not whole. */
export function look(views: Views, system: System, cramped: Cramped[] = []): Seen[] {
  views.lay();
  const seen: Seen[] = [];
  const screen = { x: 0, y: 0, ...views.size };
  const visit = (
    view: View,
    x: number,
    y: number,
    room: Box,
    canBePressed: boolean,
    frame: Box,
    isCramped = false,
  ) => {
    const props = propsOf(view);
    if (isHidden(view, props)) return;
    const isOverAll = /ModalHostView/.test(view.name);
    const shift = shiftOf(props);
    const { box } = view.life;
    const place = isOverAll
      ? screen
      : { x: x + box.x + shift.x, y: y + box.y + shift.y, width: box.width, height: box.height };
    const part = cut(place, isOverAll ? screen : room);
    const { pointerEvents } = props;
    const isOpen = canBePressed && pointerEvents !== 'none';
    if (part.width > 0 && part.height > 0)
      seen.push({ view, box: part, canBePressed: isOpen && pointerEvents !== 'box-none' });
    const isInColumn = place.x >= 0 && place.x < screen.width; // further down a member comes by scrolling
    const isContent = isText(view) ? textOf(view).trim() !== '' : isTextInput(view) || isButton(view);
    if (isInColumn && isContent) {
      if (isText(view) ? hasNoRoom(view, isCramped) : isButton(view) && isTiny(box) && showsSomething(view))
        cramped.push({ view, how: 'No room for' });
      else if (isCutOff(view, place, frame)) cramped.push({ view, how: 'Cut off' });
    }
    if (isText(view) || isTextInput(view)) return;
    // Apple's view for pulling is hidden by the toolkit itself, with whatever lies in it.
    if (system === 'ios' && /RefreshControl/.test(view.name)) return;
    const isCut = props.overflow === 'hidden' || isScrolling(view) || isPager(view) || isOverAll;
    if (isCut && isTiny(box) && isClosed(props)) return;
    const inner = isCut ? part : room;
    const innerFrame = isOverAll ? screen : frameOf(view, place, frame);
    const { scrolled } = view.life;
    const children = view.children
      .map((child, index) => ({ child, index, level: Number(propsOf(child).zIndex ?? 0) }))
      .toSorted((a, b) => a.level - b.level || a.index - b.index);
    for (const { child, index } of children) {
      const left = place.x - scrolled.x + pageShift(view, index);
      visit(
        child,
        left,
        place.y - scrolled.y,
        inner,
        isOpen && pointerEvents !== 'box-only',
        innerFrame,
        isCramped || (isCut && isTiny(box)),
      );
    }
  };
  for (const root of views.shown) visit(root, 0, 0, screen, true, screen);
  return seen;
}

export const textsIn = (seen: readonly Seen[]): string[] =>
  seen.flatMap(({ view }) => {
    if (isText(view)) return textOf(view) || [];
    return isTextInput(view) ? String(propsOf(view).text ?? '') || [] : [];
  });

/** What a finger at this place meets. */
export const viewAt = (seen: readonly Seen[], x: number, y: number): View | undefined =>
  seen.findLast(
    ({ box, canBePressed }) =>
      canBePressed && x >= box.x && y >= box.y && x <= box.x + box.width && y <= box.y + box.height,
  )?.view;
