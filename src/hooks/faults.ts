import { isValidElement } from 'react';

type AnyFunction = (...args: never[]) => unknown;

const early: unknown[] = []; // some hooks are read while the script loads
let report = (error: unknown): void => void early.push(error);

/** Hears of the faults in a customer's code; meant for the crash reporter. */
export const setHookFaultListener = (listener: typeof report) => {
  report = listener;
  early.splice(0).forEach(listener);
};

const told = new WeakSet<object>();

/** Whether the customer's part has failed since the start. */
export const hasFailed = (hook: unknown) => told.has(hook as object);

/** Once for each hook: some run with every change of the store. */
export function tellHookFault(hook: unknown, error: unknown) {
  if (hasFailed(hook)) return;
  told.add(hook as object);
  console.error(error); // most builds have no account for reports
  report(error);
}

/** What a component throws while it waits is for React alone. */
const isWaiting = (thrown: unknown) =>
  typeof (thrown as Partial<PromiseLike<unknown>> | null)?.then === 'function' ||
  (thrown instanceof Error && /^(Suspense Exception|Minified React error #(460|542)\b)/.test(thrown.message));

const kindOf = (answer: unknown) => {
  if (answer === undefined || answer === null) return 'nothing';
  return Array.isArray(answer) ? 'list' : typeof answer;
};

/** Whether the answer does where the app's own is this one. A yes or no may be left out, and a part to draw. */
const isLike = (answer: unknown, own: unknown) => {
  const needed = kindOf(own);
  return kindOf(answer) === needed || needed === 'nothing' || needed === 'boolean' || isValidElement(own);
};

export const wrongAnswer = ({ name }: AnyFunction, answer?: unknown, own?: unknown) =>
  new Error(
    `${name || 'A function'} has given ${kindOf(answer)}${own === undefined ? '' : ` in place of: ${kindOf(own)}`}.`,
  );

/**
 * The customer's function; where it throws, or gives another kind of answer than the app's own, that one answers. Where
 * theirs may give anything, the app's own is called only in its place.
 */
export const orOwn = <F extends AnyFunction>(theirs: F, own: F, mayGive?: 'nothing' | 'anything'): F =>
  ((...args: Parameters<F>) => {
    let answer: unknown;
    try {
      answer = theirs(...args);
    } catch (error) {
      if (isWaiting(error)) throw error;
      tellHookFault(theirs, error);
      return own(...args);
    }
    if (mayGive === 'anything' || (mayGive && kindOf(answer) === 'nothing')) return answer;
    const needed = own(...args);
    if (isLike(answer, needed)) return answer;
    tellHookFault(theirs, wrongAnswer(theirs, answer, needed));
    return needed;
  }) as F;

/** The customer's function where there is one; nothing where it throws. */
export const orNothing = <A extends unknown[], R>(theirs: ((...args: A) => R) | null | undefined) => {
  const nothing = (..._args: A): R | undefined => undefined;
  return theirs ? orOwn(theirs, nothing as typeof theirs, 'anything') : nothing;
};

/**
 * Lets the customer's function do a step of the app's, which it's given to call by itself. Where it throws before that,
 * the app does the step.
 */
export function takeOver<G, R>(
  theirs: ((given: G) => unknown) | null | undefined,
  own: () => R,
  give: (own: () => R) => G,
): void {
  let isDone = false;
  const once = () => {
    isDone = true;
    return own();
  };
  if (!theirs) return void own();
  orOwn(theirs, () => isDone || own(), 'anything')(give(once));
}

/** A request that a customer's code was to change and hasn't. It has no words: members read the app's usual ones. */
export class UnsentRequest extends Error {}

/** The customer's change of what is sent; where it fails, so does the request. */
export const orUnsent = <F extends AnyFunction>(theirs: F): F =>
  ((...args: Parameters<F>) => {
    try {
      const answer = theirs(...args);
      if (answer && isLike(answer, args[0])) return answer;
      throw wrongAnswer(theirs, answer, args[0]);
    } catch (error) {
      tellHookFault(theirs, error);
      throw new UnsentRequest('', { cause: error });
    }
  }) as F;
