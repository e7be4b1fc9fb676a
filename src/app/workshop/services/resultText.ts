/*
 * Turns whatever a call returned or threw into a line fit for display.
 */
import { PlatformError } from '@/platform/errors';

/** A result or failure in one short text. */
export function resultText(result: unknown): string {
  // JSON.stringify gives undefined for undefined, which has no length to test below.
  if (result === undefined) return 'done';
  if (result instanceof PlatformError) return `${result.code}: ${result.message}`;
  if (result instanceof Error) return result.message;
  const text = typeof result === 'string' ? result : JSON.stringify(result);
  return text.length > 300 ? `${text.slice(0, 300)} …` : text;
}
