import { useCallback, useEffect, useImperativeHandle, useRef, useState } from 'react';

import { Portal } from '../Portal';
import type { SheetHandle } from './BottomSheet';
import { ScrollableModal, type ScrollableModalProps } from './ScrollableModal';

const openingDelay = 50; // ms in which the fresh sheet mounts

/** The sheet over the whole app, wherever it is declared; a new one at each opening. */
export function PortalScrollableModal<T>({ ref, ...props }: ScrollableModalProps<T>) {
  const [opening, setOpening] = useState(0);
  const sheet = useRef<SheetHandle>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const cancel = useCallback(() => clearTimeout(timer.current), []);
  useEffect(() => cancel, [cancel]);
  useImperativeHandle(
    ref,
    () => ({
      open() {
        cancel();
        setOpening(count => count + 1);
        timer.current = setTimeout(() => sheet.current?.open(), openingDelay);
      },
      close() {
        cancel();
        sheet.current?.close();
      },
    }),
    [cancel],
  );
  return (
    <Portal hostName="portal-scrollable-modal">
      <ScrollableModal key={opening} ref={sheet} {...props} />
    </Portal>
  );
}
