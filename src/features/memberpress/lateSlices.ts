import { mplms, persistorTransform } from './data/mplms';

export const reducers = { mplms };

export const persistorTransforms = { mplms: persistorTransform };
