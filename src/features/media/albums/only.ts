/** Actions of one type, which has to be one of `A`. */
export const only =
  <A extends { type: string }>(type: string) =>
  (action: { type?: unknown }): action is A =>
    action.type === type;
