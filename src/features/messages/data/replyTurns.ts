import { type Cancelable, toCancelable } from '@/api/cancelable';
import { ofThisSession, onSessionEnd } from '@/api/session';

const patience = 10_000; // ms that a reply without an answer holds up the next one

const underWay = new Map<string, Promise<void>>(); // the last reply of each conversation

export const isUnderWay = (conversation: string) => underWay.has(conversation);

const orTired = (reply: Promise<void>) =>
  new Promise<void>(resolve => {
    const timer = setTimeout(resolve, patience);
    void reply.then(() => {
      clearTimeout(timer);
      resolve();
    });
  });

/**
 * Replies to one conversation reach the site one after the other: side by side a quick one may overtake the one before
 * it, and the site keeps them in the order of their coming.
 */
export function inTurn<T>(conversation: string, send: () => Cancelable<T>): Cancelable<T> {
  const before = underWay.get(conversation);
  const request = before
    ? toCancelable(
        () => undefined, // a reply runs to its end
        ofThisSession(orTired(before)).then(() => send().promise),
      )
    : send();
  const end = request.promise.then(
    () => undefined,
    () => undefined,
  );
  const leave = () => {
    if (underWay.get(conversation) === end) underWay.delete(conversation);
  };
  underWay.set(conversation, end);
  const forget = onSessionEnd(leave); // what still waits then is never sent
  void end.then(() => {
    forget();
    leave();
  });
  return request;
}
