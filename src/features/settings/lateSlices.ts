import { privacySettings } from './privacySlice';

export const reducers = { privacySettings };
