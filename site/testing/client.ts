import type { Command, Control, Member } from '../core/control';

const names = [
  'fault',
  'clear',
  'release',
  'log',
  'wait',
  'settings',
  'maintenance',
  'appUpdate',
  'live',
  'sockets',
  'drop',
  'tokens',
  'clock',
  'row',
  'mail',
  'unused',
  'reset',
] as const satisfies readonly Command['do'][];

/** The site's refusal, as another member's request met it. */
export class SiteError extends Error {
  constructor(
    readonly status: number,
    readonly body: unknown,
    what: string,
  ) {
    super(`${what}: ${status} ${JSON.stringify(body)}`);
  }
}

/** A member who signs in at the first request and then uses the site's real routes. */
function makeMember(url: string, login: string): Member {
  let token: Promise<string> | undefined;
  const ask = async (method: string, path: string, body?: object, accessToken = '') => {
    const answer = await fetch(`${url}/${path.startsWith('/') ? path.slice(1) : `wp-json/${path}`}`, {
      method,
      headers: { ...(accessToken && { accessToken }), ...(body && { 'content-type': 'application/json' }) },
      ...(body && { body: JSON.stringify(body) }),
    });
    const text = await answer.text();
    const read: unknown = answer.headers.get('content-type')?.includes('json') ? JSON.parse(text) : text;
    if (!answer.ok) throw new SiteError(answer.status, read, `${method} ${path} as ${login}`);
    return read;
  };
  const signIn = async () => {
    const credentials = { username: login, password: `${login}-pw` };
    const tokens = await ask('POST', 'fenwix-app/auth/v2/jwt/login', credentials);
    return (tokens as { access_token: string }).access_token;
  };
  const through = (method: string) => async (path: string, body?: object) =>
    ask(method, path, body, await (token ??= signIn()));
  return {
    get: through('GET'),
    post: through('POST'),
    put: through('PUT'),
    patch: through('PATCH'),
    delete: through('DELETE'),
  };
}

export function makeControl(send: (command: Command) => Promise<unknown>, url: string): Control {
  const commands = Object.fromEntries(
    names.map(name => [name, (what?: object) => send({ ...what, do: name } as Command)]),
  );
  return { ...commands, as: (login: string) => makeMember(url, login) } as Control;
}
