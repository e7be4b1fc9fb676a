import type { ExpoConfig } from 'expo/config';

import type { BuildRecord } from './record.cjs';

export const askedSchemes: string[];
export function pluginsOf(record: BuildRecord): NonNullable<ExpoConfig['plugins']>;
