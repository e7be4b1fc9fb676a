import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { ModalRecord } from '@/navigation/modalContext';

/** What screens inside the sheet find in their screen props. */
export interface AuthModalProps extends ModalRecord {
  adjustToContentHeight: false;
  bottomPaddingFix: number;
  closeButtonTopOffset: number;
  renderCloseButton(style?: StyleProp<ViewStyle>, color?: string): ReactNode;
}
