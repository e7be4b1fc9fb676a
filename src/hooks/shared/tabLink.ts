import type { IconRecord } from '@/ui/icons/Icon';

/** A row of a profile, of a group or of a group's management that opens what is behind it. */
export interface TabLink {
  id?: string;
  icon?: IconRecord;
  label: string;
  onPress(): void;
  count?: number | string;
  loading?: boolean;
  default?: boolean; // stands first
}
