import { type Cancelable, toCancelable } from '@/api/cancelable';

/** Two requests as one: without a picture of one's own the site has another one to show. */
export const thenAsk = <T>(first: Cancelable<object>, next: () => Cancelable<T>): Cancelable<T> => {
  let running: Cancelable<unknown> = first;
  const promise = first.promise.then(() => {
    const request = next();
    running = request;
    return request.promise;
  });
  return toCancelable(() => running.cancel(), promise);
};
