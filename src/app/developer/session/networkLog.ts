import { watchHttp } from '@/api/transport';
import type { HttpRequest } from '@/platform/http/types';
import { maskSecrets } from '@/platform/mask';

import { WebSocketCodes } from './protocol';
import type { WebSocketManager } from './WebSocketManager';

const depth = 30; // levels; answers of the site go out whole

/** Shows a connected developer what the app asks its site, and the answers, without anybody's secrets. */
export function registerAxiosLogger(socket: WebSocketManager) {
  const ids = new WeakMap<HttpRequest, string>();
  const tell = (msg: object) => {
    if (socket.isConnected())
      socket.sendMessage({ code: WebSocketCodes.NETWORK_LOG, msg: maskSecrets(msg, depth) });
  };
  watchHttp({
    sending(request) {
      const id = String(Math.random()).slice(2);
      ids.set(request, id);
      const { method, url, headers } = request;
      tell({ id, request: { method, url, headers } });
    },
    ended(request, response) {
      tell({
        id: ids.get(request),
        response: response && { status: response.status, headers: response.headers, body: response.data },
      });
    },
  });
}
