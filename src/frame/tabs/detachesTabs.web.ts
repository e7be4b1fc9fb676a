/** Also where the browser plays an iPhone: its screens would be as high as their content otherwise. */
export const detachesTabs = true;
