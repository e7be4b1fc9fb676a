import { getHostUrl } from '@/common/links';
import { isTestApp } from '@/config/build/predicates';
import { StorageManager } from '@/config/storage';
import { bundles } from '@/platform/bundles';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import { lifecycle } from '@/platform/lifecycle';
import { screen } from '@/platform/screen';
import type { Unsubscribe } from '@/platform/types';

import { registerAxiosLogger } from './networkLog';
import { BundlerStatus, type SessionMessage, WebSocketCodes, WebSocketEvents } from './protocol';
import { WebSocketManager } from './WebSocketManager';

interface SessionAddress {
  sessionId: string;
  host: string;
  port: string | number;
}

export interface SessionInfo extends SessionAddress {
  appConnected: boolean;
  authenticated: boolean;
  bundleSwitchInProgress: boolean; // a new bundle is being made or downloaded
  bundleProgress: number; // percent
  downloadProgress: number; // percent
  bundlerStatus?: string;
  restored: boolean; // resumed when the app started
}

type Listener = (info: SessionInfo) => void;
type Payload = Readonly<Record<string, unknown>>;

const storageKey = 'fenwix-dev-session';

const isRecord = (value: unknown): value is Payload => typeof value === 'object' && value !== null;

/** Lets a developer run their own code in a test build: a bundler on their computer makes it, this app fetches it. */
export class DevSessionManager {
  private info: SessionInfo = {
    appConnected: false,
    bundleSwitchInProgress: false,
    bundleProgress: 0,
    downloadProgress: 0,
    sessionId: '',
    authenticated: false,
    host: '',
    port: '',
    restored: false,
  };
  private readonly statusListeners = new Set<Listener>();
  private readonly resumed: Promise<void>;

  constructor(private readonly socket: WebSocketManager) {
    socket.subscribe(this.handleWebSocketMessage);
    // What can't be resumed is no session.
    this.resumed = this.restoreDevSession().catch(() => undefined);
  }

  start({ sessionId, host, port, restored = false }: Partial<SessionInfo>) {
    if (!sessionId || !host || !port) throw new Error('Failed to start');
    this.change({ sessionId, host, port, restored });
    void StorageManager.setItem(storageKey, JSON.stringify({ sessionId, host, port }));
    screen.keepAwake(true);
    this.socket.connect(sessionId, host, port);
  }

  /** Back to the app as it was installed. */
  readonly end = async () => {
    screen.keepAwake(false);
    this.socket.disconnect();
    await StorageManager.removeItem(storageKey);
    // Where no other bundle could have been loaded, a restart is enough.
    await bundles.resetOriginal().catch(lifecycle.restart);
  };

  readonly reload = async () => {
    await this.resumed;
    if (this.socket.isConnected()) this.socket.sendMessage({ code: WebSocketCodes.RELOAD });
    else this.change({ restored: false }); // It is asked for as soon as there is a connection.
  };

  subscribeSessionInfo(listener: Listener): Unsubscribe {
    this.statusListeners.add(listener);
    listener(this.info);
    return () => {
      this.statusListeners.delete(listener);
    };
  }

  private change(changes: Partial<SessionInfo>) {
    this.info = { ...this.info, ...changes };
    for (const tell of this.statusListeners) tell(this.info);
  }

  private async restoreDevSession() {
    if (!isTestApp()) return; // The app from the store may have taken a test build's place.
    const stored = await StorageManager.getItem(storageKey);
    if (stored) this.start({ ...(JSON.parse(stored) as SessionAddress | null), restored: true });
  }

  private readonly handleWebSocketMessage = ({ code, msg }: SessionMessage) => {
    switch (code) {
      case WebSocketCodes.APP_CONNECTED:
        this.change({ appConnected: msg === '1' });
        if (!this.info.restored) void this.reload();
        break;
      case WebSocketCodes.BUNDLER_STATUS:
        this.change({
          bundlerStatus: String(msg),
          ...(msg === BundlerStatus.GENERATING && { bundleSwitchInProgress: true }),
          ...(msg === BundlerStatus.ERROR && { bundleSwitchInProgress: false }),
        });
        break;
      case WebSocketCodes.BUNDLER_PROGRESS:
        this.change({ bundleProgress: Number(msg) });
        break;
      case WebSocketCodes.AUTHENTICATED:
        this.change({ authenticated: true });
        break;
      case WebSocketCodes.BUNDLE_URL:
        if (isRecord(msg) && this.info.authenticated) void this.loadBundle(msg);
        break;
      case WebSocketCodes.INCORRECT_AUTH:
      case WebSocketEvents.CLOSE:
        void this.end();
        break;
      default:
    }
  };

  /** Code comes from the developer's computer, or from elsewhere over a safe connection. */
  private addressIn(payload: Payload, key: string): string {
    const address = payload[`${device.os}_${key}`];
    const isAllowed =
      typeof address === 'string' &&
      (/^https:/i.test(address) || getHostUrl(address) === this.info.host.toLowerCase());
    if (!isAllowed) throw new Error('Missing bundle or assets');
    return address;
  }

  private async loadBundle(payload: Payload) {
    try {
      const [bundle, assets] = [this.addressIn(payload, 'live'), this.addressIn(payload, 'assets')];
      await bundles.loadBundle(bundle, assets, downloadProgress =>
        this.change({ bundlerStatus: BundlerStatus.DOWNLOADING, downloadProgress }),
      );
    } catch {
      dialogs.alert('Bundle Error', 'Download failed. Please try again.');
      this.change({ bundleSwitchInProgress: false, bundlerStatus: BundlerStatus.ERROR });
    }
  }
}

let manager: DevSessionManager | undefined;

/** One for the life of the script. The first caller resumes the session of an earlier start. */
export function getDevSessionManager(): DevSessionManager {
  if (manager) return manager;
  const socket = new WebSocketManager();
  registerAxiosLogger(socket);
  manager = new DevSessionManager(socket);
  return manager;
}
