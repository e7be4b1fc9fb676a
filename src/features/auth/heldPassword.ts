let held: string | undefined;

/** For the screen that finishes an activation and then signs in; never in a route's parameters or the store. */
export const keepPassword = (password: string) => {
  held = password;
};

/** Gives it once. */
export function takePassword(): string | undefined {
  const password = held;
  held = undefined;
  return password;
}
