import type { Feature } from '../../core/types';
import { document } from './present';

export const feature: Feature = { name: 'documents', firstIds: { documents: 600_001 }, show: { document } };
