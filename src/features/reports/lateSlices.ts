import { appFeedback } from './feedback/appFeedback';

export const reducers = { appFeedback };
