/*
 * Maps groups of labels to functions that each try one thing a platform service can do. Nothing is
 * caught here: a function returns a value or a promise, or lets the failure through, and the
 * caller deals with it. Some entries work on the same things, namely one store, one text file and
 * one product, so what one button leaves behind is what another finds.
 */
import { analytics } from '@/platform/analytics';
import { audio } from '@/platform/audio';
import { biometrics } from '@/platform/biometrics';
import { bundles } from '@/platform/bundles';
import { cookies } from '@/platform/cookies';
import { crashes } from '@/platform/crashes';
import { databases } from '@/platform/database';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import { downloads } from '@/platform/downloads';
import { files } from '@/platform/files';
import { fonts } from '@/platform/fonts';
import { haptics } from '@/platform/haptics';
import { http } from '@/platform/http';
import { intercom } from '@/platform/intercom';
import { keyboard } from '@/platform/keyboard';
import { languages } from '@/platform/languages';
import { lifecycle } from '@/platform/lifecycle';
import { links } from '@/platform/links';
import { messaging, notifications } from '@/platform/messaging';
import { motion } from '@/platform/motion';
import { network } from '@/platform/network';
import { permissions } from '@/platform/permissions';
import { picker } from '@/platform/picker';
import { pictures } from '@/platform/pictures';
import { purchases } from '@/platform/purchases';
import { random } from '@/platform/random';
import { screen } from '@/platform/screen';
import { secrets } from '@/platform/secrets';
import { sharing } from '@/platform/sharing';
import { apple, facebook, google, oauth } from '@/platform/signIn';
import { storage } from '@/platform/storage';

import { photo, sound } from './samples';

/** What a button does, by its label. What it gives or how it fails stands beside it. */
export type Calls = Readonly<Record<string, () => unknown>>;

/**
 * Opened on every use rather than on import, so loading this module touches no storage. The name
 * and second argument stay the same, so that set, get, keys and clear all speak to one store.
 */
const store = () => storage.open('workshop', 'a key for the workshop');
/**
 * Shared by the files, downloads and sharing groups. Writing and downloading both aim at this
 * path, so what opening or reading finds depends on which was pressed last, and remove takes it
 * away for all of them.
 */
const path = `${files.documents}/workshop.txt`;
/**
 * The same sku is written out again in buyProduct; change both together.
 */
const product = { skus: ['gold'] };
const question = { title: 'Rename album', initial: 'Summer', ok: 'Save', cancel: 'Cancel' };
/**
 * cancelIndex is the position of 'Cancel' in the options, counted from 0, and has to move with it.
 */
const sheet = { title: 'Change picture', options: ['Gallery', 'Camera', 'Cancel'], cancelIndex: 2 };

/**
 * The long choice passes the length, 30, as cancelIndex. The last position is 29, so none of the
 * countries is the cancelling one.
 */
const countries = Array.from({ length: 30 }, (_, at) => `Country ${at + 1}`);

/** Resolves with the text of the button that was pressed. */
const ask = (title: string, message: string, buttons: readonly string[], cancelable = false) =>
  new Promise(done => {
    // The text 'Cancel' is tested first, wherever it stands; otherwise the second button is
    // destructive and the rest are default. For 'Save as draft', 'Discard', 'Cancel' that gives
    // default, destructive, cancel.
    dialogs.alert(
      title,
      message,
      buttons.map((text, at) => ({
        text,
        style: text === 'Cancel' ? 'cancel' : at === 1 ? 'destructive' : 'default',
        // A promise settles once, so if a press is followed by onDismiss, the button's text stays
        // the answer.
        onPress: () => done(text),
      })),
      { cancelable, onDismiss: () => done('dismissed') },
    );
  });

/**
 * Methods are mostly wrapped in arrows, which look them up on the service at the press and keep
 * their this. Those passed bare, such as lifecycle.exit, are read when this module loads and
 * called without their service.
 */
