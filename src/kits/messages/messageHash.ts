/** Names a message from the moment it is written: that moment, in ms since 1970. */
export const generateHash = (date: Date): number => Math.round(date.getTime());

/** Messages are ordered by their hashes; those that never had one come first. */
export const hashOf = ({ hash }: { hash?: number | string | null }): number => Number(hash) || 0;
