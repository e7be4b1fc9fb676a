import type { Id } from '@/common/records';
import type { AppPageRecord } from '@/records/pages';

type Brought = Partial<Omit<AppPageRecord, 'id'>> & { id?: Id };

export interface PageRoute {
  name: string;
  params?: {
    item?: { label?: string; data?: Brought };
    dontFetchPage?: boolean; // a link has brought the whole page along
    isMainNavigator?: boolean;
  };
}
