/*
 * Builds a handle that looks up the drawn list in the ref at each call, so it can be made before
 * the list is mounted and follows it when it is replaced.
 */
import type { RefObject } from 'react';

type Operation = (...args: never[]) => unknown;
type ListNode = { readonly [name: string]: Operation | undefined };

const operations = [
  'setNativeProps',
  'scrollToOffset',
  'scrollToEnd',
  'scrollTo',
  'scrollToIndex',
  'scrollToItem',
  'scrollToPosition',
] as const;

/** Ways to move a list. Those that the drawn list doesn't know do nothing. */
export type ListHandle = Record<(typeof operations)[number], (...args: unknown[]) => unknown> & {
  scrollToTop(animated?: boolean): void;
  getNode(): unknown;
};

export function createListHandle(list: RefObject<unknown>): ListHandle {
  const run = (name: string, ...args: unknown[]) => {
    const node = list.current as ListNode | null;
    // Called on the node itself, so that the method keeps its this.
    return node?.[name]?.(...(args as never[]));
  };
  return {
    ...(Object.fromEntries(
      operations.map(name => [name, (...args: unknown[]) => run(name, ...args)]),
    ) as Pick<ListHandle, (typeof operations)[number]>),
    scrollToTop(animated = false) {
      // The two methods take different arguments, y or offset, so the choice has to come before
      // the call.
      const canScrollTo = Boolean((list.current as ListNode | null)?.scrollTo);
      if (canScrollTo) run('scrollTo', { y: 0, animated });
      else run('scrollToOffset', { offset: 0, animated });
    },
    getNode: () => list.current,
  };
}
