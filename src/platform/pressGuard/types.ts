import type { ReactNode } from 'react';

export interface PressGuardProps {
  depth(): number; // grows when something opens over what was pressed
  children?: ReactNode;
}
