import { onSessionEnd } from '@/api/session';

const longest = 60 * 60 * 1000; // ms; no cache is that old

/**
 * Caches of sites answer with lists from before the member's last post or message, who would take it for lost and write it
 * again. What the site has taken is remembered here until a list has it.
 */
export function createJustSent<T extends object>() {
  let all: readonly { sent: T; time: number }[] = [];
  return {
    note(sent: T) {
      all = [...all, { sent, time: Date.now() }];
      onSessionEnd(() => {
        all = [];
      });
    },
    forget(gone: T) {
      all = all.filter(({ sent }) => sent !== gone);
    },
    /** What is still missing, the oldest first. */
    missing(isThere: (sent: T) => boolean): readonly T[] {
      all = all.filter(({ sent, time }) => !isThere(sent) && Date.now() - time < longest);
      return all.map(({ sent }) => sent);
    },
  };
}
