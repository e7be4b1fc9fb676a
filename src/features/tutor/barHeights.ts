/*
 * Shares the heights of both bars, created with 100 and 50.
 */
import { createBarHeight } from '@/kits/courses/barHeight';

export const courseBarHeight = createBarHeight(100);
export const lessonBarHeight = createBarHeight(50);
