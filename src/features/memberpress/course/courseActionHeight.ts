/*
 * Keeps one bar height, 80 at first, behind a getter and a setter.
 */
import { createBarHeight } from '@/kits/courses/barHeight';

export const { get: getCourseActionHeight, set: setCourseActionHeight } = createBarHeight(80);
