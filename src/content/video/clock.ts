import { twoDigits } from '@/common/text';

/** Time runs from left to right everywhere. Not of a style sheet: the browser's form finds fault with the name. */
export const timeDirection = { direction: 'ltr' } as const;

/** Seconds as players show them: 3:07, or 1:02:05 from an hour on. */
export function clockOf(seconds: number): string {
  const whole = Math.max(0, Math.floor(seconds || 0));
  const [hours, minutes] = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60];
  return hours > 0
    ? `${hours}:${twoDigits(minutes)}:${twoDigits(whole % 60)}`
    : `${minutes}:${twoDigits(whole % 60)}`;
}