export const calls: Readonly<Record<string, Calls>> = {
  device: {
    // The spread makes a plain copy of the service's own enumerable properties, so the caller gets
    // an ordinary object.
    facts: () => ({ ...device }),
    id: () => device.id(),
    userAgent: () => device.userAgent(),
    currentWindow: () => device.currentWindow(),
  },
  storage: {
    'set, get': () => {
      // Writes the present time, so the value read back differs from press to press and shows that
      // the write arrived.
      store().set('time', new Date().toISOString());
      return store().get('time');
    },
    keys: () => store().keys(),
    clear: () => store().clear(),
  },
  secrets: {
    'set, get': () => {
      secrets.set('workshop', 'kept');
      return secrets.get('workshop');
    },
    remove: () => secrets.remove('workshop'),
  },
  random: { uuid: random.uuid, bytes: () => Array.from(random.bytes(8)).join(' ') },
  http: {
    // Gives just the status of the answer. The entry after it hands on whatever send gives for a
    // path that is not there, or its failure.
    get: async () =>
      (await http.send({ method: 'get', url: '/wp-json/fenwix-app/core/v1/settings/1' })).status,
    'not found': () => http.send({ method: 'get', url: '/wp-json/nowhere' }),
  },
  network: { state: () => network.state() },
  cookies: { clearAll: () => cookies.clearAll() },
  lifecycle: { state: lifecycle.state, restart: () => lifecycle.restart(), exit: lifecycle.exit },
  languages: { preferred: languages.preferred, isRTL: languages.isRTL },
  screen: {
    orientation: () => screen.orientation(),
    autoRotate: () => screen.autoRotate(),
    lockPortrait: screen.lockPortrait,
    unlock: screen.unlock,
    keepAwake: () => screen.keepAwake(true),
  },
  fonts: { measure: () => fonts.measure('g', 30), scale: () => fonts.scale(), system: () => fonts.system },
  pictures: { size: () => pictures.size(photo), preload: () => pictures.preload([photo]) },
  links: {
    'open site': () => links.open('https://example.org'),
    'open mail': () => links.open('mailto:tea@example.org'),
    'open script': () => links.open('javascript:alert(1)'),
    openSettings: () => links.openSettings(),
  },
  dialogs: {
    alert: () => dialogs.alert('Saved', 'Your profile is up to date.'),
    'two buttons': () => ask('Leave group?', 'You can join again at any time.', ['Cancel', 'Leave']),
    'three buttons': () =>
      ask('Draft', 'What shall become of it?', ['Save as draft', 'Discard', 'Cancel'], true),
    prompt: () => dialogs.prompt(question),
    choose: () => dialogs.choose(sheet),
    'choose, long': () => dialogs.choose({ ...sheet, options: countries, cancelIndex: countries.length }),
    'alert, long': () => dialogs.alert('House rules', 'Be kind and bring back what you borrow. '.repeat(60)),
    toast: () => dialogs.toast('Link copied'),
    openSettingsAlert: () => dialogs.openSettingsAlert('Camera', 'The app may not use the camera.'),
  },
  keyboard: { dismiss: keyboard.dismiss },
  motion: { afterInteractions: () => new Promise(done => motion.afterInteractions(() => done('idle'))) },
  crashes: {
    notify: () => {
      // notify belongs to the client that start returns, so every press starts one first.
      const client = crashes.start({ user: { id: '1', name: 'workshop' }, metadata: {}, codeBundleId: '1' });
      // The error is handed over and not thrown, so it does not by itself make this button fail.
      client.notify(new Error('Only a trial'));
    },
  },
  files: {
    'write, read': async () => {
      // The service takes Base64, hence btoa, which accepts only characters up to code 255.
      // Waiting matters: without it the read could run before the file is there.
      await files.writeBase64(path, btoa('written by the workshop'));
      return files.readText(path);
    },
    list: () => files.list(files.documents),
    remove: () => files.remove(path),
  },
  downloads: {
    // An absolute photo address is kept as it is, a relative one is completed from the current
    // location. start returns an object at once; its done is what the caller waits for.
    start: () => downloads.start({ url: new URL(photo, globalThis.location.href).href, path }).done,
  },
  sharing: {
    link: () => sharing.link({ title: 'Tea', url: 'https://example.org' }),
    copy: () => sharing.copy('copied by the workshop'),
    open: () => sharing.open(path),
  },
  permissions: {
    check: () => permissions.check('camera'),
    // Asks for two permissions in one call, where check looks at the camera alone.
    request: () => permissions.request('camera', 'photos'),
  },
  picker: {
    gallery: () => picker.gallery({ kind: 'any', multiple: true }),
    documents: () => picker.documents({ multiple: true }),
  },
  audio: {
    // The promise resolves through the load callback, while play is called straight away on what
    // open returns. If the sound never loads, the promise stays pending.
    open: () => new Promise(load => audio.open({ uri: sound, title: 'Sound' }, { load }).play()),
  },
  databases: {
    // Opening is asynchronous, so the database is awaited in the inner brackets before it is
    // queried. The query needs no table and works on an empty database.
    query: async () => (await databases.open('workshop')).query('select sqlite_version() as version'),
    remove: () => databases.remove('workshop'),
  },
  biometrics: {
    hasHardware: () => biometrics.hasHardware(),
    prompt: () => biometrics.prompt('Unlock', 'Use code'),
  },
  signIn: {
    google: () => google.signIn(),
    facebook: () => facebook.logIn(['email'], 'limited'),
    apple: () => apple.signIn(),
    'oauth available': () => oauth.available,
  },
  messaging: { token: () => messaging.token(), requestPermission: () => messaging.requestPermission() },
  notifications: { post: () => notifications.post({ title: 'Tea', message: 'is ready' }) },
  analytics: { log: () => analytics.log('workshop', {}) },
  intercom: { openComposer: intercom.openComposer },
  purchases: {
    products: () => purchases.products(product),
    buyProduct: () => purchases.buyProduct({ sku: 'gold' }),
  },
  haptics: { tap: () => haptics.tap('soft') },
  bundles: { resetOriginal: () => bundles.resetOriginal() },
};
