import type { Analytics } from '../analytics/types';
import type { Audio, TrackEvent, Tracks } from '../audio/types';
import type { BackKey } from '../backKey/types';
import type { Biometrics } from '../biometrics/types';
import type { Bundles } from '../bundles/types';
import type { Cookies } from '../cookies/types';
import type { Crashes } from '../crashes/types';
import type { Databases } from '../database/types';
import type { Device } from '../device/types';
import type { Dialogs } from '../dialogs/types';
import type { Downloads } from '../downloads/types';
import type { Files } from '../files/types';
import type { Fonts } from '../fonts/types';
import type { Haptics } from '../haptics/types';
import type { Http } from '../http/types';
import type { Intercom } from '../intercom/types';
import type { Keyboard } from '../keyboard/types';
import type { Languages } from '../languages/types';
import type { AppStateName, Lifecycle } from '../lifecycle/types';
import type { Links } from '../links/types';
import type { LocalNotification, Messaging, Notifications, PushMessage } from '../messaging/types';
import type { Motion } from '../motion/types';
import type { Network, NetworkState } from '../network/types';
import type { Permissions } from '../permissions/types';
import type { Picker } from '../picker/types';
import type { Pictures } from '../pictures/types';
import type { Purchases, StorePurchase } from '../purchases/types';
import type { Random } from '../random/types';
import type { Orientation, Screen } from '../screen/types';
import type { Secrets } from '../secrets/types';
import type { Shake } from '../shaking/types';
import type { Sharing } from '../sharing/types';
import type { AppleSignIn, FacebookLogin, GoogleSignIn, OAuth, TwitterSignIn } from '../signIn/types';
import type { KeyValueStorage } from '../storage/types';
import type { Frames } from '../video/types';

export interface RecordedCall {
  service: keyof Services;
  name: string;
  args: readonly unknown[];
  time: number;
}

/** A fixed answer (of a promise: what it resolves to), or a function that works it out from the arguments. */
export type Answer<F> = F extends (...args: infer A) => infer R ? Awaited<R> | ((...args: A) => R) : F;

export type Answers = { [S in keyof Services]?: { [K in keyof Services[S]]?: Answer<Services[S][K]> } };

/** Set as `window.platformStart` before the page's own script: facts of the phone are read while it loads. */
export interface PlatformStart {
  os?: 'ios' | 'android';
  answers?: Answers;
}

/** `window.platformTest`: what the app asked of the phone, and what the phone answers and reports. */
export interface PlatformTest {
  calls(service?: keyof Services, name?: string): RecordedCall[]; // oldest first
  answer<S extends keyof Services, K extends keyof Services[S]>(
    service: S,
    name: K,
    answer: Answer<Services[S][K]>,
  ): void; // holds until it is changed
  fail<S extends keyof Services>(
    service: S,
    name: keyof Services[S],
    code: string | number,
    message?: string,
  ): void;
  raise<E extends keyof TestEvents>(event: E, payload: TestEvents[E]): void; // as if the phone had reported it
  reset(): void; // forgets calls, answers and failures
}

export interface Services {
  device: Device;
  storage: KeyValueStorage;
  secrets: Secrets;
  random: Random;
  http: Http;
  network: Network;
  cookies: Cookies;
  lifecycle: Lifecycle;
  languages: Languages;
  screen: Screen;
  fonts: Fonts;
  pictures: Pictures;
  links: Links;
  dialogs: Dialogs;
  keyboard: Keyboard;
  backKey: BackKey;
  motion: Motion;
  files: Files;
  downloads: Downloads;
  sharing: Sharing;
  permissions: Permissions;
  picker: Picker;
  frames: Frames;
  audio: Audio;
  tracks: Tracks;
  databases: Databases;
  crashes: Crashes;
  biometrics: Biometrics;
  google: GoogleSignIn;
  facebook: FacebookLogin;
  apple: AppleSignIn;
  oauth: OAuth;
  twitter: TwitterSignIn;
  messaging: Messaging;
  notifications: Notifications;
  analytics: Analytics;
  intercom: Intercom;
  purchases: Purchases;
  haptics: Haptics;
  shake: Shake;
  bundles: Bundles;
}

export interface TestEvents {
  network: NetworkState;
  appState: AppStateName;
  url: string;
  orientation: Orientation;
  keyboard: number; // height in points, 0 hides it
  back: null;
  shake: null;
  scan: string;
  nativeError: string;
  message: { how: 'foreground' | 'background' | 'opened'; message: PushMessage };
  pushToken: string;
  notificationTap: LocalNotification;
  track: TrackEvent;
  purchase: StorePurchase;
  purchaseError: { code: string | number; message: string };
  audioFocus: boolean;
}
