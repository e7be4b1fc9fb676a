import { createEmitter } from '@/platform/emitter';

import { type SessionMessage, WebSocketEvents } from './protocol';

const pause = 5000; // ms between two tries to reach the computer

function parse(text: unknown): SessionMessage | undefined {
  try {
    const message = JSON.parse(String(text)) as SessionMessage | null;
    return typeof message?.code === 'string' ? message : undefined;
  } catch {
    return undefined;
  }
}

/** The one connection to the developer's bundler; messages are JSON. */
export class WebSocketManager {
  private readonly messages = createEmitter<[SessionMessage]>();
  private socket?: WebSocket;
  private nextTry?: ReturnType<typeof setTimeout>;

  readonly subscribe = this.messages.add;

  /** Tries again until the computer answers. */
  connect(sessionId: string, host: string, port: string | number) {
    this.disconnect();
    const socket = new WebSocket(`ws://${host}:${port}/?session=${encodeURIComponent(sessionId)}`);
    let wasOpen = false;
    socket.onopen = () => {
      wasOpen = true;
      this.messages.emit({ code: WebSocketEvents.CONNECT });
    };
    socket.onmessage = ({ data }) => {
      const message = parse(data);
      if (message) this.messages.emit(message);
    };
    socket.onclose = () => {
      if (!wasOpen) this.nextTry = setTimeout(() => this.connect(sessionId, host, port), pause);
      this.messages.emit({ code: wasOpen ? WebSocketEvents.CLOSE : WebSocketEvents.CONNECT_FAILED });
    };
    this.socket = socket;
  }

  disconnect() {
    clearTimeout(this.nextTry);
    const { socket } = this;
    this.socket = undefined;
    if (!socket) return;
    socket.onclose = null; // Who closes it needs not be told.
    socket.onmessage = null;
    socket.close();
  }

  readonly isConnected = () => this.socket?.readyState === WebSocket.OPEN;

  sendMessage(message: SessionMessage) {
    this.socket?.send(JSON.stringify(message));
  }
}
