// A page's console is read by nobody but its developer.
export const tellDeveloper = (words: string) => console.warn(words);
export function silenceConsole() {}
