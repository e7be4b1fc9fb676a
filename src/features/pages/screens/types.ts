import type { AppPageRecord } from '@/records/pages';

type Brought = Partial<Omit<AppPageRecord, 'id'>> & { id?: number | string };

export interface PageRoute {
  name: string;
  params?: {
    item?: { label?: string; data?: Brought };
    dontFetchPage?: boolean; // a link has brought the whole page along
    isMainNavigator?: boolean;
  };
}
