import { createContext, useContext } from 'react';

interface Tabs {
  current: number;
  scrollToEnd(): void;
}

export const TabsContext = createContext<Tabs>({ current: -1, scrollToEnd: () => undefined });

/** Whether the page of that tab is the one shown. Pages load when it turns true. */
export const useIsTabActive = (tabIndex: number): boolean => useContext(TabsContext).current === tabIndex;

/** Moves the shown page to its end. */
export const useScrollToEnd = () => useContext(TabsContext).scrollToEnd;
