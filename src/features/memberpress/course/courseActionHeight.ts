import { createBarHeight } from '../../courseKit/barHeight';

export const { get: getCourseActionHeight, set: setCourseActionHeight } = createBarHeight(80);
