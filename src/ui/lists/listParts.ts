import type { ComponentType } from 'react';

import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import type { PageKind } from '@/navigation/access/records';
import type { AccessRecord } from '@/records/common';

/** What lists draw of the floors above them, each handed over by its own folder. */
export interface ListParts {
  AccessWrapper: ComponentType<{
    screenTitle?: string;
    accessObject: AccessRecord;
    pageType: PageKind;
    contentInset?: number;
  }>;
  TrackPlayerControllerMini: ComponentType;
  AdvancedSearch: ComponentType<Record<string, unknown>>;
  FadingMessageItem: ComponentType<{
    colors: ThemeColors;
    global: GlobalStyles;
    navigation?: object;
    delay?: number; // ms
  }>;
  /** A hook: whether a member is choosing a reaction, while the list holds still. */
  useReactonsVisible(): { reactonsState: boolean };
}

export const listParts: Partial<ListParts> = {};

export const registerListParts = (parts: Partial<ListParts>) => void Object.assign(listParts, parts);
