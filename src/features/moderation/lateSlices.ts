/*
 * Gathers the feature's four reducers in one module, which register.ts imports on demand.
 */
import { blockUser } from './blocking';
import { reportContentCategories, reportContentRequest, reportUser } from './report/reports';

export const reducers = { blockUser, reportContentCategories, reportContentRequest, reportUser };
