/*
 * Offers the survey reducer under its state key, for late loading.
 */
import { survey } from './surveySlice';

export const reducers = { survey };
