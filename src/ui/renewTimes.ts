import { createContext } from 'react';

/** Lets times such as "5 minutes ago" go on in the screen around, where they may have grown old. */
export const RenewTimes = createContext<() => void>(() => undefined);
