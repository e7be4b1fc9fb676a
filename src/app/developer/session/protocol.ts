/** What the app and the bundler on the developer's computer say to each other. */
export const WebSocketCodes = {
  RELOAD: 'reload',
  BUNDLER_STATUS: 'bundler_status',
  BUNDLE_URL: 'bundle_url',
  AUTHENTICATED: 'authenticated',
  APP_CONNECTED: 'app_connected',
  BUNDLER_PROGRESS: 'bundler_generating_percentage',
  INCORRECT_AUTH: 'incorrect_auth',
  NETWORK_LOG: 'network_log',
} as const;

/** What happens to the socket itself, told like a message. */
export const WebSocketEvents = {
  CONNECT_FAILED: 'connectFailed',
  CONNECT: 'connect',
  CLOSE: 'close',
} as const;

export const BundlerStatus = {
  STARTING: 'starting',
  READY: 'ready',
  ERROR: 'error',
  GENERATING: 'generating',
  DOWNLOADING: 'downloading', // set by the app
} as const;

export interface SessionMessage {
  code: string;
  msg?: unknown;
}
