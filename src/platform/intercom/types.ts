/**
 * What phones and browsers both offer of Intercom; only `logIn` can be awaited.
 */
export interface Intercom {
  readonly available: boolean;
  logIn(user: { id: string }): Promise<void>;
  update(user: { name: string; email: string }): void;
  logOut(): void;
  openComposer(): void;
  sendToken(token: string): void;
}
