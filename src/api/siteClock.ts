let ahead: number | undefined; // ms; how far the site's clock is before the phone's

/** Every answer names the time at which the site has given it. */
export function readSiteClock({ date = '' }: Readonly<Record<string, string>>) {
  const time = Date.parse(date);
  if (!Number.isNaN(time)) ahead = time - Date.now();
}

/** What has to be added to a moment of the phone, and how far that may be wrong, in ms. */
export const getSiteClock = () =>
  ahead === undefined ? { ahead: 0, error: 60 * 60 * 1000 } : { ahead, error: 60 * 1000 };
