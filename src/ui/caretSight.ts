import { createContext } from 'react';

/** Scrolls the page until the line that ends here, in points of the window, stands above the keyboard. */
export const CaretSight = createContext<((lineEnd: number) => void) | undefined>(undefined);
