/*
 * Issues and checks the signed tokens that keep members logged in. `begin` puts the member, the
 * use, the times and a session id into an access and a refresh token and signs both; `read` takes
 * a token apart and returns undefined at the first check that fails. The key is shared by the
 * whole module and loaded at the first signature, while ended sessions and cut-off times belong to
 * one `makeSessions` call and are gone after a restart.
 */
import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';
import { existsSync, linkSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/**
 * Signs tokens and live channels. Made at the first start and kept, so that a restarted site still knows its
 * members; several sites may start at the same moment.
 */
function readKey(): string {
  const folder = join(__dirname, '..', '..', '.cache');
  const file = join(folder, 'site-key');
  if (!existsSync(file)) {
    mkdirSync(folder, { recursive: true });
    const own = `${file}-${process.pid}-${randomBytes(4).toString('hex')}`;
    writeFileSync(own, randomBytes(32).toString('hex'), { mode: 0o600 });
    try {
      // Linking fails if the file exists, so one site's key wins, and nobody can read a
      // half-written one. That is also why the key is read back from the file below instead of
      // using the one just made.
      linkSync(own, file);
    } catch {
      // another site was first
    }
    rmSync(own);
  }
  return readFileSync(file, 'utf8');
}

let key: string | undefined;

export const sign = (content: string, encoding: 'hex' | 'base64url'): string =>
  createHmac('sha256', (key ??= readKey()))
    .update(content)
    .digest(encoding);

export const isSameText = (one: string, other: string): boolean => {
  const [a, b] = [Buffer.from(one), Buffer.from(other)];
  // `timingSafeEqual` throws on buffers of different lengths, so the lengths are compared first.
  return a.length === b.length && timingSafeEqual(a, b);
};

type Use = 'access' | 'refresh';
type Claims = { sub: string; iat: number; exp: number; use: Use; session: string };

const coded = (part: object) => Buffer.from(JSON.stringify(part)).toString('base64url');
const header = coded({ alg: 'HS256', typ: 'JWT' });

function readToken(token: string): Claims | undefined {
  const [head = '', claims = '', signature = ''] = token.split('.');
  // The signature comes before the parsing, so that only claims signed with this key reach
  // `JSON.parse`.
  if (!isSameText(sign(`${head}.${claims}`, 'base64url'), signature)) return undefined;
  return JSON.parse(Buffer.from(claims, 'base64url').toString()) as Claims;
}

export type Session = { member: number; session: string };

/** Who is signed in. A session lives in its tokens; only what has ended is remembered here. */
export type Sessions = {
  lifetimes: { access: number; refresh: number }; // seconds
  viewed: Map<string, number>; // the member whom the administrator of a session sees the site as
  begin(member: number, session?: string): { access_token: string; refresh_token: string };
  read(token: string, use: Use): Session | undefined;
  end(session: string): void;
  endAll(member: number, except?: string): void;
};

export function makeSessions(now: () => Date): Sessions {
  const ended = new Set<string>();
  const endedBefore = new Map<number, { time: number; except: string }>();
  const lifetimes = { access: 24 * 60 * 60, refresh: 30 * 24 * 60 * 60 };

  const issue = (use: Use, member: number, session: string) => {
    const iat = Math.floor(now().getTime() / 1000);
    const claims: Claims = { sub: String(member), iat, exp: iat + lifetimes[use], use, session };
    const content = `${header}.${coded(claims)}`;
    return `${content}.${sign(content, 'base64url')}`;
  };

  return {
    lifetimes,
    viewed: new Map(),
    // The id starts with the time in milliseconds, which `read` needs to tell when the session
    // began. Passing an existing session keeps that start for its new tokens.
    begin(member, session = `${now().getTime()}-${randomBytes(6).toString('hex')}`) {
      return {
        access_token: issue('access', member, session),
        refresh_token: issue('refresh', member, session),
      };
    },
    read(token, use) {
      const claims = readToken(token);
      if (!claims || claims.use !== use || ended.has(claims.session)) return undefined;
      if (claims.exp * 1000 <= now().getTime()) return undefined;
      const member = Number(claims.sub);
      const cut = endedBefore.get(member);
      const began = Number.parseInt(claims.session, 10);
      // `parseInt` stops at the hyphen, so "5000-ab12" began at 5000. A cut at 5000 ends it, one
      // at 4999 doesn't, and the excepted session passes either way.
      if (cut && began <= cut.time && claims.session !== cut.except) return undefined;
      return { member, session: claims.session };
    },
    end: session => void ended.add(session),
    endAll: (member, except = '') => void endedBefore.set(member, { time: now().getTime(), except }),
  };
}
