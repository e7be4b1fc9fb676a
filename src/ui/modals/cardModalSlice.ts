import { type AnyAction, isAction } from '@/store/actions';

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

declare module '@/store/actions' {
  interface ActionPayloads {
    OPEN_MODAL: Record<never, never>;
    CLOSE_MODAL: Record<never, never>;
  }
}

const initialState: CardModalState = { action: '' };

export function cardModal(state: CardModalState = initialState, action: AnyAction): CardModalState {
  if (isAction(action, 'OPEN_MODAL')) return { action: ModalBgState.open };
  return isAction(action, 'CLOSE_MODAL') ? { action: ModalBgState.closed } : state;
}
