/*
 * Holds keyboard focus within a box while the hook is mounted: it moves the focus in at the start,
 * wraps Tab at both ends and hands the focus back in the cleanup. A box without a label is also
 * named after its first heading.
 */
import { type RefObject, useEffect } from 'react';
import type { View } from 'react-native';

const reachable = 'a[href], button, input, select, textarea, [tabindex="0"]';

/** The Tab key goes round inside the view; afterwards the focus is where it was before. */
export function useFocusInside(view: RefObject<View | null>, _title?: string) {
  useEffect(() => {
    const box = view.current as unknown as HTMLElement | null;
    if (!box) return undefined;
    const before = document.activeElement as HTMLElement | null;
    // Readers call it by its title.
    const title = box.querySelector('[role=heading], h1, h2')?.textContent;
    if (title && !box.hasAttribute('aria-label')) box.setAttribute('aria-label', title);
    if (!box.contains(before)) box.focus({ preventScroll: true });

    const turn = (event: KeyboardEvent) => {
      if (event.key !== 'Tab') return;
      // Collected anew at every Tab, since the content may change while the box is open.
      const stops = [...box.querySelectorAll<HTMLElement>(reachable)].filter(
        stop =>
          stop.getClientRects().length > 0 &&
          getComputedStyle(stop).visibility !== 'hidden' &&
          !stop.closest('[inert]') &&
          !stop.matches(':disabled, [aria-disabled="true"]'),
      );
      // Only the ends are handled; between them the browser moves on by itself. With three stops,
      // Tab on the third goes to the first and Shift+Tab on the first to the third; without stops
      // the focus stays put.
      const isAtEnd =
        document.activeElement === (event.shiftKey ? stops[0] : stops.at(-1)) ||
        document.activeElement === box ||
        stops.length === 0;
      if (!isAtEnd) return;
      event.preventDefault();
      (event.shiftKey ? stops.at(-1) : stops[0])?.focus();
    };
    box.addEventListener('keydown', turn);
    return () => {
      box.removeEventListener('keydown', turn);
      // Who has gone on meanwhile, perhaps to write, stays there.
      const now = document.activeElement;
      if (!now || now === document.body || box.contains(now)) before?.focus({ preventScroll: true });
    };
  }, [view]);
}
