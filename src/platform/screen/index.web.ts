/*
 * Keeps the page's orientation in current and tells listeners when it changes, while the calls
 * that would act on a phone do nothing. Window resizes and raised 'orientation' events both go
 * through report, which drops a side that is already current.
 */
import { createEmitter } from '../emitter';
import { observe, onRaised } from '../testing/observe';
import type { Orientation, Screen } from './types';

/**
 * A square page counts as portrait.
 */
const ofPage = (): Orientation => (window.innerWidth > window.innerHeight ? 'landscape-left' : 'portrait');

let current = ofPage();
const changes = createEmitter<[Orientation]>();
const report = (side: Orientation) => {
  // current is set before the listeners run, so one that asks orientation() gets the new side.
  if (side !== current) changes.emit((current = side));
};
window.addEventListener('resize', () => report(ofPage()));
onRaised('orientation', report);

/** A page can't turn or colour the phone: calls are written down. */
export const screen: Screen = observe(
  'screen',
  {
    setBarStyle() {},
    holdBarStyle: () => () => {},
    setBarColor() {},
    setBarTranslucent() {},
    setNavigationBar() {},
    hideLaunchScreen() {},
    orientation: async () => current,
    onOrientation: changes.add,
    lockPortrait() {},
    lockLandscape() {},
    unlock() {},
    autoRotate: async () => true,
    keepAwake() {},
    hideInRunningApps() {},
  },
  { orientation: true, autoRotate: true },
);
