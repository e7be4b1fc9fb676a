/** Version of the app's own code; the site and the remote configuration compare it. */
export const appCodeVersion = { version: '2.18.6' };
