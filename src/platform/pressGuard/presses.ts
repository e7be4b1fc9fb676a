let presses = 0;

export const notePress = () => void (presses += 1);

/** Tells whether the member has pressed anything since. */
export const countPresses = () => presses;
