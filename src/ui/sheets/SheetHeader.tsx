import type { ReactNode } from 'react';

interface Props {
  draw?: (close: () => void) => ReactNode;
  close(): void;
}

/** The header that whoever fills a shared sheet has given it. */
export const SheetHeader = ({ draw, close }: Props) => draw?.(close);
