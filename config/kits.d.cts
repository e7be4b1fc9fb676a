import type { BuildRecord } from './record.cjs';

export function leftOutKits(record: BuildRecord, os: 'ios' | 'android'): string[];
export function leftOutCourseSystems(record: BuildRecord): string[];
