import { normalize, type NormalizedSchema } from 'normalizr';

import type { ActivityRecord } from '@/records/activity';
import { activities } from '@/store/schemas';

type ById = Record<string, ActivityRecord>;
export type NormalizedActivities = NormalizedSchema<{ activities?: ById; comments?: ById }, number[]>;

export const normalizeActivities = (records: readonly ActivityRecord[]) =>
  normalize(records, activities) as NormalizedActivities;
