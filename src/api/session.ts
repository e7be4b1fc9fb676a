let session = 0;
let waiting = new Set<() => void>();
const keepers = new Set<() => void>();

/** Calls while everything still stands as the session leaves it: the last moment to keep something of it. */
export function beforeSessionEnd(keep: () => void): () => void {
  keepers.add(keep);
  return () => {
    keepers.delete(keep);
  };
}

/** From here on nobody waits for what was asked for before: the member, or the site, is another one. */
export function endSession() {
  for (const keep of keepers) keep();
  session += 1;
  const former = waiting;
  waiting = new Set();
  // First the side effects see the ending: some of them cancel what they have under way.
  queueMicrotask(() => {
    for (const giveUp of former) giveUp();
  });
}

/** Tells later on whether the session of now still goes on. */
export function followSession(): () => boolean {
  const begun = session;
  return () => begun === session;
}

/** Calls back when the session of now has ended. */
export function onSessionEnd(giveUp: () => void): () => void {
  const ofNow = waiting;
  ofNow.add(giveUp);
  return () => {
    ofNow.delete(giveUp);
  };
}

/** Whoever asks while the answer is under way waits for the same one; a new session asks anew. */
export function oncePerSession<T>(ask: () => Promise<T>): () => Promise<T> {
  let running: { session: number; answer: Promise<T> } | undefined;
  return () => {
    if (running?.session === session) return running.answer;
    const own = { session, answer: ask() };
    running = own;
    const end = () => {
      if (running === own) running = undefined;
    };
    own.answer.then(end, end);
    return own.answer;
  };
}

/**
 * An answer asked for under a session that has ended since belongs to nobody: whoever waits for it waits on,
 * and nothing of it reaches the store. The lists that were loading have been reset by the same ending.
 */
export function ofThisSession<T>(answer: Promise<T>): Promise<T> {
  const isStillOn = followSession();
  return new Promise((resolve, reject) => {
    answer.then(
      value => {
        if (isStillOn()) resolve(value);
      },
      (error: Error) => {
        if (isStillOn()) reject(error);
      },
    );
  });
}
