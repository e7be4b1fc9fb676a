/** What the screen behind a card does. Any other value changes nothing. */
export const ModalBgState = { closed: 'closeModal', open: 'openModal' } as const;
