/** A page's console is read by nobody but its developer. */
export function silenceConsole() {}
