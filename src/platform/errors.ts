/** What a service rejects with. Callers compare `code`; "not_available" and "refused" occur everywhere. */
export class PlatformError extends Error {
  readonly code: string | number;

  constructor(code: string | number, message = String(code), cause?: unknown) {
    super(message, cause === undefined ? undefined : { cause });
    this.name = 'PlatformError';
    this.code = code;
  }
}

/** Each kit says it in words of its own. */
export const saysFull = (message: string): boolean =>
  /disk is full|no ?space|ENOSPC|out of space/i.test(message);

/** What failed may go well once the member has made some room. */
export const isPhoneFull = (error: unknown): boolean =>
  (error as { code?: unknown } | null | undefined)?.code === 'disk_full';

export const notAvailable = (what: string) =>
  new PlatformError('not_available', `${what} is not available on this phone or in this build`);
