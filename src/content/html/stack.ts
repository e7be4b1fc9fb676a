import { createElement, Fragment, type ReactNode } from 'react';

/** Pieces that never change places, so that they need no keys. */
export const stack = (pieces: readonly ReactNode[]) => createElement(Fragment, null, ...pieces);
