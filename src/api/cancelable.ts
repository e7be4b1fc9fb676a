/** The result of every call to the site. It can be awaited; `cancel` aborts the exchange beneath it. */
export interface Cancelable<T> {
  cancel(this: void): void;
  promise: Promise<T>;
  then<A = T, B = never>(
    success?: ((value: T) => A | PromiseLike<A>) | null,
    failure?: ((error: unknown) => B | PromiseLike<B>) | null,
  ): Cancelable<A | B>;
  catch<B = never>(failure?: ((error: unknown) => B | PromiseLike<B>) | null): Cancelable<T | B>;
}

/**
 * Mind that an async function or `Promise.resolve` unwraps what it is given: `cancel` is lost there.
 * `then` and `catch` keep it.
 */
export function toCancelable<T>(cancel: () => void, promise: Promise<T>): Cancelable<T> {
  return {
    cancel,
    promise,
    // oxlint-disable-next-line unicorn/no-thenable -- being awaitable is the point
    then: (success, failure) => toCancelable(cancel, promise.then(success, failure)),
    catch: failure => toCancelable(cancel, promise.catch(failure)),
  };
}
