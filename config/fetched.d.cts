/** A file of the record as a path from the project's folder, fetched when it is named by an address. */
export function localFile(name: string | undefined): string | undefined;
