import { fileStorage } from '@/config/storage';

const keptKey = 'HAS_DOWNLOADS';

/** Who has never downloaded a course needs none of its code at a start. */
export const mayHaveDownloads = (): boolean => fileStorage().get(keptKey) !== null;

export function noteDownloads(): void {
  fileStorage().set(keptKey, 'true');
}
