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

function shiftOf({ transform }: Scope): { x: number; y: number } {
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

const isTiny = ({ width, height }: Box) => width < 2 || height < 2;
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

/** Everything that can be seen, in the order in which it is drawn; and texts that should be, but have no room. */
export function look(views: Views, system: System, cramped: View[] = []): Seen[] {
  views.lay();
  const seen: Seen[] = [];
  const screen = { x: 0, y: 0, ...views.size };
  const visit = (view: View, x: number, y: number, room: Box, canBePressed: boolean, isCramped = false) => {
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
    if (isText(view) || isTextInput(view)) {
      const isInColumn = place.x >= 0 && place.x < screen.width; // further down a member comes by scrolling
      if (isInColumn && hasNoRoom(view, isCramped)) cramped.push(view);
      return;
    }
    // Apple's view for pulling is hidden by the toolkit itself, with whatever lies in it.
    if (system === 'ios' && /RefreshControl/.test(view.name)) return;
    const isCut = props.overflow === 'hidden' || isScrolling(view) || isPager(view) || isOverAll;
    if (isCut && isTiny(box) && isClosed(props)) return;
    const inner = isCut ? part : room;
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
        isCramped || (isCut && isTiny(box)),
      );
    }
  };
  for (const root of views.shown) visit(root, 0, 0, screen, true);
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
