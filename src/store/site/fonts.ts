/** Handed to whatever draws the site's content. Empty: the branding's fonts are registered with the phone. */
export type FontsState = Readonly<Record<string, unknown>>;

declare module '../state' {
  interface RootState {
    fonts: FontsState;
  }
}

const none: FontsState = {};

export const fonts = (state: FontsState = none): FontsState => state;
