import { useReducer } from 'react';

export interface PageEntry {
  id: number;
  url: string;
  before: readonly string[]; // what it has shown already, where links replace a page
  isLeaving?: boolean;
}

interface Stack {
  pages: readonly PageEntry[];
  nextId: number;
}
type Change =
  | { kind: 'open'; url: string }
  | { kind: 'leave' | 'remove' | 'return'; id: number }
  | { kind: 'move'; id: number; url: string };

const topOf = (pages: readonly PageEntry[]) => pages.findLast(page => !page.isLeaving);

function change({ pages, nextId }: Stack, made: Change): Stack {
  const withPage = (id: number, moved: (page: PageEntry) => PageEntry): Stack => ({
    pages: pages.map(page => (page.id === id ? moved(page) : page)),
    nextId,
  });
  switch (made.kind) {
    case 'open':
      return { pages: [...pages, { id: nextId, url: made.url, before: [] }], nextId: nextId + 1 };
    // Whatever was asked late: a page leaves only while it is the one on top, and the first one never.
    case 'leave':
      if (topOf(pages)?.id !== made.id || pages[0]?.id === made.id) return { pages, nextId };
      return withPage(made.id, page => ({ ...page, isLeaving: true }));
    case 'remove':
      return { pages: pages.filter(({ id }) => id !== made.id), nextId };
    case 'move':
      return withPage(made.id, page => ({ ...page, url: made.url, before: [...page.before, page.url] }));
    case 'return':
      return withPage(made.id, page => ({
        ...page,
        url: page.before.at(-1) ?? page.url,
        before: page.before.slice(0, -1),
      }));
  }
}

const begin = (urls: readonly string[]): Stack => ({
  pages: urls.map((url, id) => ({ id, url, before: [] })),
  nextId: urls.length,
});

/** Pages that lie on each other, the first at the bottom. */
export function usePageStack(urls: readonly string[]) {
  const [{ pages }, dispatch] = useReducer(change, urls, begin);
  return {
    pages,
    top: topOf(pages),
    open: (url: string) => dispatch({ kind: 'open', url }),
    leave: (id: number) => dispatch({ kind: 'leave', id }),
    remove: (id: number) => dispatch({ kind: 'remove', id }),
    move: (id: number, url: string) => dispatch({ kind: 'move', id, url }),
    back: (id: number) => dispatch({ kind: 'return', id }),
  };
}
