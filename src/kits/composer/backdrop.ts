import { createContext } from 'react';

import { ModalBgState } from '@/ui/modals/modalBgState';

/** Lets what opens over the composer push its page back like a card. */
interface Backdrop {
  cardModalBgState: string;
  openCardModalBg?(): void;
  closeCardModalBg?(): void;
}

export const ActivityCreatePostModalBgContext = createContext<Backdrop>({
  cardModalBgState: ModalBgState.closed,
});
