/** What the alert about failing custom code offers; the development session fills it in when there is one. */
export const developmentSession = {
  reload(): void {},
  end(): void {},
};
