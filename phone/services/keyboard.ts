/*
 * Plays the on-screen keyboard. One holder and one height are shared by everything here: opening
 * for a field hands the hold over, closing drops it, and both go through `move`, which changes the
 * height and sends the events. Focusing a view first sends its place and caret, then opens, then
 * tells the view itself. Commands, autofocus and the check for a vanished or covered field act
 * through `inside.later`, not within the call that asks for them.
 */
import type { Inside } from '../inside';
import { shiftOf } from '../sight';
import { isScrolling, isTextInput, propsOf, type View } from '../view';
import type { Views } from '../views';

const heights = { ios: 336, android: 300 }; // points

/** The system's keyboard, and the fields that it writes into. */
export function keyboard(inside: Inside, views: Views) {
  const { system } = inside;
  let height = 0;
  // At most one field has the keyboard. `leave` is called when another field takes it over or when
  // it closes.
  let holder: { tag: number; leave(): void } | undefined;

  const frame = (high: number) => ({
    screenX: 0,
    screenY: views.size.height - high,
    width: views.size.width,
    height: high,
  });

  /** Also tells when the cursor goes from one field to the next, and the keyboard stays. */
  function move(next: number) {
    // Hiding what is already hidden says nothing. Showing at an unchanged height goes on, since
    // the field has changed.
    if (next === 0 && height === 0) return;
    const coordinates = { startCoordinates: frame(height), endCoordinates: frame(next) };
    const isMoved = next !== height;
    height = next;
    // `open` sets the new holder before it moves, so showing names the new field; `close` has
    // cleared it, so hiding carries -1.
    const target = holder?.tag ?? -1;
    const verb = next > 0 ? 'Show' : 'Hide';
    const heard = views.all().find(({ name }) => name === 'KeyboardControllerView');
    const way = { height: next, progress: next > 0 ? 1 : 0, duration: 250, target };
    for (const [phase, events] of [
      ['Will', ['topKeyboardMoveStart', 'topKeyboardMove']],
      ['Did', ['topKeyboardMoveEnd']],
    ] as const) {
      // Android tells the toolkit only of what has happened, and that the keyboard stays isn't news there.
      if (system === 'ios' || (phase === 'Did' && isMoved))
        inside.emit(`keyboard${phase}${verb}`, { ...coordinates, duration: 250, easing: 'keyboard' });
      inside.emit(`KeyboardController::keyboard${phase}${verb}`, { ...way, timestamp: Date.now() });
      if (heard) for (const event of events) views.tell(heard, event, way);
    }
  }

  const open = (tag: number, leave: () => void) => {
    if (holder?.tag === tag) return;
    // The new holder is in place before the former one leaves, so a `close` with the former tag
    // during `leave` finds another holder and does nothing.
    const former = holder;
    holder = { tag, leave };
    former?.leave();
    move(heights[system]);
  };
  // Without a tag it closes for whoever holds. With one, only that field can close it: a late blur
  // of field 5 does nothing once field 6 has the hold.
  const close = (tag = holder?.tag) => {
    if (!holder || holder.tag !== tag) return;
    const { leave } = holder;
    holder = undefined;
    leave();
    move(0);
  };

  function tellPlace(view: View) {
    const heard = views.all().find(({ name }) => name === 'KeyboardControllerView');
    if (!heard) return;
    views.lay();
    // The search starts at the parent, so a view that scrolls by itself isn't named as its own
    // container; -1 means none.
    let scrolling = view.parent;
    while (scrolling && !isScrolling(scrolling)) scrolling = scrolling.parent;
    const { box, at } = view.life;
    let moved = 0; // rows that can be sorted stand elsewhere than they were laid out
    for (let each: View | undefined = view; each; each = each.parent) moved += shiftOf(propsOf(each)).y;
    views.tell(heard, 'topFocusedInputLayoutChanged', {
      target: view.tag,
      parentScrollViewTarget: scrolling?.tag ?? -1,
      layout: { ...box, absoluteX: at.x, absoluteY: at.y + moved },
    });
  }

  /** The member writes at the text's end. */
  function tellCaret(view: View) {
    const heard = views.all().find(({ name }) => name === 'KeyboardControllerView');
    if (!heard) return;
    tellPlace(view);
    const { text = '', fontSize = 14 } = propsOf(view);
    const written = String(text);
    const lines = written.split('\n').length;
    // Text "a\nb" at size 14 has 2 lines, so y is 3 * 14 * 1.3 = 54.6 and the position is 3.
    const end = { x: 0, y: (lines + 1) * Number(fontSize) * 1.3, position: written.length };
    views.tell(heard, 'topFocusedInputSelectionChanged', {
      target: view.tag,
      selection: { start: end, end },
    });
  }

  const focus = (view: View) => {
    if (holder?.tag === view.tag) return;
    tellCaret(view);
    open(view.tag, () => {
      // Looked up only on leaving, as the field may be gone by then, and then no blur is sent.
      const field = views.find(view.tag);
      if (field) views.tell(field, 'topBlur', {});
    });
    views.tell(view, 'topFocus', {});
  };

  return {
    /** Points of the screen that it covers. */
    get height() {
      return height;
    },
    open,
    close,
    focus,
    tellCaret,
    /** It goes with the screen that it belongs to. */
    check() {
      if (!holder) return;
      const field = views.find(holder.tag);
      let covered = field;
      // The walk begins at the field itself and stops at the first inactive screen above it;
      // reaching the root leaves `covered` undefined.
      while (covered && !(covered.name === 'RNSScreen' && covered.props.activityState === 0))
        covered = covered.parent;
      if (!field || covered) inside.later(() => close());
    },
    appear(view: View) {
      if (isTextInput(view) && view.props.autoFocus) inside.later(() => focus(view), 20);
    },
    command(view: View, command: string) {
      if (command === 'synchronizeFocusedInputLayout')
        inside.emit('KeyboardController::layoutDidSynchronize', null);
      if (!isTextInput(view)) return;
      // The view is looked up again when the focus happens, so a newer view with the same tag is
      // preferred.
      if (command === 'focus') inside.later(() => focus(views.find(view.tag) ?? view));
      if (command === 'blur') inside.later(() => close(view.tag));
    },
  };
}
