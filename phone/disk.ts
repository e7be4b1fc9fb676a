import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';

import type { Posted } from './services/pushes';
import type { Sold } from './services/store';

/** What a phone keeps when an app ends: its files, and what the system remembers of it. */
export class Disk {
  private readonly root = fs.mkdtempSync(path.join(os.tmpdir(), 'phone-'));
  private installation = 1;
  readonly stores = new Map<string, Map<string, unknown>>();
  /** Letters that each store has held at the most: its file stays as large, and takes as much on a full phone, too. */
  readonly roomOfStores = new Map<string, number>();
  readonly secrets = new Map<string, string>();
  readonly databases = new Map<string, unknown>();
  /** What the phone's store has sold to its account; on Android what is used up is gone. */
  readonly purchases: Sold[] = [];
  /** What the member has answered when the system asked. */
  readonly permissions = new Map<string, boolean>();
  /** The address of push messages, what it is subscribed to, and what the app has put before the member. */
  readonly pushes = { token: 'token-1', topics: new Set<string>(), posted: [] as Posted[], badge: 0 };
  /** Whether the app may be laid out from right to left, and has to be. */
  readonly rightToLeft = { isAllowed: true, isForced: false };

  /** Has no room for anything new. */
  isFull = false;

  constructor() {
    for (const folder of [this.documents, this.cache, this.temporary, this.shared])
      fs.mkdirSync(folder, { recursive: true });
  }

  /** The app's own folder. */
  get app() {
    return path.join(this.root, `app-${this.installation}`);
  }
  get documents() {
    return path.join(this.app, 'Documents');
  }
  get cache() {
    return path.join(this.app, 'Library/Caches');
  }
  get temporary() {
    return path.join(this.app, 'tmp');
  }
  /** Where files lie that every app may read. */
  get shared() {
    return path.join(this.root, 'shared/Download');
  }

  /** Before anything is written. */
  takeRoom() {
    if (this.isFull) throw new Error('write failed: ENOSPC (No space left on device)');
  }

  /** An update of the app from the store: on iPhones its folder gets another name. */
  updateApp() {
    const before = this.app;
    this.installation += 1;
    fs.renameSync(before, this.app);
  }

  remove() {
    fs.rmSync(this.root, { recursive: true, force: true });
  }
}
