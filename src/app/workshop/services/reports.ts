/*
 * Gives every source of events the same shape: a function that takes a listener and returns the
 * way to stop it. Services that already fit are passed as they are. The others are wrapped, either
 * to fix the name of the event or to turn an event without content into a text.
 */
import { backKey } from '@/platform/backKey';
import { device } from '@/platform/device';
import { keyboard } from '@/platform/keyboard';
import { lifecycle } from '@/platform/lifecycle';
import { links } from '@/platform/links';
import { messaging } from '@/platform/messaging';
import { network } from '@/platform/network';
import { screen } from '@/platform/screen';
import { shake } from '@/platform/shaking';
import type { Unsubscribe } from '@/platform/types';

/** What services report by themselves; the last report shows. */
export const reports: Readonly<Record<string, (tell: (report: unknown) => void) => Unsubscribe>> = {
  'network.subscribe': network.subscribe,
  'lifecycle.subscribe': lifecycle.subscribe,
  'device.onWindowChange': device.onWindowChange,
  'screen.onOrientation': screen.onOrientation,
  'links.onUrl': links.onUrl,
  'keyboard.on didShow': tell => keyboard.on('didShow', tell),
  'backKey.subscribe': tell =>
    backKey.subscribe(() => {
      // The time makes one press differ from the last; an unchanged text would show nothing new.
      tell(`pressed at ${new Date().toLocaleTimeString()}`);
      return true;
    }),
  'messaging.on foreground': tell => messaging.on('foreground', tell),
  'shake.onShake': tell => shake.onShake(() => tell(`shaken at ${new Date().toLocaleTimeString()}`)),
};
