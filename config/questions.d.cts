import type { BuildRecord } from './record.cjs';

export function translatedQuestions(record: BuildRecord): Record<string, { ios: Record<string, string> }>;
