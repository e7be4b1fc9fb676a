/*
 * Describes stored blocks and reports, and adds both tables to the shared `Tables` interface by
 * declaration merging.
 */
import type { ReportItemType } from '@/records/moderation';

export type BlockRow = { id: number; by: number; member: number; date: string };
export type ReportRow = {
  id: number;
  by: number;
  kind: ReportItemType;
  item: number;
  category: string;
  note: string;
};

declare module '../../core/types' {
  interface Tables {
    blocks: BlockRow;
    reports: ReportRow;
  }
}
