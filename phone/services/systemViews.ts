/*
 * Does what the system does by itself for certain views: it reports safe-area insets, turns pages,
 * and records a fault for trees that a phone would show wrongly or crash on. `appear` gives a
 * pager the page that `turnPage` later compares with. Commands from the script reach `turnPage`
 * through `later`, while other callers use it directly.
 */
import type { Inside } from '../inside';
import { isPager, type View } from '../view';
import type { Views } from '../views';
import { insets } from './device';

/** Views that tell something by themselves when they appear. */
export function systemViews(inside: Inside, views: Views) {
  // Measured once, when `systemViews` is called.
  const frame = { x: 0, y: 0, ...views.size };
  const told: [name: RegExp, event: string, payload: object][] = [
    [/^RNCSafeAreaProvider$/, 'topInsetsChange', { insets: insets[inside.system], frame }],
  ];
  /** A program or a finger turns the page of a pager. */
  function turnPage(view: View, position: number) {
    // The current page, or one that doesn't exist, such as position 3 of three pages, changes
    // nothing and sends no event.
    if (position === view.life.page || !view.children[position]) return;
    view.life.page = position;
    views.move(view, {});
    views.tell(view, 'topPageSelected', { position });
  }
  return {
    turnPage,
    command(view: View, command: string, [position]: unknown[]) {
      // The prefix also covers `setPageWithoutAnimation`.
      if (isPager(view) && command.startsWith('setPage'))
        inside.later(() => turnPage(view, Number(position)));
    },
    appear(view: View) {
      if (isPager(view)) view.life.page = Number(view.props.initialPage ?? 0);
      // The toolkit makes Apple's view for pulling invisible, with whatever lies in it.
      if (inside.system === 'ios' && view.name === 'RCTRefreshControl' && view.children.length > 0)
        inside.fault(new Error('Nobody sees what lies in a refresh control: it belongs to a list'));
      if (view.name === 'RNSVGMask' && view.parent?.name !== 'RNSVGDefs')
        inside.fault(new Error('Phones paint a mask like any shape, unless it stands among definitions'));
      // A view without `fontSize` gives NaN, which fails the comparison and passes.
      if (inside.system === 'android' && Number(view.props.fontSize) <= 0)
        inside.fault(new Error('Android ends the app over letters without a size'));
      for (const [name, event, payload] of told)
        if (name.test(view.name)) inside.later(() => views.tell(view, event, { ...payload }), 5);
    },
  };
}
