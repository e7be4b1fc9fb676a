import { ofThisSession, onSessionEnd } from './session';

const patience = 15_000; // ms for which a change of the name waits

const underWay = new Set<Promise<unknown>>();
let change: Promise<void> | undefined;

/** Whether the site may still be taking something that was sent before. */
export const isWriting = () => underWay.size > 0;

/** Under way: what is written before its end could arrive in either name. */
export const nameChange = () => change;

/** Until the site has answered, or the session ends: then nobody hears the answer any more. */
export function asWrite<T>(sent: Promise<T>): Promise<T> {
  const forget = onSessionEnd(() => underWay.delete(sent));
  const end = () => {
    forget();
    underWay.delete(sent);
  };
  underWay.add(sent);
  sent.then(end, end);
  return sent;
}

async function allSent(tooSlow: () => Error) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const end = new Promise((_resolve, reject) => {
    timer = setTimeout(() => reject(tooSlow()), patience);
  });
  await Promise.race([Promise.allSettled(underWay), end]).finally(() => clearTimeout(timer));
}

/**
 * Runs `ask`, which changes in whose name the app acts, while nothing else is written: `ask` waits for what is on its way,
 * and what is written meanwhile waits for `ask`. The site goes by the name at which something arrives: a moderator's
 * comment would become the viewed member's. After a success nothing that has waited goes out: the session has ended.
 */
export async function changeName<T>(ask: () => PromiseLike<T>, tooSlow: () => Error): Promise<T> {
  let settle = () => {};
  const own = new Promise<void>(resolve => {
    settle = resolve;
  });
  const end = () => {
    if (change === own) change = undefined;
    settle();
  };
  change = own;
  onSessionEnd(end);
  try {
    await ofThisSession(allSent(tooSlow)); // else the next member would ask for it
    return await ask();
  } catch (error) {
    end();
    throw error;
  }
}
