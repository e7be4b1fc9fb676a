import type { Inside } from '../inside';
import type { View } from '../view';
import type { Views } from '../views';
import { insets } from './device';

/** Views that tell something by themselves when they appear. */
export function systemViews(inside: Inside, views: Views) {
  const frame = { x: 0, y: 0, ...views.size };
  const told: [name: RegExp, event: string, payload: object][] = [
    [/^RNCSafeAreaProvider$/, 'topInsetsChange', { insets: insets[inside.system], frame }],
    [
      /_ExpoImage$/,
      'topLoad',
      { cacheType: 'disk', source: { url: '', width: 900, height: 1200, mediaType: null } },
    ],
  ];
  return {
    appear(view: View) {
      // The toolkit makes Apple's view for pulling invisible, with whatever lies in it.
      if (inside.system === 'ios' && view.name === 'RCTRefreshControl' && view.children.length > 0)
        inside.fault(new Error('Nobody sees what lies in a refresh control: it belongs to a list'));
      for (const [name, event, payload] of told)
        if (name.test(view.name)) inside.later(() => views.tell(view, event, { ...payload }), 5);
    },
  };
}
