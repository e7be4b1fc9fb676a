import type { AnyAction } from '@/store/actions';

import { ModalBgState } from './modalBgState';

/** For screens that drive the card behind them through the store. */
export interface CardModalState {
  action: string;
}

declare module '@/store/state' {
  interface RootState {
    cardModal: CardModalState;
  }
}

const initialState: CardModalState = { action: '' };

export function cardModal(state: CardModalState = initialState, { type }: AnyAction): CardModalState {
  if (type === 'OPEN_MODAL') return { action: ModalBgState.open };
  return type === 'CLOSE_MODAL' ? { action: ModalBgState.closed } : state;
}
